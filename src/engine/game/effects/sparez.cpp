/*
 * Sends a Z off at an angle given in degrees, slowed by friction and fading, while update enlarges
 * it by a fixed amount each frame.
 */
#include "engine/game/effects/sparez.hpp"

#include "engine/core/state.hpp"
#include "utils/radians.hpp"

void SpareZ::init_(double angle, Number x, Number y) {
  BASE(Sprite, init)("effects/spare/z", x, y);
  setOrigin(0.5, 0.5);
  physics->speed = 12;
  physics->direction = utils::radians(angle);
  physics->friction = 1;
  fadeOutSpeedAndRemove(0.1);
}

void SpareZ::update_() {
  scale_x += grow_x * DTMULT;
  scale_y += grow_y * DTMULT;
  BASE(Sprite, update)();
}

SCRIPT_CLASS(SpareZ, Sprite) {}
