// An ellipse in the object's colour, filled or as an outline. It fills the object's width and height, around its place.
#pragma once

#include "engine/objects/object.hpp"

class Ellipse : public Object {
  SCRIPT_MEMBERS(Ellipse)

 public:
  FIELD(bool, line) = false;  // only the outline
  FIELD(double, line_width) = 1;

  METHOD(init) void init_(Number x, Number y, double rx, Number ry = {});
  void draw_() override;
};
