/*
 * Sends a spinning star to the left in its own colours, slowed by friction; init starts the fade
 * that removes it, and update adds the turn.
 */
#include "engine/game/effects/sparesparkle.hpp"

#include "engine/core/state.hpp"
#include "utils/radians.hpp"

void SpareSparkle::init_(Number x, Number y) {
  BASE(Sprite, init)("effects/spare/star", x, y);
  play(0.25, true);
  setOrigin(0.5, 0.5);
  setScale(2);
  physics->speed_x = -3;
  physics->friction = 0.05;
  alpha = 2;  // opaque for the first half of its fade
  fadeOutSpeedAndRemove(0.1);
}

void SpareSparkle::update_() {
  rotation += utils::radians(spin) * DTMULT;
  BASE(Sprite, update)();
}

SCRIPT_CLASS(SpareSparkle, Sprite) {}
