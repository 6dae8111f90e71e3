// The table Ease: every easing name with its curve, a function (time, start, change, duration).
//
// A family is one curve that starts slowly. Mirrored it ends slowly, and two halves make the other forms.
#include <cmath>
#include <numbers>

#include "utils/maths.hpp"

using script::Any;
using script::L;
using std::numbers::pi;

namespace utils {
namespace {

double linear(double p) { return p; }
double quad(double p) { return p * p; }
double cubic(double p) { return p * p * p; }
double quart(double p) { return quad(p * p); }
double quint(double p) { return quad(p * p) * p; }
double sine(double p) { return 1 - std::cos(p * pi / 2); }
// At 0 this is 2^-10, about 0.001, and not 0; shape answers the ends itself for that reason.
double expo(double p) { return std::pow(2, 10 * (p - 1)); }
double circ(double p) { return 1 - std::sqrt(1 - p * p); }
// Dips below 0 before it rises: to about -0.1 for back and -0.2 for halfBack, which the in-out
// form halves to -0.1 again.
double overshooting(double p, double amount) { return p * p * ((amount + 1) * p - amount); }
double back(double p) { return overshooting(p, 1.70158); }
double halfBack(double p) { return overshooting(p, 1.70158 * 1.525); }
double bounce(double p) {
  // The hops are written for a curve that ends in bounces, so time is turned round here and the
  // result is taken from 1.
  p = 1 - p;
  struct Hop {
    double end, middle, height;
  };
  // Ends and middles count in 1/2.75 of the time, and 7.5625 is 2.75 squared. For p = 0.5 the
  // second hop applies: 1 - 0.015625 - 0.75 = 0.234375.
  for (const auto& [end, middle, height] : {Hop{1, 0, 0}, {2, 1.5, 0.75}, {2.5, 2.25, 0.9375}})
    if (p < end / 2.75) return 1 - 7.5625 * quad(p - middle / 2.75) - height;
  return 1 - 7.5625 * quad(p - 2.625 / 2.75) - 0.984375;
}
// The cosine is 1 at p = 1, so the swing arrives exactly at its goal while expo makes it grow.
double swinging(double p, double period) { return expo(p) * std::cos((p - 1) * 2 * pi / period); }
double elastic(double p) { return swinging(p, 0.3); }
double halfElastic(double p) { return swinging(p, 0.45); }

enum Form { in, out, in_out, out_in };

// With quad at p = 0.25, in_out gives 0.25 / 2 = 0.125 and out_in gives (1 - 0.25) / 2 = 0.375.
template <double (*curve)(double)>
double shape(Form form, double p) {
  if (p == 0 || p == 1) return p;  // to the last digit
  switch (form) {
    case in:
      return curve(p);
    case out:
      return 1 - curve(1 - p);
    case in_out:
      return p < 0.5 ? curve(2 * p) / 2 : 1 - curve(2 - 2 * p) / 2;
    default:
      return p < 0.5 ? (1 - curve(1 - 2 * p)) / 2 : (1 + curve(2 * p - 1)) / 2;
  }
}

template <double (*curve)(double), Form form>
double eased(double time, double start, double change, double duration) {
  // A duration of 0 counts as finished and gives start + change, without a division by 0.
  return start + change * shape<curve>(form, duration == 0 ? 1 : time / duration);
}

// Two families swing wider in their in-out form, so that its halves look as the whole curve does.
template <double (*curve)(double), double (*half)(double) = curve>
void addFamily(const std::string& name) {
  // Expects the table being filled on top of the stack. The order here must match that of prefixes
  // below.
  const lua_CFunction forms[] = {quick<&eased<curve, in>>, quick<&eased<curve, out>>, quick<&eased<half, in_out>>,
                                 quick<&eased<curve, out_in>>};
  const char* const prefixes[][2] = {{"in", "in-"}, {"out", "out-"}, {"inOut", "in-out-"}, {"outIn", nullptr}};
  for (int i = 0; i < 4; ++i) {
    lua_pushcfunction(L, forms[i]);
    if (prefixes[i][1]) {
      // lua_setfield pops what it stores, so the hyphenated name takes a copy and the function
      // stays for the second name.
      lua_pushvalue(L, -1);
      lua_setfield(L, -3, (prefixes[i][1] + name).c_str());
    }
    // Makes "inQuad" from "quad"; the sum needs a name that starts with a small letter.
    lua_setfield(L, -2, (std::string(prefixes[i][0]) + char(name[0] - 'a' + 'A') + name.substr(1)).c_str());
  }
}

// Eases along the curve whose name lies at the index.
double easeAt(double a, double b, double t, int mode) {
  // From 1 on the answer is exactly b, and the name isn't looked up.
  if (t >= 1) return b;
  lua_pushvalue(L, mode);
  lua_getglobal(L, "Ease");
  // Puts the table under the name, so that lua_gettable replaces the name with its curve. The
  // lookup is in the global Ease, so functions that scripts add there work too.
  lua_insert(L, -2);
  if (lua_isnil(L, -1) || lua_gettable(L, -2) == LUA_TNIL)
    script::fail('"' + std::string(luaL_tolstring(L, mode, nullptr)) + "\" is not a valid easing method");
  // Time from 0 to 1, start a, change b - a, duration 1.
  for (const double argument : {std::max(t, 0.0), a, b - a, 1.0}) lua_pushnumber(L, argument);
  lua_call(L, 4, 1);
  const double eased = lua_tonumber(L, -1);
  lua_pop(L, 2);
  return eased;
}

int easeAny(lua_State* thread) {
  const Running running(thread);
  // Makes a missing mode nil at index 4, before easeAt pushes anything into that slot.
  lua_settop(L, 4);
  script::pushValue(easeAt(take<double>(1), take<double>(2), take<double>(3), 4));
  return 1;
}

}  // namespace

double ease_(double a, double b, double t, const Any& mode) {
  const script::Balance balance;
  luaL_checkstack(L, LUA_MINSTACK, nullptr);
  mode.push();
  return easeAt(a, b, t, lua_gettop(L));
}

void openEasing() {
  lua_newtable(L);
  // lua_pushcfunction is a macro: without the extra parentheses the comma would split its
  // argument.
  lua_pushcfunction(L, (quick<&eased<linear, in>>));
  lua_setfield(L, -2, "linear");
  addFamily<quad>("quad");
  addFamily<cubic>("cubic");
  addFamily<quart>("quart");
  addFamily<quint>("quint");
  addFamily<sine>("sine");
  addFamily<expo>("expo");
  addFamily<circ>("circ");
  addFamily<back, halfBack>("back");
  addFamily<bounce>("bounce");
  addFamily<elastic, halfElastic>("elastic");
  lua_setglobal(L, "Ease");
  add({{"ease", easeAny}});
}

}  // namespace utils
