/*
 * Draws a ring that widens by 6 a frame while the fade begun in init thins it and finally removes
 * it.
 */
#include "engine/game/effects/icespellburst.hpp"

#include "engine/core/constants.hpp"
#include "engine/core/state.hpp"
#include "engine/drawing/draw.hpp"

void IceSpellBurst::init_(Number x, Number y) {
  BASE(Object, init)(x, y);
  layer = ::layer("BATTLE_LAYERS", "above_battlers") + 1;
  alpha = 1.2;
  fadeOutSpeedAndRemove(0.1);
}

void IceSpellBurst::update_() {
  timer += DTMULT;
  BASE(Object, update)();
}

void IceSpellBurst::draw_() {
  constexpr int segments = 32;
  Draw->setColor(getDrawColor());
  {
    const LineWidth thick(3);
    // At timer 0 the term is -1, and abs makes it a radius of 1.
    Graphics->circle("line", 0, 0, std::abs(6 * timer - 1), segments);
  }
  BASE(Object, draw)();
}

SCRIPT_CLASS(IceSpellBurst, Object) {}
