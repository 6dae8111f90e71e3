// A growing Z that flies out of an enemy that is put to sleep.
#pragma once

#include "engine/objects/sprite.hpp"

class SpareZ : public Sprite {
  SCRIPT_MEMBERS(SpareZ)

 public:
  // each frame
  FIELD(double, grow_x) = 0.2;
  FIELD(double, grow_y) = 0.2;

  METHOD(init) void init_(double angle, Number x = {}, Number y = {});  // in degrees
  void update_() override;
};
