// So many pixels, whatever the component holds.
#pragma once

#include "engine/ui/sizing/sizing.hpp"

class FixedSizing : public Sizing {
  SCRIPT_MEMBERS(FixedSizing)

 public:
  FIELD(double, width) = 0;
  FIELD(double, height) = 0;

  METHOD(init) void init_(double width, Number height = {});  // one number serves both axes
  double getWidth_() override { return width; }
  double getHeight_() override { return height; }
};
