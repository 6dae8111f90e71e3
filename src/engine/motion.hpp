// How an object moves and animates itself, without code of its own. Amounts are per frame of 1/30 s, times in seconds.
//
// A script may also give a plain table for one of these records: what it doesn't hold is then absent, and counts as 0.
#pragma once

#include "script/script.hpp"

// A slide to a point, over a time or at a speed: object.physics.move_target.
class MoveTarget : public script::Instance {
 public:
  static constexpr bool record = true;
  std::optional<double> x, y, time, timer, start_x, start_y, speed;
  std::optional<std::string> ease;
  script::Value after{this};      // called once the target is reached
  script::Value move_func{this};  // called with (object, dx, dy) to move it, instead of placing it
};

// A slide along a path: object.physics.move_path.
class MovePath : public script::Instance {
 public:
  static constexpr bool record = true;
  script::Value path{this};  // a list of points {x, y}
  std::optional<double> length, progress, time, timer, speed;
  bool loop = false;
  std::optional<std::string> ease;
  script::Value after{this}, move_func{this};
};

// object.physics
class PhysicsRecord : public script::Instance {
 public:
  static constexpr bool record = true;
  std::optional<double> speed_x, speed_y;        // along the parent's axes
  std::optional<double> speed, direction, spin;  // along a heading, which spin turns
  std::optional<double> friction, gravity, gravity_direction;
  bool match_rotation = false;  // the heading is the object's rotation
  script::Ref<MoveTarget> move_target{this};
  script::Ref<MovePath> move_path{this};

  METHOD(init) void init_();
};

// object.graphics
class GraphicsRecord : public script::Instance {
 public:
  static constexpr bool record = true;
  std::optional<double> fade, fade_to;
  script::Value fade_callback{this};  // called with the object
  std::optional<double> grow_x, grow_y, grow, spin;
  bool remove_shrunk = false;
  std::optional<double> shake_x, shake_y, shake_friction, shake_delay, shake_timer;

  METHOD(init) void init_();
};
