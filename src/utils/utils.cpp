/*
 * Fills the script table Utils and tells a mod's functions from the engine's own. The opening step
 * adds the native functions, runs the embedded Lua files, and last records what the table then
 * holds: names by function, and an address for each Utility. Calls from C++ compare the present
 * entry with that address, and refuse uses the names to find the calling line, so both need the
 * record first.
 */
#include "utils/utils.hpp"

using script::L;

namespace utils {

void openMaths();
void openEasing();
void openRandom();
void openGeometry();

namespace {

int table = 0;  // Utils, in the registry
int own = 0;    // the names of the engine's own functions in it, by function

// The names are stored by function, the reverse of Utils, because refuse meets functions on the
// stack and needs their names. A function held under two names keeps the one visited last.
void rememberOwn() {
  const auto functions = script::Any::global("Utils"), names = script::Any::table();
  functions.each([&](const script::Any& name, const script::Any& value) {
    if (value.isFunction()) names.set(value, name);
  });
  // The reference keeps this very table within reach even if a script gives the global Utils
  // another value.
  functions.push();
  table = luaL_ref(L, LUA_REGISTRYINDEX);
  names.push();
  own = luaL_ref(L, LUA_REGISTRYINDEX);
  for (Utility* utility : Utility::all()) utility->remember();
}

std::string ownName(lua_Debug& frame) {
  const script::Balance balance;
  lua_rawgeti(L, LUA_REGISTRYINDEX, own);
  lua_getinfo(L, "f", &frame);
  return lua_rawget(L, -2) == LUA_TSTRING ? lua_tostring(L, -1) : "";
}

// --- for the functions written in Lua: what the global ones do, but a wrong argument is an error of the caller's line

void needTable(int index) {
  if (!lua_istable(L, index)) refuse("needs a table, not " + script::kindAt(index));
}
int pairs(lua_State* thread) {
  const Running running(thread);
  needTable(1);
  lua_settop(L, 1);
  if (luaL_getmetafield(L, 1, "__pairs")) {
    lua_insert(L, 1);
    lua_call(L, 1, 3);
    return 3;
  }
  lua_pushvalue(L, lua_upvalueindex(1));
  lua_insert(L, 1);
  return 2;
}
int ipairs(lua_State* thread) {
  const Running running(thread);
  needTable(1);
  lua_settop(L, 1);
  lua_pushvalue(L, lua_upvalueindex(2));
  lua_insert(L, 1);
  lua_pushinteger(L, 0);
  return 3;
}
int size(lua_State* thread) {
  const Running running(thread);
  needTable(1);
  lua_pushinteger(L, luaL_len(L, 1));
  return 1;
}
// check(value, "the length", "number") is an error where the value won't do.
int check(lua_State* thread) {
  const Running running(thread);
  const std::string kind = lua_tostring(L, 3);
  // Lua's own conversions count: the text "12" passes as a number, and 12 as a text. Other kinds
  // must match the type name exactly.
  const bool fits = kind == "string"   ? lua_isstring(L, 1)
                    : kind == "number" ? lua_isnumber(L, 1)
                                       : luaL_typename(L, 1) == kind;
  if (!fits)
    refuse(lua_tostring(L, 2) + (" must be a " + (kind == "string" ? "text" : kind)) + ", not " + script::kindAt(1));
  return 0;
}
// quick needs a single function to point at, and refuse is overloaded.
void refuseText(std::string problem) { refuse(problem); }

void openNative() {
  const luaL_Reg functions[] = {
      {"pairs", pairs},  {"ipairs", ipairs}, {"size", size}, {"check", check}, {"refuse", quick<&refuseText>},
      {nullptr, nullptr}};
  luaL_newlibtable(L, functions);
  lua_getglobal(L, "next");
  lua_getglobal(L, "ipairs");
  lua_newtable(L);
  lua_call(L, 1, 1);  // what it walks with
  // Each function gets both values on the stack: upvalue 1 is next, upvalue 2 the iterator that
  // ipairs returned for an empty table.
  luaL_setfuncs(L, functions, 2);
  lua_setglobal(L, "__native");
}

const script::Opening opening{[] {
  add(UTILITIES(floor, ceil, round, roundToZero, roundFromZero, clamp, absClamp, absMin, absMax, sign, between));
  add(UTILITIES(roughEqual, clampWrap, approach, approachAngle, lerpPoint, wave, clampMap, angleDiff, dist));
  add(UTILITIES(facingFromAngle, isFacingAngle, getFacingVector));
  add(UTILITIES(random, randomSign, randomAxis, randomPointOnBorder));
  add(UTILITIES(hslToRgb, rgbToHsl, hsvToRgb, hexToRgb, rgbToHex, parseColorProperty, mergeColor, unpackColor));
  add(UTILITIES(isPolygonClockwise, getPolygonOffset, getPolygonBounds, getPointOnPath));
  add(UTILITIES(sub, split, titleCase, trim, getDirname, getFilesRecursive, findFiles, readFile, parseTileGid));
  add(UTILITIES(pushPerformance, popPerformance, printPerformance));
  openMaths();
  openEasing();
  openRandom();
  openGeometry();
  openNative();
  for (const std::string file : {"tables", "texts", "maps"})
    script::runEmbedded(("src/utils/" + file + ".lua").c_str());
  // The Lua files see __native while they load and not afterwards, so they must keep what they
  // need of it in locals.
  lua_pushnil(L);
  lua_setglobal(L, "__native");
  rememberOwn();
}};

}  // namespace

void add(std::initializer_list<luaL_Reg> functions) {
  lua_getglobal(L, "Utils");
  for (const luaL_Reg& entry : functions) {
    lua_pushcfunction(L, entry.func);
    lua_setfield(L, -2, entry.name);
  }
  lua_pop(L, 1);
}

// Utility objects register while globals are being built, in no fixed order across files. A static
// inside the function exists from the first call on.
std::vector<Utility*>& Utility::all() {
  static std::vector<Utility*> utilities;
  return utilities;
}

void pushFunction(const char* name) {
  luaL_checkstack(L, LUA_MINSTACK, nullptr);
  lua_rawgeti(L, LUA_REGISTRYINDEX, table);
  lua_getfield(L, -1, name);
  lua_replace(L, -2);
}

void Utility::remember() {
  pushFunction(name_);
  own_ = lua_topointer(L, -1);
  lua_pop(L, 1);
}

bool Utility::pushReplaced() const {
  pushFunction(name_);
  if (lua_topointer(L, -1) != own_) return true;
  lua_pop(L, 1);
  return false;
}

// If a script calls Utils.a, which calls Utils.b, which refuses, then levels 0 and 1 are own
// functions: function ends as "a", and the loop stops at level 2, the script. Frames before the
// first own function are passed over.
void refuse(const std::string& problem) {
  luaL_checkstack(L, LUA_MINSTACK, nullptr);
  std::string function, place;
  lua_Debug frame;
  int level = 0;
  for (; lua_getstack(L, level, &frame); ++level) {  // one may have called another: the script called the outermost
    const std::string name = ownName(frame);
    if (name.empty() && !function.empty()) break;
    if (!name.empty()) function = name;
  }
  // luaL_where gives an empty text for a C function, so the search goes outwards to the next frame
  // that has a line.
  for (; place.empty() && lua_getstack(L, level, &frame); ++level) {
    luaL_where(L, level);
    place = lua_tostring(L, -1);
    lua_pop(L, 1);
  }
  lua_pushstring(L, (place + "Utils." + function + ": " + problem).c_str());
  lua_error(L);
  std::abort();
}

void refuse(int argument, const std::string& expected) {
  // Utils:f(x) passes Utils itself as argument 1 and shifts the others by one.
  const bool has_colon = script::Any::at(1) == script::Any::global("Utils");
  refuse("argument " + std::to_string(argument) + " must be " + expected + ", not " + script::kindAt(argument) +
         (has_colon ? ": is there a colon where a dot belongs?" : ""));
}

}  // namespace utils
