/*
 * Turns a sprite and its flight direction together: at the default speed of 4, by 8 and 12 degrees
 * a frame. After ten frames it loses 0.1 alpha a frame and goes below zero.
 */
#include "engine/game/effects/icespelleffect.hpp"

#include "engine/core/state.hpp"
#include "utils/radians.hpp"

void IceSpellEffect::init_(Number x, Number y, bool hexagon) {
  BASE(Sprite, init)(hexagon ? "effects/icespell/hexagon" : "effects/icespell/snowflake", x, y);
  setOrigin(0.5, 0.5);
  setScale(1.5);
}

void IceSpellEffect::update_() {
  constexpr double opaque_frames = 10;
  rotation += utils::radians(2 * rotation_speed) * DTMULT;
  physics->direction += utils::radians(3 * rotation_speed) * DTMULT;
  timer += DTMULT;
  if (timer >= opaque_frames) alpha -= 0.1 * DTMULT;
  if (alpha < 0) remove();
  BASE(Sprite, update)();
}

SCRIPT_CLASS(IceSpellEffect, Sprite) {}
