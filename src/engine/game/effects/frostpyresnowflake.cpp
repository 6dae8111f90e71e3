/*
 * Draws one picture three times, its width swung by sines of siner so that the flakes seem to
 * turn, and removes itself after 30 frames.
 */
#include "engine/game/effects/frostpyresnowflake.hpp"

#include "engine/assets/assets.hpp"
#include "engine/core/state.hpp"
#include "engine/game/effects/centred.hpp"

void FrostPyreSnowflake::init_(Number x, Number y) {
  BASE(Object, init)(x, y);
  texture = Assets->getTexture("effects/icespell/snowflake");
}

void FrostPyreSnowflake::update_() {
  constexpr double frames = 30;
  BASE(Object, update)();
  timer += DTMULT;
  siner += DTMULT;
  if (timer >= frames) remove();
}

void FrostPyreSnowflake::draw_() {
  BASE(Object, draw)();
  const double swing = std::sin(siner / 3);
  Draw->setColor(getDrawColor());
  drawCentred(*texture, 0, 0, 2 * std::sin(siner), 2);
  // The outer two swap sides when swing changes sign; at 0 both are in the middle and have no
  // width.
  drawCentred(*texture, 30 * swing, 0, 2 * swing, 2);
  drawCentred(*texture, -30 * swing, 0, 2 * swing, 2);
}

SCRIPT_CLASS(FrostPyreSnowflake, Object) {}
