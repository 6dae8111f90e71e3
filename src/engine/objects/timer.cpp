/*
 * Runs the timer's jobs at each update, before the base Object update; the jobs themselves are
 * handled in Lua.
 */
#include "engine/objects/timer.hpp"

void Timer::update_() {
  // The list is pushed only to read its length, and the pop keeps Lua's stack level. An empty list
  // spares the call into Lua.
  timer.push();
  const bool busy = lua_rawlen(script::L, -1) > 0;
  lua_pop(script::L, 1);
  if (busy) _runJobs();
  BASE(Object, update)();
}

SCRIPT_CLASS(Timer, Object) {
  METHODS(Timer, update)
  FIELDS(Timer, timer)
  script::runEmbedded("src/engine/objects/timer.lua");
}
