// Lays two colours over the picture that run into each other along a direction.
#pragma once

#include "engine/drawfx/fxbase.hpp"

class GradientFX : public FXBase {
 public:
  script::Value from{this}, to{this};  // colours, of which the fourth number is set to 1
  double alpha = 1, dir = 0;
  script::Value bounds{this};  // {x, y, width, height} on the screen; those of the object where there are none

  METHOD(init) void init_(Any from, Any to, Number alpha = {}, Number dir = {}, Any bounds = {});
  void draw_(Canvas& texture, Object* object) override;
};
