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
  SCRIPT_MEMBERS(MoveTarget)

 public:
  static constexpr bool record = true;
  FIELD(Amount, x);
  FIELD(Amount, y);
  FIELD(Amount, time);
  FIELD(Amount, timer);
  FIELD(Amount, start_x);
  FIELD(Amount, start_y);
  FIELD(Amount, speed);
  FIELD(std::optional<std::string>, ease);
  FIELD(script::Value, after){this};      // called once the target is reached
  FIELD(script::Value, move_func){this};  // called with (object, dx, dy) to move it, instead of placing it
};

// A slide along a path: object.physics.move_path.
class MovePath : public script::Instance {
  SCRIPT_MEMBERS(MovePath)

 public:
  static constexpr bool record = true;
  FIELD(script::Value, path){this};  // a list of points {x, y}
  FIELD(bool, loop) = false;
  FIELD(Amount, length);
  FIELD(Amount, progress);
  FIELD(Amount, time);
  FIELD(Amount, timer);
  FIELD(Amount, speed);
  FIELD(std::optional<std::string>, ease);
  FIELD(script::Value, after){this};
  FIELD(script::Value, move_func){this};
};

// object.physics
class PhysicsRecord : public script::Instance {
  SCRIPT_MEMBERS(PhysicsRecord)

 public:
  static constexpr bool record = true;
  // along the parent's axes
  FIELD(Amount, speed_x);
  FIELD(Amount, speed_y);
  // along a heading, which spin turns
  FIELD(Amount, speed);
  FIELD(Amount, direction);
  FIELD(Amount, spin);
  FIELD(Amount, friction);
  FIELD(Amount, gravity);
  FIELD(Amount, gravity_direction);
  FIELD(bool, match_rotation) = false;  // the heading is the object's rotation
  FIELD(script::Ref<MoveTarget>, move_target){this};
  FIELD(script::Ref<MovePath>, move_path){this};

  METHOD(init) void init_();
};

// object.graphics
class GraphicsRecord : public script::Instance {
  SCRIPT_MEMBERS(GraphicsRecord)

 public:
  static constexpr bool record = true;
  FIELD(Amount, fade);
  FIELD(Amount, fade_to);
  FIELD(script::Value, fade_callback){this};  // called with the object
  FIELD(Amount, grow_x);
  FIELD(Amount, grow_y);
  FIELD(Amount, grow);
  FIELD(Amount, spin);
  FIELD(bool, remove_shrunk) = false;
  FIELD(Amount, shake_x);
  FIELD(Amount, shake_y);
  FIELD(Amount, shake_friction);
  FIELD(Amount, shake_delay);
  FIELD(Amount, shake_timer);

  METHOD(init) void init_();
};

// Where a slide or a pan shall go.
struct Goal {
  std::optional<double> x, y;

  // Takes the first of the arguments: x and y, or the name of a marker of the current map.
  static Goal takeFrom(script::Rest& arguments);
};

// How an object slides along a path.
struct PathOptions : script::Table {
  KEY(std::optional<double>, time)   // for all of it, or
  KEY(std::optional<double>, speed)  // pixels a frame
  KEY(std::optional<std::string>, ease)
  KEY(script::Function, after)
  KEY(script::Function, move_func)
  KEY(bool, relative)             // the points count from where the object is
  KEY(std::optional<bool>, loop)  // absent: whether a map's path is closed
  KEY(bool, reverse)
  KEY(double, skip, 0)  // so many points at the start
  KEY(bool, snap)       // jump to the first point instead of going there
};
