/*
 * Does the arithmetic behind angles, limits, steps and curves. wrap is the base of what goes
 * round: degrees, clampWrap_ and angleDiff_ rest on it, and approachAngle_ rests on angleDiff_.
 * The facings are read from one table of quarters. Functions whose arguments vary in kind or
 * number read the Lua stack themselves and are handed over by openMaths; mixing lists ends in the
 * same lerp_ as mixing plain numbers.
 */
#include "utils/maths.hpp"

#include <cmath>
#include <numbers>

using script::Any;
using script::L;
using std::numbers::pi;

namespace utils {
namespace {

double wrap(double value, double size) {  // into 0..size, also from below
  // fmod keeps the sign of value, so a rest from below is moved up by one size: wrap(-30, 360) has
  // the rest -30 and gives 330.
  const double rest = std::fmod(value, size);
  return rest * size < 0 ? rest + size : rest;
}

double degrees(double angle) { return wrap(angle * 180 / pi, 360); }

struct Facing {
  const char* name;
  double from, to;  // its quarter, in degrees
  double x, y;
};
// The order counts where quarters meet: facingFromAngle_ takes the first match, so 45 degrees is
// "right" and not "down".
constexpr Facing facings[] = {
    {"right", 315, 45, 1, 0}, {"down", 45, 135, 0, 1}, {"left", 135, 225, -1, 0}, {"up", 225, 315, 0, -1}};

bool inQuarter(const Facing& facing, double degrees) {
  // The quarter of "right" runs through 0, so either half is enough: 350 passes the first test, 10
  // the second.
  if (facing.from > facing.to) return degrees >= facing.from || degrees <= facing.to;
  return degrees >= facing.from && degrees <= facing.to;
}

// Lists mix item by item, to any depth; where b has no item, a's stays.
void pushMixed(int a, int b, double t, bool beyond) {
  const script::Level level("lists in lists without end");
  // Each depth keeps its new list and two items on the stack while it goes deeper.
  luaL_checkstack(L, LUA_MINSTACK, nullptr);
  if (lua_isnumber(L, a) && lua_isnumber(L, b))
    return script::pushValue(lerp_(lua_tonumber(L, a), lua_tonumber(L, b), t, beyond));
  if (!lua_istable(L, a) || !lua_istable(L, b))
    refuse("both values must be numbers, or both lists, not " + script::kindAt(a) + " and " + script::kindAt(b));
  const lua_Integer size = lua_Integer(lua_rawlen(L, a));
  lua_createtable(L, int(size), 0);
  const int mixed = lua_gettop(L);
  for (lua_Integer i = 1; i <= size; ++i) {
    lua_geti(L, a, i);
    if (lua_geti(L, b, i) == LUA_TNIL) {
      // a's item is doubled here: a number mixed with itself comes out unchanged, and a list comes
      // out as a new one.
      lua_pop(L, 1);
      lua_pushvalue(L, -1);
    }
    // These places are counted from the bottom, as counts from the top would shift once the next
    // depth pushes its list.
    pushMixed(mixed + 1, mixed + 2, t, beyond);
    lua_seti(L, mixed, i);
    lua_settop(L, mixed);
  }
}

int lerpAny(lua_State* thread) {
  const Running running(thread);
  const double t = take<double>(3);
  const bool beyond = lua_toboolean(L, 4);
  if (lua_type(L, 1) == LUA_TNUMBER && lua_type(L, 2) == LUA_TNUMBER) [[likely]] {
    script::pushValue(lerp_(lua_tonumber(L, 1), lua_tonumber(L, 2), t, beyond));
    return 1;
  }
  pushMixed(1, 2, t, beyond);
  return 1;
}

int angleAny(lua_State* thread) {
  const Running running(thread);
  script::Instance *from = script::instanceAt(1), *to = from ? script::instanceAt(2) : nullptr;
  if (to) {
    script::pushValue(angle_(*from, *to));
    return 1;
  }
  script::pushValue(angle_(take<double>(1), take<double>(2), take<double>(3), take<double>(4)));
  return 1;
}

int isNaN(lua_State* thread) {
  const double value = lua_tonumber(thread, 1);
  lua_pushboolean(thread, lua_type(thread, 1) == LUA_TNUMBER && std::isnan(value));
  return 1;
}

int exclusiveOr(lua_State* thread) {
  bool odd = false;
  for (int i = lua_gettop(thread); i > 0; --i) odd ^= bool(lua_toboolean(thread, i));
  lua_pushboolean(thread, odd);
  return 1;
}

}  // namespace

double floor_(double value, Number to) {
  if (!to) return std::floor(value);
  return *to == 0 ? 0 : std::floor(value / *to) * *to;
}
double ceil_(double value, Number to) {
  if (!to) return std::ceil(value);
  return *to == 0 ? 0 : std::ceil(value / *to) * *to;
}
double round_(double value, Number to) {
  if (!to) return std::floor(value + 0.5);
  // Half a step is added before rounding down: 7.5 to fives is floor(10 / 5) * 5 = 10, while 7
  // gives 5.
  return *to == 0 ? 0 : std::floor((value + *to / 2) / *to) * *to;
}
double roundToZero_(double value) { return std::trunc(value); }
double roundFromZero_(double value) { return value < 0 ? std::floor(value) : std::ceil(value); }

// The lower limit is applied last and wins where the limits are crossed: clamp_(5, 10, 0) is 10.
double clamp_(double value, double min, double max) { return std::max(min, std::min(max, value)); }
double absClamp_(double value, double min, double max) {
  return clamp_(std::abs(value), min, max) * (value < 0 ? -1 : 1);
}
double absMin_(double a, double b) { return std::abs(b) < std::abs(a) ? b : a; }
double absMax_(double a, double b) { return std::abs(b) > std::abs(a) ? b : a; }
double sign_(double value) { return (value > 0) - (value < 0); }
bool between_(double value, double a, double b, bool include) {
  if (a > b) std::swap(a, b);
  return include ? value >= a && value <= b : value > a && value < b;
}
bool roughEqual_(double a, double b) { return std::abs(a - b) < 0.01; }

double clampWrap_(double value, double min, Number max) {
  // With two arguments min is the upper end: clampWrap_(4, 3) wraps 3 in a size of 3 to 0 and
  // gives 1.
  const double low = max ? min : 1, high = max.value_or(min);
  return high - low == -1 ? low : wrap(value - low, high - low + 1) + low;  // a place in an empty list
}

double approach_(double value, double target, double amount) {
  constexpr double tolerance = 1e-9;  // ten steps of a tenth are one, whatever their sum is
  if (std::abs(target - value) <= std::max(amount, 0.) + tolerance) return target;
  return target > value ? value + amount : value - amount;
}
double approachAngle_(double value, double target, double amount) {
  // The target is first moved to the turn nearest to value: from 6 towards 0.1 it becomes about
  // 6.38, so the angle grows past a full turn and isn't wrapped back.
  return approach_(value, value + angleDiff_(target, value), amount);
}
double lerp_(double a, double b, double t, bool beyond) { return a + (b - a) * (beyond ? t : clamp_(t, 0, 1)); }
Pair lerpPoint_(double x1, double y1, double x2, double y2, double t, bool beyond) {
  return {lerp_(x1, x2, t, beyond), lerp_(y1, y2, t, beyond)};
}
double wave_(double angle, Number min, Number max) {
  const double low = min.value_or(-1);
  return low + (std::sin(angle) + 1) / 2 * (max.value_or(1) - low);
}

double clampMap_(double value, double min_a, double max_a, double min_b, double max_b, const Any& mode) {
  // Both ranges turn together, which keeps their ends paired: 2 in 10..0 onto 0..100 becomes 2 in
  // 0..10 onto 100..0, and either way the result is 80.
  if (min_a > max_a) {
    std::swap(min_a, max_a);
    std::swap(min_b, max_b);
  }
  // A range without width would divide by zero below.
  if (min_a == max_a) return min_b;
  const double t = (clamp_(value, min_a, max_a) - min_a) / (max_a - min_a);
  if (!mode || mode.as<std::string>("") == "linear") return lerp_(min_b, max_b, t);
  return ease_(min_b, max_b, t, mode);
}

double angle_(double x1, double y1, double x2, double y2) { return std::atan2(y2 - y1, x2 - x1); }
double angle_(script::Instance& from, script::Instance& to) {
  const Any a = Any::of(&from), b = Any::of(&to);
  // Places under one parent can be compared as they are; otherwise both are taken on the screen.
  if (a["parent"] == b["parent"]) return angle_(a.get("x", 0.0), a.get("y", 0.0), b.get("x", 0.0), b.get("y", 0.0));
  const auto [x1, y1] = script::invoke<Pair>(&from, "getScreenPos");
  const auto [x2, y2] = script::invoke<Pair>(&to, "getScreenPos");
  return angle_(x1, y1, x2, y2);
}
// Adding pi before the wrap and taking it off after puts the cut opposite b: 0.1 against 6.2 gives
// about 0.18, not -6.1.
double angleDiff_(double a, double b) { return wrap(a - b + pi, 2 * pi) - pi; }
double dist_(double x1, double y1, double x2, double y2) { return std::hypot(x2 - x1, y2 - y1); }

std::string facingFromAngle_(double angle) {
  for (const Facing& facing : facings)
    if (inQuarter(facing, degrees(angle))) return facing.name;
  // The quarters cover the whole circle, ends included, so only an angle that is NaN or infinite
  // gets here.
  return "right";
}
bool isFacingAngle_(Word name, double angle) {
  for (const Facing& facing : facings)
    if (name == facing.name) return inQuarter(facing, degrees(angle));
  return false;
}
Pair getFacingVector_(Word name) {
  for (const Facing& facing : facings)
    if (name == facing.name) return {facing.x, facing.y};
  return {0, 0};
}

void openMaths() { add({{"lerp", lerpAny}, {"angle", angleAny}, {"isNaN", isNaN}, {"xor", exclusiveOr}}); }

}  // namespace utils
