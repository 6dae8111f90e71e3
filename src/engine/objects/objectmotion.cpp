// The part of Object that moves and animates it.
#include "engine/objects/motion.hpp"

#include <cmath>
#include <numbers>

#include "engine/core/state.hpp"
#include "engine/objects/object.hpp"
#include "utils/utils.hpp"

using script::Any;
using std::numbers::pi;
using utils::approach;
using Number = Object::Number;

void PhysicsRecord::init_() {
  speed_x = speed_y = speed = direction = spin = friction = gravity = 0;
  // The cosine is 0 and the sine 1 here, so gravity pulls along y alone.
  gravity_direction = pi / 2;
}

void GraphicsRecord::init_() {
  fade = fade_to = grow_x = grow_y = grow = spin = shake_x = shake_y = shake_friction = shake_timer = 0;
  shake_delay = 2.0 / 30;
}

void Object::resetPhysics_() { physics.reset(); }
void Object::resetGraphics_() { graphics.reset(); }

static void fill(const Any& record, const Any& given) {
  given.each([&](const Any& name, const Any& value) { record.set(name, value); });
}

void Object::setPhysics_(Any given) {
  // Done first, so that nothing of the old record remains for the names that aren't given.
  resetPhysics();
  fill(Any::of(physics), given);
}

void Object::setGraphics_(Any given) {
  resetGraphics();
  fill(Any::of(graphics), given);
}

// --- motion

void Object::updatePhysicsTransform_() {
  if (!physics) return;
  const double direction = physics->direction.given ? physics->direction : physics->gravity_direction;
  // Settled before fall and turn, so a turn made in this tick shows in the movement of the next
  // one.
  const double heading = physics->match_rotation ? rotation : direction;
  if (physics->gravity != 0) fall(heading);
  if (physics->spin != 0)
    turn((physics->match_rotation ? rotation : physics->direction.value) + physics->spin * DTMULT);
  if (physics->speed != 0) {
    physics->speed = approach(physics->speed, 0, physics->friction * DTMULT);
    move(std::cos(heading), std::sin(heading), physics->speed * DTMULT);
  }
  // Moving may have reset the physics, so the record is looked at again here and once more below.
  if (physics && (physics->speed_x != 0 || physics->speed_y != 0)) {
    // Friction acts on each axis by itself: speeds of 3 and 4 with a friction of 1 become 2 and 3
    // when DTMULT is 1.
    physics->speed_x = approach(physics->speed_x, 0, physics->friction * DTMULT);
    physics->speed_y = approach(physics->speed_y, 0, physics->friction * DTMULT);
    move(physics->speed_x, physics->speed_y, DTMULT);
  }
  if (!physics) return;
  // If both are set, the target goes first and the path waits until it is gone.
  if (physics->move_target)
    slideToTarget(*physics->move_target);
  else if (physics->move_path)
    slideAlongPath(*physics->move_path);
}

void Object::fall(double heading) {
  const double x = std::cos(physics->gravity_direction) * physics->gravity * DTMULT;
  const double y = std::sin(physics->gravity_direction) * physics->gravity * DTMULT;
  // Without a speed along a heading, gravity goes into the speeds per axis. Otherwise it is added
  // to the heading's speed: 3 along x and a pull of 4 along y become a speed of 5, and the heading
  // turns to match.
  if (physics->speed == 0) {
    physics->speed_x += x;
    physics->speed_y += y;
    return;
  }
  const double speed_x = std::cos(heading) * physics->speed + x, speed_y = std::sin(heading) * physics->speed + y;
  turn(std::atan2(speed_y, speed_x));
  physics->speed = std::hypot(speed_x, speed_y);
}

void Object::turn(double heading) {
  if (physics->match_rotation)
    rotation = heading;
  else
    physics->direction = heading;
}

// How far a slide has come, from 0 to 1. One that takes no time is there at once.
static double share(double timer, double time) { return time > 0 ? timer / time : 1; }

// A move_func is told how far to go, not where to, so it can move the object in its own way.
static void placeOrMove(Object& object, const script::Value& move_func, double x, double y) {
  if (move_func)
    move_func.call(object, x - object.x, y - object.y);
  else
    object.setPosition(x, y);
}

void Object::slideToTarget(MoveTarget& target) {
  double next_x = x, next_y = y;
  if (target.speed.given) {
    // The step is divided by the direction: with 30 to go across, 40 down and a step of 10, the
    // axes get 6 and 8. Both use approach, so neither passes the target.
    const double angle = std::atan2(target.y - y, target.x - x), step = target.speed * DTMULT;
    next_x = approach(x, target.x, std::abs(std::cos(angle)) * step);
    next_y = approach(y, target.y, std::abs(std::sin(angle)) * step);
  } else if (target.time.given) {
    // The timer stops at the full time, so the share doesn't exceed 1. Easing counts from the
    // start point, not from where the object is now.
    target.timer = approach(target.timer, target.time, DT);
    const double t = share(target.timer, target.time);
    const std::string ease = target.ease.value_or("linear");
    next_x = utils::ease(target.start_x, target.x, t, ease);
    next_y = utils::ease(target.start_y, target.y, t, ease);
  }
  placeOrMove(*this, target.move_func, next_x, next_y);
  if (next_x != target.x || next_y != target.y) return;
  // Cleared before the callback, or a slide started there would be wiped out. The comparison
  // spares a target that move_func has put in this one's place.
  if (physics && physics->move_target == &target) physics->move_target = nullptr;
  if (target.after) target.after.call();  // it may start the next slide
}

void Object::slideAlongPath(MovePath& path) {
  if (path.speed.given)
    path.progress += path.speed * DTMULT;
  else if (path.time.given) {
    // In a loop the timer runs on and the progress is wrapped below; otherwise it stops at the
    // full time.
    path.timer = path.loop ? path.timer + DT : approach(path.timer, path.time, DT);
    path.progress = share(path.timer, path.time) * path.length;
  }
  // A loop wraps in both directions: on a length of 100, 250 becomes 50 and -30 becomes 70. A path
  // without length stays at 0.
  if (!path.loop)
    path.progress = std::clamp<double>(path.progress, 0, path.length);
  else
    path.progress = path.length > 0 ? path.progress - std::floor(path.progress / path.length) * path.length : 0;

  double distance = 0;
  // Easing changes where the object is shown, not the progress, so the end of the path is still
  // judged by the plain progress.
  if (path.length > 0)
    distance = utils::ease(0, path.length, path.progress / path.length, path.ease.value_or("linear"));
  const auto [next_x, next_y] = utils::getPointOnPath(path.path, distance);
  placeOrMove(*this, path.move_func, next_x, next_y);
  if (path.loop || path.progress < path.length) return;
  // The same order as in slideToTarget: let go of this path, then call, so the callback may set
  // another.
  if (physics && physics->move_path == &path) physics->move_path = nullptr;
  if (path.after) path.after.call();
}

// --- fading, growing, spinning, shaking

void Object::updateGraphicsTransform_() {
  if (!graphics) return;
  if (graphics->fade != 0 && alpha != graphics->fade_to) {
    alpha = approach(alpha, graphics->fade_to, graphics->fade * DTMULT);
    if (alpha == graphics->fade_to) {
      // The fade is ended before the callback, which may start a new one, and which may also drop
      // the record; hence the test after it.
      graphics->fade = graphics->fade_to = 0;
      if (graphics->fade_callback) graphics->fade_callback.call(this);
      if (!graphics) return;
    }
  }
  if (graphics->grow != 0 || graphics->grow_x != 0 || graphics->grow_y != 0) {
    // The common growth is added to that of each axis.
    scale_x += (graphics->grow_x + graphics->grow) * DTMULT;
    scale_y += (graphics->grow_y + graphics->grow) * DTMULT;
  }
  // One axis at or below 0 is enough. Both scales become 0, so no mirrored picture appears from a
  // negative one.
  if (graphics->remove_shrunk && (scale_x <= 0 || scale_y <= 0)) {
    scale_x = scale_y = 0;
    remove();
  }
  if (graphics->spin != 0) rotation += graphics->spin * DTMULT;
  if (graphics->shake_x != 0 || graphics->shake_y != 0) updateShake();
}

void Object::updateShake() {
  GraphicsRecord& shake = *graphics.ensure();
  const double delay = shake.shake_delay.given ? shake.shake_delay.value : 2.0 / 30;
  shake.shake_timer += DT;
  double turns = 1;  // without a delay it turns round once a tick
  if (delay > 0) {
    // Counts the whole delays that have passed: 0.25 with a delay of 0.1 makes 2 turns and leaves
    // 0.05. The tiny addition keeps a rounding error from losing a turn that is due.
    turns = std::max(0., std::floor(shake.shake_timer / delay + 1e-9));
    shake.shake_timer += -turns * delay;
  }
  // Two turns cancel out, so the sign changes only for an odd number.
  if (std::fmod(turns, 2) == 1) {
    shake.shake_x = -shake.shake_x;
    shake.shake_y = -shake.shake_y;
  }
  // Without friction the shake keeps its strength until something else, such as stopShake, ends
  // it.
  if (shake.shake_friction == 0) return;
  shake.shake_x = approach(shake.shake_x, 0, shake.shake_friction * DTMULT);
  shake.shake_y = approach(shake.shake_y, 0, shake.shake_friction * DTMULT);
}

// --- what starts them

script::Rest Object::move_(Number by_x, Number by_y, Number speed, bool) {
  // The speed is a factor on both distances, 1 if left out. updatePhysicsTransform passes a
  // direction with the distance as speed, or the speeds with DTMULT.
  x += by_x.value_or(0) * speed.value_or(1);
  y += by_y.value_or(0) * speed.value_or(1);
  return {};
}

void Object::setSpeed_(Number speed_x, Number speed_y) {
  // Two numbers set the axes and clear the speed along the direction; one does the reverse. So the
  // two ways of moving don't add up after this call.
  const bool axes = speed_x && speed_y;
  physics->speed = axes ? 0 : speed_x.value_or(0);
  physics->speed_x = axes ? *speed_x : 0;
  physics->speed_y = axes ? *speed_y : 0;
}

Object::Pair Object::getSpeedDir_() {
  if (!physics) return {0, 0};
  // The speed along the direction goes before the axes. From the axes 3 and 4 the answer is 5 and
  // their angle.
  if (physics->speed != 0) return {physics->speed, getDirection()};
  return {std::hypot(physics->speed_x, physics->speed_y), std::atan2(physics->speed_y, physics->speed_x)};
}

Object::Pair Object::getSpeedXY_() {
  if (!physics) return {0, 0};
  // The reverse of getSpeedDir: a speed along the direction is split into its axes.
  if (physics->speed == 0) return {physics->speed_x, physics->speed_y};
  const double direction = getDirection();
  return {std::cos(direction) * physics->speed, std::sin(direction) * physics->speed};
}

void Object::setDirection_(double direction) { turn(direction); }

double Object::getDirection_() {
  if (!physics) return 0;
  return physics->match_rotation ? rotation : physics->direction.value;
}

// What a fade over so many seconds moves in a frame.
static double fadeSpeed(double way, Number time) { return way / 30 / std::max(time.value_or(1), 1e-6); }

void Object::fadeTo_(double target, Number time, Any callback) {
  // The distance is taken without its sign, as the fade goes up or down by itself. From 1 to 0 in
  // 2 seconds is 1/60 a frame; a time of 0 counts as a millionth, which ends the fade in a single
  // step.
  fadeToSpeed(target, fadeSpeed(std::abs(alpha - target), time), callback);
}

void Object::fadeToSpeed_(Number target, Number speed, Any callback) {
  graphics->fade = speed.value_or(0.04);
  graphics->fade_to = target.value_or(0);
  // Replaced even when none is given, so the callback of an earlier fade doesn't fire for this
  // one.
  graphics->fade_callback = callback;
}

// The target is 0, so the present alpha is the whole way to go.
void Object::fadeOutAndRemove_(Number time) { fadeOutSpeedAndRemove(fadeSpeed(alpha, time)); }

// The object's remove is looked up now and kept as the callback; updateGraphicsTransform calls it
// with the object once alpha reaches 0.
void Object::fadeOutSpeedAndRemove_(Number speed) { fadeToSpeed(0, speed, Any::of(this)["remove"]); }

void Object::shake_(Number x, Number y, Number friction, Number delay) {
  graphics->shake_x = x.value_or(4);
  graphics->shake_y = y.value_or(0);
  graphics->shake_friction = friction.value_or(1);
  graphics->shake_delay = delay.value_or(1.0 / 30);
  // Starts the count afresh, so the first turn comes after a whole delay and not after what an
  // earlier shake left over.
  graphics->shake_timer = 0;
}

void Object::stopShake_() { graphics->shake_x = graphics->shake_y = 0; }

SCRIPT_CLASS(MoveTarget) {}
SCRIPT_CLASS(MovePath) {}
SCRIPT_CLASS(PhysicsRecord) {}
SCRIPT_CLASS(GraphicsRecord) {}
