/*
 * Draws one mist picture twice, at opposite points of an ellipse half as high as it is wide, with
 * position and alpha both taken from siner.
 */
#include "engine/game/effects/sleepmisteffect.hpp"

#include "engine/assets/assets.hpp"
#include "engine/core/state.hpp"
#include "engine/game/effects/centred.hpp"

void SleepMistEffect::init_(Number x, Number y, std::optional<bool> succeeds) {
  BASE(Object, init)(x, y);
  texture = Assets->getTexture("effects/icespell/mist");
  success = succeeds.value_or(true);
  alpha = 0;
}

void SleepMistEffect::update_() {
  constexpr double frames = 40;
  siner += DTMULT;
  // Peaks near frame 14, at 1 or, without success, 0.7, and is below zero from about frame 28,
  // well before the removal.
  alpha = std::sin(siner / 9) - (success ? 0 : 0.3);
  if (siner >= frames) remove();
  BASE(Object, update)();
}

void SleepMistEffect::draw_() {
  const double radius = 30 * std::sin(siner / 9);
  const double across = std::sin(siner / 6) * radius, down = std::cos(siner / 6) * radius / 2;
  Draw->setColor(getDrawColor().faded(0.8));
  drawCentred(*texture, across, down, 3, 2);
  drawCentred(*texture, -across, -down, 3, 2);
  BASE(Object, draw)();
}

SCRIPT_CLASS(SleepMistEffect, Object) {}
