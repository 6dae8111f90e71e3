// The scripts' side, opened once for all tests.
#pragma once

#include "script/script.hpp"

inline void openScripts() {
  if (script::L) return;
  lua_State* state = luaL_newstate();
  luaL_openlibs(state);
  script::open(state);
}
