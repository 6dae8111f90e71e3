// How an object moves and animates itself, without code of its own. Amounts are per frame of 1/30 s, times in seconds.
//
// A script may also give a plain table for one of these records: what it doesn't hold is then absent.
#pragma once

#include "script/script.hpp"

// A number that may be absent, and then counts as 0.
struct Amount {
  double value = 0;
  bool given = false;

  Amount() = default;
  Amount(double value) : value(value), given(true) {}
  operator double() const { return value; }
  Amount& operator+=(double more) { return *this = value + more; }
};
template <>
struct script::Convert<Amount> {
  static bool is(int index) { return lua_isnoneornil(L, index) || lua_isnumber(L, index); }
  static void push(Amount amount) { amount.given ? pushValue(amount.value) : lua_pushnil(L); }
  static Amount get(int index) { return lua_isnoneornil(L, index) ? Amount() : Amount(lua_tonumber(L, index)); }
  static std::string kind() { return "a number or nil"; }
};

// A slide to a point, over a time or at a speed: object.physics.move_target.
class MoveTarget : public script::Instance {
 public:
  static constexpr bool record = true;
  Amount x, y, time, timer, start_x, start_y, speed;
  std::optional<std::string> ease;
  script::Value after{this};      // called once the target is reached
  script::Value move_func{this};  // called with (object, dx, dy) to move it, instead of placing it
};

// A slide along a path: object.physics.move_path.
class MovePath : public script::Instance {
 public:
  static constexpr bool record = true;
  script::Value path{this};  // a list of points {x, y}
  bool loop = false;
  Amount length, progress, time, timer, speed;
  std::optional<std::string> ease;
  script::Value after{this}, move_func{this};
};

// object.physics
class PhysicsRecord : public script::Instance {
 public:
  static constexpr bool record = true;
  Amount speed_x, speed_y;         // along the parent's axes
  Amount speed, direction, spin;   // along a heading, which spin turns
  Amount friction, gravity, gravity_direction;
  bool match_rotation = false;     // the heading is the object's rotation
  script::Ref<MoveTarget> move_target{this};
  script::Ref<MovePath> move_path{this};

  METHOD(init) void init_();
};

// object.graphics
class GraphicsRecord : public script::Instance {
 public:
  static constexpr bool record = true;
  Amount fade, fade_to;
  script::Value fade_callback{this};  // called with the object
  Amount grow_x, grow_y, grow, spin;
  bool remove_shrunk = false;
  Amount shake_x, shake_y, shake_friction, shake_delay, shake_timer;

  METHOD(init) void init_();
};
