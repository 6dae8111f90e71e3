// How a character turns, moves, walks and jumps.
#include "engine/colliders/collider.hpp"
#include "engine/core/events.hpp"
#include "engine/core/meanwhile.hpp"
#include "engine/core/state.hpp"
#include "engine/game/game.hpp"
#include "engine/game/world/character.hpp"
#include "engine/game/world/map.hpp"
#include "engine/game/world/player.hpp"
#include "engine/game/world/wayout.hpp"
#include "engine/game/world/world.hpp"
#include "utils/maths.hpp"

// Slower movement still animates at this speed, so that the steps remain visible as a walk.
static constexpr double slowest_walk_animation = 4;
static constexpr double corner_slips[] = {1, 3};   // how far aside it steps to get round a corner
static constexpr double longest_stride = 100'000;  // every pixel of it is tested
static constexpr double crouch_seconds = 5.0 / 30;
static constexpr double timer_tolerance = 1e-9;  // thirty thirtieths don't quite add up to one
// The order carries the meaning: one entry further is a quarter turn clockwise, and three further,
// wrapping round, is one counterclockwise.
static constexpr const char* facings_clockwise[] = {"down", "left", "up", "right"};

// --- facing

void Character::setFacing_(std::string direction) {
  facing = direction;
  if (sprite) sprite->setFacing(direction);
}

void Character::faceTowards_(Table target) {
  const double angle = utils::angle(x, y, target["x"].to<double>("its x"), target["y"].to<double>("its y"));
  setFacing(utils::facingFromAngle(angle));
}

void Character::facePlayer_() {
  if (game().world && game().world->player) faceTowards(Table(Any::of(game().world->player)));
}

// With a picture for each direction, a diagonal keeps either of its two facings.
void Character::faceMovement(double dx, double dy) {
  if (sprite && sprite->directional) {
    const double angle = std::atan2(dy, dx);
    // Moving right and down leaves a character that faces right or down as it is; one that faces
    // up is turned.
    if (!utils::isFacingAngle(facing, angle)) facing = utils::facingFromAngle(angle);
  } else if (dx != 0) {
    // Without a picture for each direction, any sideways movement decides: 1 to the right and 5 up
    // still faces right. Move_ doesn't call this with both amounts 0, so the last branch has a
    // real dy.
    facing = dx > 0 ? "right" : "left";
  } else {
    facing = dy > 0 ? "down" : "up";
  }
  if (sprite) sprite->facing = facing;
}

void Character::spin_(double speed) { spin_speed = speed; }

void Character::updateSpin() {
  // At a speed of 10 and a DTMULT of 1 the timer gains 0.1 a tick and turns on the tenth; at -10
  // it runs down to -1 and turns the other way.
  spin_timer = spin_speed == 0 ? 0 : spin_timer + DTMULT / spin_speed;
  if (std::abs(spin_timer) < 1 - timer_tolerance) return;
  // A facing that isn't in the list gives 4, which wraps round and turns as "down" would.
  const auto now = std::ranges::find(facings_clockwise, facing) - facings_clockwise;
  setFacing(facings_clockwise[(now + (spin_timer > 0 ? 1 : 3)) % 4]);
  // Any excess is dropped, so there is at most one quarter turn per update, even at a speed of
  // 0.5.
  spin_timer = 0;
}

// --- moving

static Object::Pair takePlace(script::Rest& arguments) {
  // The place is taken off the front of the arguments. Callers must take the rest afterwards, in
  // the order in which they were passed.
  const Goal goal = Goal::takeFrom(arguments);
  if (!goal.x || !goal.y) script::fail("a character needs a place to go to: x and y, or the name of a marker");
  return {*goal.x, *goal.y};
}

void Character::moveTo_(Rest arguments) {
  const auto [goal_x, goal_y] = takePlace(arguments);
  // This is an ordinary move by the distance, not a jump to the spot: unless noclip is on, a wall
  // can stop it short.
  move(goal_x - x, goal_y - y, 1, arguments.take<bool>("keep_facing"));
}

script::Rest Character::move_(Number by_x, Number by_y, Number speed, bool keep_facing) {
  const double dx = by_x.value_or(0) * speed.value_or(1);
  const double dy = by_y.value_or(0) * speed.value_or(1);
  // Each axis is told the other's amount, so that slipping round a corner never works against the
  // movement. Y starts from wherever x ended, slips included.
  const bool moved_x = std::get<bool>(moveX(dx, dy));
  const bool moved_y = std::get<bool>(moveY(dy, dx));
  if ((moved_x || moved_y) && DTMULT > 0) {
    // `moved` is a speed per frame of a thirtieth of a second: 4 pixels at a DTMULT of 0.5 count
    // as 8. The check above keeps a standing clock from dividing by 0.
    moved = std::max({moved, std::abs(dx) / DTMULT, std::abs(dy) / DTMULT});
    showWalking();
  }
  // A character that is blocked still turns the way it tried to go.
  if (!keep_facing && (dx != 0 || dy != 0)) faceMovement(dx, dy);
  return Rest{Any(moved_x || moved_y)};
}

Character::Step Character::moveX_(double amount, Number move_y) { return doMoveAmount("x", amount, move_y); }
Character::Step Character::moveY_(double amount, Number move_x) { return doMoveAmount("y", amount, move_x); }

Character::Step Character::doMoveAmount_(std::string axis, double amount, Number other_amount) {
  const bool across = axis == "x";
  if (!across && axis != "y") script::fail("an axis is \"x\" or \"y\", not \"" + axis + "\"");
  const auto [got_on, hit] = advance(across ? x : y, across ? y : x, amount, other_amount.value_or(0));
  // The hook runs when the character is already back on free ground, but before the collision flag
  // below is updated. What was hit can be the world itself, when a wall has no owner.
  if (hit && Any::of(hit)["onCollide"]) script::invoke(hit, "onCollide", this);
  (across ? last_collided_x : last_collided_y) = hit;
  return {got_on, hit};
}

Character::Step Character::advance(double& along, double& sideways, double amount, double other_amount) {
  // No amount means no movement and no hit, which also clears the axis's collision flag.
  if (amount == 0) return {false, nullptr};
  if (noclip || NOCLIP || !world || !collider) {
    along += amount;
    return {true, nullptr};
  }
  const double length = std::abs(amount);
  // Written as a negation so that a NaN fails here too, since no comparison with it is true.
  if (!(length <= longest_stride)) script::fail("a character that collides can't move that far at once");

  const Cache cache;
  uncache();
  // This is the most that slips can add up to sideways: 4.5 pixels take 5 steps of up to 3 each,
  // so 15.
  const double furthest = std::ceil(length) * std::ranges::max(corner_slips);  // every pixel of the way may slip
  const World::Stride stride(*world, *collider, furthest, enemy_collision);
  for (double done = 0; done < length; ++done) {
    const Pair before{x, y};
    // Whole pixels first, then what is left: an amount of 2.5 goes 1, 1, 0.5. Testing each step
    // keeps thin walls from being jumped over.
    along += std::copysign(std::min(length - done, 1.0), amount);
    Object* hit = obstacle();
    // A way out counts as free ground. It is asked first, so the character isn't pushed aside
    // there.
    if (hit) hit = leadsOut(*this, before) ? nullptr : slipPast(hit, sideways, other_amount);
    if (!hit) continue;
    // Both axes go back, because a failed slip leaves the sideways one at the last place it tried.
    std::tie(x, y) = before;
    uncache();
    // Being stopped on the first pixel counts as not moving. Stopped later, the character keeps
    // its finished steps and answers both that it moved and what it hit.
    return {done > 0, hit};
  }
  return {true, nullptr};
}

// What it stands in now.
Object* Character::obstacle() {
  // The position has just changed, so nothing remembered about the colliders may be used.
  uncache();
  const auto [blocked, owner] = world->checkCollision(*collider, enemy_collision);
  if (!blocked) return nullptr;
  return owner ? owner : static_cast<World*>(world);
}

// Looks for room beside the step, but never against the way that it goes on that axis. Answers what is still in the
// way.
Object* Character::slipPast(Object* hit, double& sideways, double other_amount) {
  const double start = sideways;
  for (const double side : {-1, 1}) {
    // With an other_amount of 2 only +1 and +3 are tried; with 0 the order is -1, -3, +1, +3, and
    // the first free place is kept.
    if (side * other_amount < 0) continue;
    for (const double slip : corner_slips) {
      sideways = start + side * slip;
      hit = obstacle();
      if (!hit) return nullptr;
    }
  }
  return hit;
}

void Character::showWalking() {
  if (!sprite) return;
  sprite->walking = moved > 0;
  if (moved > 0) sprite->walk_speed = std::max(slowest_walk_animation, moved);
}

// Called once per update. Without a new move, the next call finds `moved` at 0 and stops the
// walking animation.
void Character::updateWalking() {
  showWalking();
  moved = 0;
}

void Character::onFootstep_(double number) {
  if (world && world->map) world->map->onFootstep(this, number);
  callEvent("onFootstep", this, number);
}

// --- walks

void Character::doWalkToStep_(double dx, double dy, bool keep_facing) {
  // Noclip is on only for the length of this step and then returns to what it was. Going through
  // move_ still gives the step its facing and its walking animation.
  const Meanwhile through_walls(noclip, true);
  move(dx, dy, 1, keep_facing);
}

script::Function Character::endOfWalk(const Text& end_facing, const Function& after) {
  const auto arrive = [this](Text end_facing, Function after) {
    if (end_facing) setFacing(*end_facing);
    if (after) after(this);
  };
  return closure(arrive, end_facing, after);
}

// Turns a slide into a walk: the answer is its `move_func`.
script::Function Character::beginWalk(const Text& end_facing, bool keep_facing) {
  // With keep_facing the steps never turn the character, so the final facing must be set at the
  // start.
  if (end_facing && keep_facing) setFacing(*end_facing);
  const auto step = [](bool keep_facing, Character& self, double dx, double dy) {
    self.doWalkToStep(dx, dy, keep_facing);
  };
  return closure(step, keep_facing);
}

bool Character::walkTo_(Rest arguments) {
  const auto [goal_x, goal_y] = takePlace(arguments);
  const auto seconds = arguments.take<Number>("the time");
  const auto end_facing = arguments.take<Text>("the facing");
  const auto keep_facing = arguments.take<bool>("keep_facing");
  const auto ease = arguments.take<Text>("the easing");
  const auto after = arguments.take<Function>("after");
  if (!slideTo(goal_x, goal_y, seconds, ease, endOfWalk(end_facing, after))) return false;
  // The move target can be changed only once slideTo has accepted the goal, so this comes after
  // the check.
  physics->move_target->move_func = beginWalk(end_facing, keep_facing);
  return true;
}

bool Character::walkToSpeed_(Rest arguments) {
  const auto [goal_x, goal_y] = takePlace(arguments);
  const auto speed = arguments.take<Number>("the speed");
  const auto end_facing = arguments.take<Text>("the facing");
  const auto keep_facing = arguments.take<bool>("keep_facing");
  // There is no easing among these arguments: `after` follows keep_facing directly, unlike in
  // walkTo.
  const auto after = arguments.take<Function>("after");
  if (!slideToSpeed(goal_x, goal_y, speed, endOfWalk(end_facing, after))) return false;
  physics->move_target->move_func = beginWalk(end_facing, keep_facing);
  return true;
}

void Character::walkPath_(Any path, WalkOptions options) {
  // This differs from endOfWalk in that `after` is called without the character.
  const auto arrive = [this](Text end_facing, Function after) {
    if (end_facing) setFacing(*end_facing);
    if (after) after();
  };
  // The caller's own `after` is read first and wrapped, then replaced by the wrapper.
  options.after(closure(arrive, options.facing(), options.after()));
  options.move_func(beginWalk(options.facing(), options.keep_facing()));
  slidePath(path, options);
}

// --- jumps

void Character::jumpTo_(Rest arguments) {
  std::tie(jump_x, jump_y) = takePlace(arguments);
  jump_speed = arguments.take<Number>("the speed").value_or(0);
  jump_time = arguments.take<Number>("the time").value_or(1);
  jump_sprite = arguments.take<Text>("the sprite of the jump");
  land_sprite = arguments.take<Text>("the sprite of the landing");
  // The sprite of the jump decides alone: without it there is no crouch before or after the
  // flight, and a landing sprite is not shown.
  jump_use_sprites = jump_sprite.has_value();
  jump_start_x = x;
  jump_start_y = y;
  // A jump may be started during another, so everything that a flight builds up is cleared and the
  // new one begins where the character is now.
  fake_gravity = jump_arc_y = jump_timer = real_y = jump_sprite_timer = 0;
  jump_progress = JUMP_NEW;
  jumping = true;
}

// A phase that ends hands over to the next in the same tick.
void Character::processJump_() {
  if (jump_progress == JUMP_NEW) beginJump();
  if (jump_progress == JUMP_CROUCHING && holdCrouch()) {
    setSprite(jump_sprite);
    jump_progress = JUMP_FLYING;
  }
  if (jump_progress == JUMP_FLYING) fly();
  // Without sprites the jump ends in the tick in which it lands. With them the landing pose is
  // held as long as the crouch was.
  if (jump_progress == JUMP_LANDING && (!jump_use_sprites || holdCrouch())) {
    resetSprite();
    jumping = false;
  }
}

void Character::beginJump() {
  const double frames_to_the_top = jump_time * 30 / 2;
  // Gravity uses up the speed in half the flight: a speed of 15 over 1 second loses 1 in each of
  // 15 frames. A time of 0 gets no gravity.
  fake_gravity = frames_to_the_top > 0 ? jump_speed / frames_to_the_top : 0;
  false_end_x = jump_x;
  false_end_y = jump_y;
  jump_progress = jump_use_sprites ? JUMP_CROUCHING : JUMP_FLYING;
}

// The pose before and after the flight. Answers whether it has lasted long enough.
bool Character::holdCrouch() {
  if (land_sprite) setSprite(*land_sprite);
  jump_sprite_timer += DT;
  return jump_sprite_timer >= crouch_seconds - timer_tolerance;
}

// Two movements are added: a straight line from start to goal, and a height above it that is
// negative while the character is up. At 30 ticks a second, a speed of 15 over 1 second brings the
// height to -105 after 15 ticks.
void Character::fly() {
  jump_timer += DT;
  jump_speed -= fake_gravity * DTMULT;
  jump_arc_y -= jump_speed * DTMULT;
  // A time of 0 goes straight to the end of the line and lands in the same tick.
  const double part = jump_time > 0 ? jump_timer / jump_time : 1;
  x = utils::lerp(jump_start_x, false_end_x, part);
  real_y = utils::lerp(jump_start_y, false_end_y, part);
  y = real_y + jump_arc_y;
  if (jump_timer < jump_time - timer_tolerance) return;
  // The summed steps don't end exactly on the goal; in the example above the height finishes at
  // +15. Setting the position here makes the landing exact.
  x = jump_x;
  y = jump_y;
  jump_progress = JUMP_LANDING;
  // The landing pose uses the same timer as the crouch, which has already run out by now.
  jump_sprite_timer = 0;
}
