// The scripts' side, opened once for all tests.
#pragma once

#include <gtest/gtest.h>

#include <cstring>

#include "script/script.hpp"

inline void openScripts() {
  if (script::L) return;
  lua_State* state = luaL_newstate();
  luaL_openlibs(state);
  script::open(state);
}

// After the last test the scripts' objects are released, as at the end of a program. One that stays is a leak.
struct ScriptsCloser : testing::Environment {
  void TearDown() override {
    if (script::L) lua_close(script::L);
  }
};
inline const testing::Environment* const scripts_closer = testing::AddGlobalTestEnvironment(new ScriptsCloser);

inline void run(const char* code) {
  using script::L;
  lua_settop(L, 0);
  if (luaL_loadbuffer(L, code, strlen(code), "=test") || lua_pcall(L, 0, 0, 0)) {
    lua_getglobal(L, "tostring"), lua_insert(L, -2), lua_call(L, 1, 1);
    FAIL() << lua_tostring(L, -1);
  }
}
