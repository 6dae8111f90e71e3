// A white copy of a picture that lights up and is gone after a third of a second.
#pragma once

#include "engine/objects/sprite.hpp"

class ColorMaskFX;

class FlashFade : public Sprite {
  SCRIPT_MEMBERS(FlashFade)

 public:
  FIELD(Ref<ColorMaskFX>, color_mask){this};  // may be given another colour
  FIELD(double, flash_speed) = 1;
  FIELD(double, siner) = 0;

  METHOD(init) void init_(Any texture = {}, Number x = {}, Number y = {});
  void update_() override;
};
