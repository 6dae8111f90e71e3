/*
 * Hands the camera to a fixed point when the player enters an area, and back to following on
 * leaving. Entry works out the target once and passes it to steer; exit calls steer without a
 * place.
 */
#include "engine/game/world/events/cameratarget.hpp"

#include "engine/game/world/character.hpp"
#include "engine/game/world/map.hpp"
#include "engine/game/world/world.hpp"
#include "engine/objects/camera.hpp"

void CameraTarget::init_(Any at_x, Any at_y, Any shape, Properties properties) {
  struct Options : Properties {
    PROPERTY(Text, marker)
    PROPERTY(Number, x)
    PROPERTY(Number, y)
    PROPERTY(bool, lockx, true)
    PROPERTY(bool, locky, true)
    PROPERTY(Number, speed)
    PROPERTY(Number, time)
    PROPERTY(Number, returnspeed)
    PROPERTY(Number, returntime)
  };
  BASE(Event, init)(at_x, at_y, shape);
  const Options options{properties};
  target_marker = options.marker();
  target_x = options.x();
  target_y = options.y();
  lock_x = options.lockx();
  lock_y = options.locky();
  speed = options.speed();
  time = options.time();
  return_speed = options.returnspeed();
  return_time = options.returntime();
}

Object::Pair CameraTarget::getTargetPosition_() {
  // A marker wins over coordinates. Without one, each axis falls back by itself: at x 100 and
  // width 40, a missing target_x gives 120.
  if (target_marker) return home().map->getMarker(*target_marker);
  return {target_x.value_or(x + width / 2), target_y.value_or(y + height / 2)};
}

void CameraTarget::onEnter_(Character& character) {
  // Contact is reported for other characters as well, and they must not move the camera.
  if (!character.is_player) return;
  const auto [to_x, to_y] = getTargetPosition();
  steer(to_x, to_y, time, speed);
}

void CameraTarget::onExit_(Character& character) {
  if (!character.is_player) return;
  // One return value is enough to replace both values of the way there; the two pairs are never
  // mixed.
  if (return_time || return_speed)
    steer({}, {}, return_time, return_speed);
  else
    steer({}, {}, time, speed);
}

// Without a place, the camera is given back.
void CameraTarget::steer(Number to_x, Number to_y, Number seconds, Number pixels) {
  const Number amount = seconds ? seconds : pixels;
  const char* approach = seconds ? "time" : "speed";
  if (lock_x) home().camera->setModifier("x", to_x, amount, approach);
  if (lock_y) home().camera->setModifier("y", to_y, amount, approach);
}

SCRIPT_CLASS(CameraTarget, Event) {}
