/*
 * Moves an animated sprite by its speeds and gravity until it is above the screen.
 */
#include "engine/game/darktransition/darktransitionsparkle.hpp"

#include "engine/core/state.hpp"
#include "utils/random.hpp"

void DarkTransitionSparkle::init_(Any picture, Number at_x, Number at_y) {
  BASE(Sprite, init)(picture, at_x, at_y);
  play(1.0 / 15, true);
  // Only this speed is random, so sparkles born at one point spread out.
  hspeed = utils::random(-3, 3);
}

void DarkTransitionSparkle::update_() {
  constexpr double above_screen = -30;
  vspeed += gravity * DTMULT;
  x += hspeed * DTMULT;
  y += vspeed * DTMULT;
  if (y <= above_screen) remove();
  BASE(Sprite, update)();
}

SCRIPT_CLASS(DarkTransitionSparkle, Sprite) {}
