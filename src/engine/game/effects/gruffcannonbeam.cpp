/*
 * Flies a beam to a point: init_() aims it beside the target, and update_() turns it back, leaves
 * fading copies behind, and hands over to burst() when it is close enough. burst() tells the
 * caller whether confirm was pressed on the way, scatters eight shards and removes the beam.
 */
#include "engine/game/effects/gruffcannonbeam.hpp"

#include "engine/assets/assets.hpp"
#include "engine/core/state.hpp"
#include "engine/game/effects/gruffcannonburst.hpp"
#include "engine/input/input.hpp"
#include "utils/maths.hpp"
#include "utils/radians.hpp"

const char* GruffCannonBeam::picture(bool red) {
  return red ? "effects/gruffcannon/beam_red" : "effects/gruffcannon/beam";
}

void GruffCannonBeam::init_(bool is_red, double x, double y, double to_x, double to_y, Function on_hit) {
  BASE(Sprite, init)(picture(is_red), x, y);
  red = is_red;
  target_x = to_x;
  target_y = to_y;
  after = on_hit;
  setOrigin(0.5, 0.5);
  setScale(2);
  play(1.0 / 30, true);
  alpha = 0;
  rotation = utils::angle(x, y, to_x, to_y) + utils::radians(20);
  physics->speed = 24;
  physics->friction = -1.5;
  physics->match_rotation = true;
}

void GruffCannonBeam::update_() {
  const double reach = std::max(40.0, physics->speed * DTMULT);  // in long ticks it would step over the target
  alpha = utils::approach(alpha, 1, 0.25 * DTMULT);
  // A quarter of the remaining angle a frame: 20 degrees off becomes 15, then 11.25 if the aim
  // stays put. The cap keeps a long tick from turning too far.
  rotation += utils::angleDiff(utils::angle(x, y, target_x, target_y), rotation) * std::min(DTMULT / 4, 1.0);
  // Before the hit is tested, so a press in the last update still counts.
  if (Input->pressed("confirm")) pressed = true;
  if (utils::dist(x, y, target_x, target_y) <= reach) return burst();

  afterimg_timer += DTMULT;
  if (afterimg_timer >= 1) {
    afterimg_timer = 0;
    leaveTrail();
  }
  BASE(Sprite, update)();
}

// Twice along the four diagonals.
void GruffCannonBeam::burst() {
  // Kept before the callback, which might take the beam out of its parent.
  Object* scene = parent;
  if (after) after.call(pressed);
  Assets->playSound("gruffcannon_hit");
  for (int i = 0; scene && i < 8; ++i) {
    // i from 0 to 3 gives 45, 135, 225 and 315 degrees; 4 to 7 repeats them with slow shards.
    auto* shard = script::make<GruffCannonBurst>(red, target_x, target_y, utils::radians(45 + 90 * i), i >= 4);
    shard->layer = layer + 0.01 * (i + 1);
    scene->addChild(*shard);
  }
  remove();
}

void GruffCannonBeam::leaveTrail() {
  Sprite* trail = script::make<Sprite>(picture(red), x, y);
  trail->setOrigin(0.5, 0.5);
  trail->setScale(2, 1.8);
  trail->rotation = rotation;
  trail->alpha = alpha - 0.2;
  trail->layer = layer - 0.01;
  trail->fadeOutSpeedAndRemove();
  trail->graphics->grow_y = -0.1;
  trail->graphics->remove_shrunk = true;
  trail->play(1.0 / 15, true);
  parent->addChild(*trail);
}

SCRIPT_CLASS(GruffCannonBeam, Sprite) {}
