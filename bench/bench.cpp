/*
 * Keeps one Lua state for the whole process and derives tick shares: 60 iterations in one second
 * give 60 / 30 = 2, inverted to 0.5.
 */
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

void countTicks(benchmark::State& state) {
  state.counters["ticks"] =
      benchmark::Counter(double(state.iterations()) / 30, benchmark::Counter::kIsRate | benchmark::Counter::kInvert);
}
