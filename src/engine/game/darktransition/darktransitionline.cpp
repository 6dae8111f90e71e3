/*
 * Starts a line at y 260 with a random upward speed and removes it past the top.
 */
#include "engine/game/darktransition/darktransitionline.hpp"

#include "engine/core/state.hpp"
#include "engine/drawing/draw.hpp"
#include "utils/random.hpp"

void DarkTransitionLine::init_(Number at_x) {
  constexpr double below_screen = 260;
  BASE(Object, init)(at_x, below_screen);
  vspeed = -utils::randomWhole(17, 20);
}

void DarkTransitionLine::update_() {
  y += vspeed * DTMULT;
  // y is the upper end, so the line is gone only when y has reached -184.
  if (y + image_yscale <= 0) remove();
  BASE(Object, update)();
}

void DarkTransitionLine::draw_() {
  Draw->setColor(1, 1, 1, 0.5);
  Graphics->rectangle("fill", -image_xscale / 2, 0, image_xscale, image_yscale);
  BASE(Object, draw)();
}

SCRIPT_CLASS(DarkTransitionLine, Object) {}
