/*
 * Lets the opacity follow the first half of a sine wave.
 */
#include "engine/game/effects/flashfade.hpp"

#include "engine/core/state.hpp"
#include "engine/drawfx/colormaskfx.hpp"

void FlashFade::init_(Any picture, Number x, Number y) {
  BASE(Sprite, init)(picture, x, y);
  alpha = 0;
  color_mask = script::make<ColorMaskFX>();
  addFX(*color_mask);
}

void FlashFade::update_() {
  siner += flash_speed * DTMULT;
  alpha = std::sin(siner / 3);
  // At a flash_speed of 1 the sine turns negative past 3 pi, about 9.4, so it goes in the tenth
  // frame.
  if (siner > 4 && alpha < 0) remove();
  BASE(Sprite, update)();
}

SCRIPT_CLASS(FlashFade, Sprite) {}
