#include "utils/utils.hpp"

namespace utils {
namespace {

int table = 0;  // Utils, and the engine's own functions in it, in the registry
int own = 0;

// The function of Utils that a script called, and the line of that call.
struct Call {
  std::string name, place;
};
Call currentCall() {
  using script::L;
  const script::Balance balance;
  luaL_checkstack(L, LUA_MINSTACK, nullptr);
  lua_Debug frame;
  Call call;
  for (int level = 0; lua_getstack(L, level, &frame); ++level) {
    lua_getinfo(L, "f", &frame);
    lua_rawgeti(L, LUA_REGISTRYINDEX, own);
    lua_insert(L, -2);
    const bool known = lua_rawget(L, -2) == LUA_TSTRING;
    if (known) call = {lua_tostring(L, -1), ""};
    luaL_where(L, level + 1);
    if (!call.name.empty() && call.place.empty()) call.place = lua_tostring(L, -1);
    lua_settop(L, balance.top);
  }
  return call;
}

}  // namespace

std::vector<Door*>& Door::all() {
  static std::vector<Door*> doors;
  return doors;
}

void pushFunction(const char* name) {
  using script::L;
  luaL_checkstack(L, LUA_MINSTACK, nullptr);
  lua_rawgeti(L, LUA_REGISTRYINDEX, table);
  lua_getfield(L, -1, name);
  lua_replace(L, -2);
}

void Door::remember() {
  pushFunction(name_);
  own_ = lua_topointer(script::L, -1);
  lua_pop(script::L, 1);
}

bool Door::pushReplaced() const {
  pushFunction(name_);
  if (lua_topointer(script::L, -1) != own_) return true;
  lua_pop(script::L, 1);
  return false;
}

}  // namespace utils
