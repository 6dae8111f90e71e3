/*
 * Plays a figure that acts by itself within a strip of the screen. A timer picks an action every
 * 1.5 seconds and sets the phase to starting; update then starts it, runs it according to its kind
 * and marks it finished, after which the figure waits for the next pick. A custom animation and
 * sleep stand outside this cycle, and either one ends the timer's picks.
 */
#include "engine/game/world/ui/dark/tollickkeyitem.hpp"

#include "engine/core/state.hpp"
#include "engine/game/common/data/actorsprite.hpp"
#include "engine/objects/timer.hpp"
#include "utils/random.hpp"

namespace tollick {

// on the screen
constexpr double left_bound = 100;
constexpr double right_bound = 400;
constexpr double ground = 280;

// Longer than the actions last: at thirty frames a second this is 45 frames, against 40 for a
// wave, about 30 for a walk and 24 for a spin or jump.
constexpr double action_seconds = 1.5;
constexpr double frames_awake = 900;
constexpr double wave_frames = 40;
constexpr double walk_frames = 30;
constexpr double walk_speed = 4;
constexpr double jump_speed = 8;
constexpr double hop = 4;
constexpr double frames_a_turn = 3;
constexpr int turns_a_spin = 8;
constexpr const char* spin_facings[] = {"down", "left", "up", "right"};

}  // namespace tollick

void TollickKeyItem::init_(Number screen_x, Number screen_y) {
  min_x = screen_x.value_or(0) + tollick::left_bound;
  max_x = screen_x.value_or(0) + tollick::right_bound;
  ground_y = screen_y.value_or(0) + tollick::ground;
  BASE(Object, init)((min_x + max_x) / 2, ground_y);
  setParallax(0, 0);
  sprite = script::make<ActorSprite>("tollick_keyitem");
  sprite->setScale(2);
  addChild(*sprite);
  timer = script::make<Timer>();
  timer->every(tollick::action_seconds, closure([this] { return chooseAction(); }));
  addChild(*timer);
}

bool TollickKeyItem::chooseAction() {
  if (movecon < 0) return false;
  // Draws from walk_left, 0, to wave, 4. Rounding gives the two ends half the share of the others:
  // 0.3 becomes walk_left, but 0.6 already walk_right.
  const auto anyAction = [] { return int(utils::round(utils::random(double(wave)))); };
  last_movecon = movecon;
  movecon = anyAction();
  // One more draw makes a repeat rarer, not impossible.
  if (movecon == last_movecon) movecon = anyAction();
  con = starting;
  if (sleep_timer < tollick::frames_awake) return true;
  movecon = asleep;
  sprite->setAnimation("sleep");
  return false;
}

void TollickKeyItem::update_() {
  BASE(Object, update)();
  sleep_timer += DTMULT;
  if (movecon == custom_wanted) {
    sprite->setAnimation(custom_animation);
    // No branch here matches custom_running, so the animation is set once and then left alone.
    movecon = custom_running;
    resetPhysics();
  } else if (movecon == asleep) {
    resetPhysics();
  } else if (movecon != custom_running && con == starting) {
    startAction();
  } else if (movecon != custom_running && con == running) {
    action_timer += DTMULT;
    if (movecon == walk_left || movecon == walk_right) updateWalk();
    if (movecon == spin || movecon == jump) updateSpin();
    if (movecon == wave && action_timer >= tollick::wave_frames) finishAction();
  }
}

void TollickKeyItem::startAction() {
  using namespace tollick;
  con = running;
  action_timer = 0;
  turns = 0;
  if (movecon == walk_left || movecon == walk_right) {
    physics->speed_x = movecon == walk_left ? -walk_speed : walk_speed;
    sprite->set(movecon == walk_left ? "walk/left" : "walk/right");
    if (utils::randomWhole(1, 3) == 1) playAnyPose();
  } else if (movecon == spin || movecon == jump) {
    sprite->set("walk/down");
  } else if (movecon == wave) {
    sprite->setAnimation("wave");
    resetPhysics();
  }
  if (movecon != jump) return;
  physics->speed_x = utils::randomWhole(-walk_speed, walk_speed);
  physics->speed_y = -jump_speed;
  physics->gravity = 1;
  // Lifts the figure off the ground at once, as updateSpin stops all movement where y >= ground_y.
  y -= hop * DTMULT;
}

void TollickKeyItem::updateWalk() {
  if (x >= min_x && x <= max_x && action_timer <= tollick::walk_frames) return;
  playAnyPose();
  finishAction();
}

void TollickKeyItem::updateSpin() {
  using namespace tollick;
  if (y >= ground_y) {
    resetPhysics();
    y = ground_y;
  } else if (x <= min_x || x >= max_x) {
    const double inwards = x <= min_x ? 1 : -1;
    y += inwards * hop * DTMULT;
    physics->speed_x += inwards * DTMULT;
  }
  if (action_timer < frames_a_turn) return;
  action_timer = 0;
  // The count runs from 1 to 8, so the facings go left, up, right, down, twice round. The clamp
  // keeps the index valid whatever a script has put into `turns`.
  turns = std::clamp(turns, 0, turns_a_spin - 1) + 1;
  sprite->set("walk");
  sprite->setFacing(spin_facings[turns % std::size(spin_facings)]);
  if (turns < turns_a_spin) return;
  // A jump also ends after its eighth turn, so a figure still in the air is put down.
  y = ground_y;
  finishAction();
}

void TollickKeyItem::playAnyPose() { sprite->set(utils::randomWhole(1, 2) == 1 ? "walk/down" : "up_flip"); }

void TollickKeyItem::finishAction() {
  resetPhysics();
  con = finished;
}

SCRIPT_CLASS(TollickKeyItem, Object) {}
