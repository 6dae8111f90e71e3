// A pale line that rushes up through the void of a DarkTransition, from below the screen until it is gone above.
#pragma once

#include "engine/objects/object.hpp"

class DarkTransitionLine : public Object {
  SCRIPT_MEMBERS(DarkTransitionLine)

 public:
  FIELD(double, vspeed) = 0;
  FIELD(double, image_xscale) = 2;    // its width
  FIELD(double, image_yscale) = 184;  // its length

  METHOD(init) void init_(Number x = {});
  void update_() override;
  void draw_() override;
};
