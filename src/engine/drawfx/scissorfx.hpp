// Shows only a rectangle of the picture, measured from the object's top left corner on the screen.
#pragma once

#include "engine/drawfx/fxbase.hpp"

class ScissorFX : public FXBase {
  SCRIPT_MEMBERS(ScissorFX)

 public:
  FIELD(double, x) = 0;
  FIELD(double, y) = 0;
  FIELD(double, width) = 0;
  FIELD(double, height) = 0;

  METHOD(init) void init_(double x, double y, double width, double height, Number priority = {});
  void draw_(Canvas& texture, Object* object) override;
};
