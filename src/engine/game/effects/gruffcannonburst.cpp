/*
 * Sends one shard out from a hit, braking, narrowing and fading as it goes.
 */
#include "engine/game/effects/gruffcannonburst.hpp"

#include "engine/core/state.hpp"
#include "engine/game/effects/gruffcannonbeam.hpp"

void GruffCannonBurst::init_(bool red, Number x, Number y, double angle, bool is_slow) {
  BASE(Sprite, init)(GruffCannonBeam::picture(red), x, y);
  slow = is_slow;
  setOrigin(0.5, 0.5);
  setScale(2);
  fadeOutSpeedAndRemove();
  play(1.0 / 15, true);
  rotation = angle;
  physics->speed = 25;
  physics->match_rotation = true;
}

void GruffCannonBurst::update_() {
  // A slow one keeps 0.8 of its speed a frame, not 0.75, so it gets further. The power makes two
  // half frames equal a whole one.
  physics->speed = physics->speed * std::pow(slow ? 0.8 : 0.75, *DTMULT);
  scale_x *= std::pow(0.8, *DTMULT);
  BASE(Sprite, update)();
}

SCRIPT_CLASS(GruffCannonBurst, Sprite) {}
