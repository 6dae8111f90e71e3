// The bolt of an attack box, and each of its after-images.
#pragma once

#include "engine/objects/object.hpp"

class AttackBar : public Object {
  SCRIPT_MEMBERS(AttackBar)

 public:
  FIELD(bool, bursting) = false;
  FIELD(double, burst_speed) = 0.1;  // scale a frame

  METHOD(init) void init_(Number x = {}, Number y = {}, Number width = {}, Number height = {});
  METHOD(burst) virtual void burst_();  // it grows, fades and is gone
  void update_() override;
  void draw_() override;
};
