// Plays an explosion once, with its sound, and is gone.
#pragma once

#include "engine/objects/object.hpp"

class Explosion : public Object {
  SCRIPT_MEMBERS(Explosion)

 public:
  FIELD(script::Value, frames){this};
  FIELD(double, frame) = 1;
  // in frames
  FIELD(double, speed) = 0.5;
  FIELD(double, time) = 0;
  FIELD(bool, play_sound) = true;  // when it is added

  METHOD(init) void init_(Number x = {}, Number y = {});
  void onAdd_(Object* parent) override;
  void update_() override;
  void draw_() override;
};
