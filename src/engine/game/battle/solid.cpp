/*
 * Moves a wall through the arena in steps of at most a pixel and pushes along the souls that it
 * meets. Moves go through doMoveAmount, one axis at a time, and after each step a touched soul is
 * shoved a pixel the same way. One that can't give way is squished: the call goes to the soul's
 * onSquished and from there back to the solid's, which deals the damage and ends the waves.
 */
#include "engine/game/battle/solid.hpp"

#include "engine/colliders/hitbox.hpp"
#include "engine/core/constants.hpp"
#include "engine/core/meanwhile.hpp"
#include "engine/game/battle/arena.hpp"
#include "engine/game/battle/battle.hpp"
#include "engine/game/battle/encounter.hpp"
#include "engine/game/battle/partybattler.hpp"
#include "engine/game/battle/soul.hpp"
#include "engine/game/game.hpp"
#include "engine/objects/stage.hpp"
#include "utils/random.hpp"

void Solid::init_(bool filled, Number x, Number y, Number wide, Number high) {
  BASE(Object, init)(x, y, wide, high);
  layer = ::layer("BATTLE_LAYERS", "above_arena");
  if (wide && high) collider = script::make<Hitbox>(this, 0, 0, wide, high);
  draw_collider = filled;
  if (filled) setColor(Arena::default_color);
}

script::Rest Solid::move_(Number by_x, Number by_y, Number speed, bool) {
  const Cache cache;
  const Stage* stage_before = stage;
  bool touched = doMoveAmount(by_x.value_or(0) * speed.value_or(1), 1, 0);
  // A squish on the way along x can take the solid off its stage, and then the y part is dropped.
  if (stage == stage_before) touched |= doMoveAmount(by_y.value_or(0) * speed.value_or(1), 0, 1);
  return {touched};
}

bool Solid::moveTo_(double to_x, double to_y) { return bool(move(to_x - x, to_y - y).first()); }

// A squish ends the waves, which removes the solid: it stays where that happened.
bool Solid::doMoveAmount_(double amount, double x_mult, double y_mult) {
  Soul::checkDistance(amount);
  if (amount == 0) return false;
  const Cache cache;
  const Stage* stage_before = stage;
  const std::vector<Soul*> souls = stage ? stage->getAll<Soul>() : std::vector<Soul*>();
  const double direction = utils::sign(amount);
  bool touched = false;
  for (double left = std::abs(amount); left > 0 && stage == stage_before; --left) {
    // An amount of -2.5 is gone as -1, -1 and -0.5, but a soul touched by the last half step is
    // still shoved a whole pixel.
    const double step = std::min(left, 1.0) * direction;
    x += step * x_mult;
    y += step * y_mult;
    uncache();
    for (Soul* soul : souls) {
      // The list dates from before the first step, so a soul in it may have left the stage since.
      if (!stage || soul->stage != stage || !collidesWith(soul)) continue;
      touched = true;
      shove(*soul, direction * x_mult, direction * y_mult);
    }
  }
  return touched;
}

void Solid::shove(Soul& soul, double by_x, double by_y) {
  const Meanwhile unseen(collidable, false);  // the soul's step is only to meet other walls
  const Rest went = soul.move(by_x, by_y);
  // The second answer is whether the soul collided. The axis without an amount counts neither way.
  const bool blocked = went.size() > 1 && went[1];
  if (blocked) soul.onSquished(*this);
}

void Solid::onSquished_(Soul& soul) {
  Battle& battle = *game().battle;
  PartyBattler* victim = squish_damage.value_or(0) != 0 ? utils::anyOneOf(battle.getActiveParty()) : nullptr;
  if (victim) victim->hurt(*squish_damage);
  if (battle.isRemoved()) return;  // that was the last one, and the game is over
  soul.explode();
  battle.encounter->onWavesDone();
}

void Solid::draw_() {
  if (draw_collider && collider) {
    const auto [r, g, b, a] = getDrawColor();
    collider->drawFill(r, g, b, a);
  }
  BASE(Object, draw)();
}

SCRIPT_CLASS(Solid, Object) {}
