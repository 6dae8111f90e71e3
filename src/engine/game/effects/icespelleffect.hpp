// A turning snowflake or hexagon of an ice spell. Its maker gives it a speed and a direction; it flies a curve.
#pragma once

#include "engine/objects/sprite.hpp"

class IceSpellEffect : public Sprite {
  SCRIPT_MEMBERS(IceSpellEffect)

 public:
  FIELD(double, rotation_speed) = 4;
  FIELD(double, timer) = 0;  // frames

  METHOD(init) void init_(Number x = {}, Number y = {}, bool hexagon = false);
  void update_() override;
};
