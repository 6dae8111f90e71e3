/*
 * Gives a dot a random sideways drift, then moves and fades it in each update until it is removed.
 */
#include "engine/game/darktransition/darktransitionparticle.hpp"

#include "engine/core/state.hpp"
#include "engine/drawing/draw.hpp"
#include "utils/random.hpp"

void DarkTransitionParticle::init_(Number at_x, Number at_y) {
  BASE(Object, init)(at_x, at_y);
  hspeed = utils::random(-1, 1);
}

void DarkTransitionParticle::update_() {
  constexpr double fade_rate = 0.05;
  // Upwards is negative, so subtracting speeds up the rise: -2 becomes -2.07 after one frame.
  vspeed -= friction * DTMULT;
  x += hspeed / 2 * DTMULT;
  y += vspeed / 2 * DTMULT;
  image_alpha -= fade_rate * DTMULT;
  if (image_alpha <= 0) remove();
  BASE(Object, update)();
}

void DarkTransitionParticle::draw_() {
  constexpr double size = 2;
  Draw->setColor(1, 1, 1, image_alpha);
  Graphics->rectangle("fill", -size / 2, -size / 2, size, size);
  BASE(Object, draw)();
}

SCRIPT_CLASS(DarkTransitionParticle, Object) {}
