/*
 * Brings the constants back to their defaults and looks up layers and colours in the tables of the
 * scripts. The lookups read the Lua globals at each call, so they see what a mod has changed, and
 * a missing name is an error.
 */
#include "engine/core/constants.hpp"

void resetConstants() {
  // A new constant has to be added here by hand, or a mod's change to it would outlast the mod.
  script::GlobalBase* const all[] = {&SCREEN_WIDTH,         &SCREEN_HEIGHT, &BORDER_WIDTH,     &BORDER_HEIGHT,
                                     &BORDER_SCALE,         &BORDER_ALPHA,  &BORDER_FADING,    &BORDER_FADE_TIME,
                                     &BORDER_TRANSITIONING, &USING_CONSOLE, &KEY_REPEAT_DELAY, &KEY_REPEAT_INTERVAL,
                                     &TILE_WIDTH,           &TILE_HEIGHT,   &FOLLOW_DELAY,     &MUSIC_VOLUME};
  for (script::GlobalBase* constant : all) constant->reset();
  script::runEmbedded("src/engine/core/constants.lua");
}

double layer(const char* table, const char* name) {
  const script::Any value = script::Any::global(table)[name];
  if (!value.isNumber()) script::fail(std::string(table) + " has no layer \"" + name + '"');
  return *value.as<double>();
}

// On the bare stack: panels and menus ask dozens of times a frame.
static Color colorIn(const char* table, const char* name) {
  using script::L;
  if (lua_getglobal(L, table) != LUA_TTABLE || lua_getfield(L, -1, name) != LUA_TTABLE)
    script::fail(std::string(table) + " has no colour \"" + name + '"');
  const Color color = script::Convert<Color>::get(-1);
  // Takes off the colour and the table around it; otherwise each call would leave two values on
  // the stack.
  lua_pop(L, 2);
  return color;
}

Color palette(const char* name) { return colorIn("PALETTE", name); }
Color namedColor(const char* name) { return colorIn("COLORS", name); }
