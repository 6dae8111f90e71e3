// Two clouds that circle the target of a sleep spell.
#pragma once

#include "engine/objects/object.hpp"

class Texture;

class SleepMistEffect : public Object {
  SCRIPT_MEMBERS(SleepMistEffect)

 public:
  FIELD(Ref<Texture>, texture){this};
  FIELD(bool, success) = true;  // else they are thinner
  FIELD(double, siner) = 0;     // frames

  METHOD(init) void init_(Number x = {}, Number y = {}, std::optional<bool> success = {});
  void update_() override;
  void draw_() override;
};
