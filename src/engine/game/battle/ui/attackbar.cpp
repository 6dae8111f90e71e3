/*
 * Draws a filled bar that, once burst, grows about its centre by burst_speed a frame while it
 * fades out and removes itself, with DTMULT keeping the growth independent of the frame rate.
 */
#include "engine/game/battle/ui/attackbar.hpp"

#include "engine/core/state.hpp"
#include "engine/drawing/graphics.hpp"

void AttackBar::init_(Number x, Number y, Number width, Number height) {
  BASE(Object, init)(x, y, width, height);
  setScaleOrigin(0.5, 0.5);
}

void AttackBar::burst_() {
  bursting = true;
  fadeOutSpeedAndRemove(0.1);
}

void AttackBar::update_() {
  if (bursting) {
    scale_x += burst_speed * DTMULT;
    scale_y += burst_speed * DTMULT;
  }
  BASE(Object, update)();
}

void AttackBar::draw_() {
  Graphics->rectangle("fill", 0, 0, width, height);
  BASE(Object, draw)();
}

SCRIPT_CLASS(AttackBar, Object) {}
