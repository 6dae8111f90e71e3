// A rectangle in the object's colour, filled or as an outline.
#pragma once

#include "engine/objects/object.hpp"

class Rectangle : public Object {
  SCRIPT_MEMBERS(Rectangle)

 public:
  FIELD(bool, line) = false;  // only the outline
  FIELD(double, line_width) = 1;

  void draw_() override;
};
