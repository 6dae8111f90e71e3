// One half of a snow globe that appears around a sprite for some seconds: the snow behind it, or the glass in front.
// Its clock runs while it is drawn.
#pragma once

#include "engine/objects/object.hpp"

class SnowglobeEffect : public Object {
  SCRIPT_MEMBERS(SnowglobeEffect)

 public:
  FIELD(bool, foreground) = false;
  FIELD(double, siner) = 0;     // frames
  FIELD(double, a_factor) = 0;  // how far it has appeared

  METHOD(init) void init_(Number x = {}, Number y = {}, bool foreground = false);
  void draw_() override;

 private:
  void drawSnow();
  void drawGlass();
};
