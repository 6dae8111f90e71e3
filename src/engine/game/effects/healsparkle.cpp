/*
 * Sets a spinning green star moving once in init and leaves flight and fading to Sprite; update
 * adds just the turn, scaled by DTMULT so that its pace doesn't depend on the frame rate.
 */
#include "engine/game/effects/healsparkle.hpp"

#include "engine/core/state.hpp"
#include "utils/radians.hpp"
#include "utils/random.hpp"

void HealSparkle::init_(Number x, Number y) {
  BASE(Sprite, init)("effects/spare/star", x, y);
  play(4.0 / 30, true);
  setColor(0, 1, 0);
  setOrigin(0.5, 0.5);
  setScale(2);
  rotation = utils::radians(utils::random(360));
  physics->speed_x = 2 - utils::random(2);
  physics->speed_y = -3 - utils::random(2);
  physics->friction = 0.2;
  alpha = 2;  // opaque for the first half of its fade
  fadeOutSpeedAndRemove(0.1);
}

void HealSparkle::update_() {
  rotation += utils::radians(spin) * DTMULT;
  BASE(Sprite, update)();
}

SCRIPT_CLASS(HealSparkle, Sprite) {}
