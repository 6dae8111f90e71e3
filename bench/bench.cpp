#include "bench.hpp"

#include <cstdio>
#include <cstdlib>

void runScript(const char* code) {
  static lua_State* state = nullptr;
  if (!state) {
    state = luaL_newstate();
    luaL_openlibs(state);
    script::open(state);
  }
  if (!luaL_dostring(script::L, code)) return;
  std::printf("%s\n", lua_tostring(script::L, -1));
  std::exit(1);
}
