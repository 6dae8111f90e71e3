// Shows only a rectangle of the picture, measured from the object's top left corner on the screen.
#pragma once

#include "engine/drawfx/fxbase.hpp"

class ScissorFX : public FXBase {
 public:
  double x = 0, y = 0, width = 0, height = 0;

  METHOD(init) void init_(double x, double y, double width, double height, Number priority = {});
  void draw_(Canvas& texture, Object* object) override;
};
