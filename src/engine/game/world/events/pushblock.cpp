/*
 * Moves a block by one step for each interaction, with state as the gate: in any state but IDLE an
 * interaction just plays the sound. checkCollision tests the whole way first, then onPush starts a
 * slide whose callback makes the block idle again. reset cuts a slide short, fades the block out,
 * moves it to its start and fades it in. holds_keys_ notes that this block has locked the player's
 * movement and still has to unlock it.
 */
#include "engine/game/world/events/pushblock.hpp"

#include "engine/colliders/hitbox.hpp"
#include "engine/core/meanwhile.hpp"
#include "engine/game/game.hpp"
#include "engine/game/world/events/story.hpp"
#include "engine/game/world/map.hpp"
#include "engine/game/world/world.hpp"
#include "engine/objects/sprite.hpp"

void PushBlock::init_(Any at_x, Any at_y, Any shape, std::optional<Properties> properties, Text own_sprite,
                      Text own_solved_sprite) {
  struct Options : Properties {
    PROPERTY(Text, sprite)
    PROPERTY(Text, solvedsprite)
    PROPERTY(double, pushdist, 40)
    PROPERTY(double, pushtime, 0.2)
    PROPERTY(std::string, pushsound, "noise")
    PROPERTY(bool, pressbuttons, true)
    PROPERTY(bool, lock)
    PROPERTY(std::optional<bool>, inputlock)
  };
  BASE(Event, init)(at_x, at_y, shape);
  const Options options{properties.value_or(Properties())};
  default_sprite = story::firstOf({options.sprite(), own_sprite, "world/events/push_block"});
  // A map that gives only "sprite" gets it for both states, ahead of a subclass's own solved
  // sprite.
  solved_sprite = story::firstOf(
      {options.solvedsprite(), options.sprite(), own_solved_sprite, own_sprite, "world/events/push_block_solved"});
  push_dist = options.pushdist();
  push_time = options.pushtime();
  push_sound = options.pushsound();
  press_buttons = options.pressbuttons();
  lock_in_place = options.lock();
  input_lock = options.inputlock();

  solid = true;
  start_x = x;
  start_y = y;
  setSprite(default_sprite);
}

// The map has moved it by its layer's offset since it was made.
void PushBlock::onLoad_() {
  // With init_x at 100 and x now at 120, a start_x of 100 becomes 120, so reset leads to the
  // shifted place.
  start_x += x - init_x;
  start_y += y - init_y;
}

bool PushBlock::onInteract_(Object*, std::string facing) {
  playPushSound();
  if (state != State::IDLE) return true;
  if (checkCollision(facing))
    onPushFail(facing);
  else
    onPush(facing);
  return true;
}

void PushBlock::playPushSound_() { story::playSound(push_sound); }

platform::Point PushBlock::goalTowards(const std::string& facing) const {
  const auto [across, down] = utils::getFacingVector(facing);
  return {x + across * push_dist, y + down * push_dist};
}

// The box covers the whole way, less a pixel all round: the block slides along a wall that it only touches.
bool PushBlock::checkCollision_(std::string facing) {
  const platform::Point goal = goalTowards(facing);
  // For a block 40 wide at x 100 with its goal at 60, the box starts at 61 and is 40 + 40 - 2 = 78
  // wide, so it ends at 139.
  Hitbox* way = script::make<Hitbox>(home(), std::min(x, goal.x) + 1, std::min(y, goal.y) + 1,
                                     width + std::abs(goal.x - x) - 2, height + std::abs(goal.y - y) - 2);
  const Cache cache;
  for (Collider* wall : home().map->block_collision)
    if (wall->collidesWith(way)) return true;
  // The box starts on the block itself, which would otherwise count as an obstacle to its own
  // push.
  const Meanwhile out_of_its_own_way(collidable, false);
  return std::get<bool>(home().checkCollision(*way));
}

void PushBlock::onPush_(std::string facing) {
  if (solved && lock_in_place) return;
  unsolve();
  holds_keys_ = input_lock.value_or(bool(game().getConfig("pushBlockInputLock")));
  if (holds_keys_) game().lock_movement = true;

  // The state changes first, so onPushEnd finds the block idle; the keys come last, so the player
  // still waits while that hook runs.
  const auto arrive = [this](std::string facing) {
    state = State::IDLE;
    onPushEnd(facing);
    releaseKeys();
  };
  state = State::PUSH;
  const platform::Point goal = goalTowards(facing);
  slideTo(goal.x, goal.y, push_time, "linear", closure(arrive, facing));
}

void PushBlock::releaseKeys() {
  // The exchange clears the mark, so the end of a slide and a removal can both call this and
  // unlock once for each push.
  if (std::exchange(holds_keys_, false)) game().unlockMovement();
}

// It may have been pushed from a doorway.
void PushBlock::onRemove_(Object* old_parent) {
  releaseKeys();
  BASE(Event, onRemove)(old_parent);
}

void PushBlock::unsolve() {
  if (std::exchange(solved, false)) onUnsolved();
}

// Left running, the slide would carry the block away from its start again.
void PushBlock::cutPushShort() {
  if (state != State::PUSH || !physics || !physics->move_target) return;
  // Taken out before the target is cleared, because the callback belongs to it. Calling it does
  // all that an arrival does, including the release of the keys.
  const Function after(physics->move_target->after);
  physics->move_target = nullptr;
  if (after) after();
}

void PushBlock::reset_() {
  static constexpr double fading = 0.2;
  // This must come before the state changes: the callback of the slide sets IDLE, which would let
  // the player push a block that is fading out.
  cutPushShort();
  unsolve();
  state = State::RESET;
  collidable = false;

  const auto comeBack = [this] {
    const auto settle = [this] {
      collidable = true;
      state = State::IDLE;
    };
    setPosition(start_x, start_y);
    onReset();
    sprite->fadeToSpeed(1, fading, closure(settle));
  };
  sprite->fadeToSpeed(0, fading, closure(comeBack));
}

void PushBlock::onSolved_() { setSprite(solved_sprite); }
void PushBlock::onUnsolved_() { setSprite(default_sprite); }

SCRIPT_CLASS(PushBlock, Event) {}
