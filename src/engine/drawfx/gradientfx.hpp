// Lays two colours over the picture that run into each other along a direction.
#pragma once

#include "engine/drawfx/fxbase.hpp"

class GradientFX : public FXBase {
  SCRIPT_MEMBERS(GradientFX)

 public:
  // colours, of which the fourth number is set to 1
  FIELD(script::Value, from){this};
  FIELD(script::Value, to){this};
  FIELD(double, alpha) = 1;
  FIELD(double, dir) = 0;
  FIELD(script::Value, bounds){this};  // {x, y, width, height} on the screen; those of the object where there are none

  METHOD(init) void init_(Any from, Any to, Number alpha = {}, Number dir = {}, Any bounds = {});
  void draw_(Canvas& texture, Object* object) override;
};
