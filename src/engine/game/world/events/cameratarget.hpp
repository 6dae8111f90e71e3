// An area in which the camera rests on a point instead of following the player.
#pragma once

#include "engine/game/world/event.hpp"

class Character;

class CameraTarget : public Event {
  SCRIPT_MEMBERS(CameraTarget)

 public:
  FIELD(Text, target_marker);
  // without a marker; none: the middle of the area
  FIELD(Number, target_x);
  FIELD(Number, target_y);
  // an axis that isn't locked goes on following
  FIELD(bool, lock_x) = true;
  FIELD(bool, lock_y) = true;
  // Pixels a frame, or seconds, which win. The way back is like the way there unless it has its own.
  FIELD(Number, speed);
  FIELD(Number, time);
  FIELD(Number, return_speed);
  FIELD(Number, return_time);

  METHOD(init) void init_(Any x = {}, Any y = {}, Any shape = {}, Properties properties = {});
  METHOD(getTargetPosition) virtual Pair getTargetPosition_();
  METHOD(onEnter) virtual void onEnter_(Character& character);
  METHOD(onExit) virtual void onExit_(Character& character);

 private:
  void steer(Number to_x, Number to_y, Number seconds, Number pixels);
};
