/*
 * Steps through a list of textures by elapsed time and removes itself after the last one. The
 * first texture gives the object its size, so init fails without it.
 */
#include "engine/objects/explosion.hpp"

#include <cmath>

#include "engine/assets/assets.hpp"
#include "engine/core/state.hpp"
#include "engine/drawing/draw.hpp"

using script::Any;

void Explosion::init_(Number x, Number y) {
  frames = Assets->getFrames("misc/realistic_explosion");
  Texture* first = frames ? frames.get()[1].object<Texture>() : nullptr;
  if (!first) script::fail("the frames of \"misc/realistic_explosion\" are missing");
  BASE(Object, init)(x, y, first->getWidth(), first->getHeight());
  setOrigin(0.5, 0.5);
  setScale(2);
}

void Explosion::onAdd_(Object* parent) {
  BASE(Object, onAdd)(parent);
  if (play_sound) Assets->playSound("badexplosion");
}

void Explosion::update_() {
  time += speed * DTMULT;
  // The list counts from 1. At a speed of 0.5 and a DTMULT of 1, time 0.5 gives frame 1 and time 1
  // gives frame 2.
  frame = std::floor(time) + 1;
  if (frame > double(frames.get().size())) remove();
  BASE(Object, update)();
}

void Explosion::draw_() {
  Draw->draw(frames.get()[frame].object<Texture>());
  BASE(Object, draw)();
}

SCRIPT_CLASS(Explosion, Object) {}
