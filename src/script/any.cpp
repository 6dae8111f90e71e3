// Any value of the scripts, as C++ holds it.
#include "script/values.hpp"

namespace script {

Any runningRoutine() {
  lua_pushthread(L);
  return Any::pop();
}

Any& Any::operator=(const Any& other) {
  if (this == &other) return *this;
  // A reference has one owner, so a copy gets its own by way of the stack; sharing the number
  // would release it twice. Light userdata is named apart because its type number lies below
  // LUA_TNUMBER.
  if (other.type_ > LUA_TNUMBER || other.type_ == LUA_TLIGHTUSERDATA) {
    other.push();
    return *this = pop();
  }
  release();
  type_ = other.type_;
  data_ = other.data_;
  integer_ = other.integer_;
  return *this;
}

Any Any::at(int index) {
  Any value;
  // A position beyond the arguments counts as nil.
  value.type_ = lua_isnone(L, index) ? LUA_TNIL : lua_type(L, index);
  switch (value.type_) {
    case LUA_TNIL:
      break;
    case LUA_TBOOLEAN:
      value.data_.truth = lua_toboolean(L, index);
      break;
    case LUA_TNUMBER:
      value.integer_ = lua_isinteger(L, index);
      if (value.integer_)
        value.data_.whole = lua_tointeger(L, index);
      else
        value.data_.number = lua_tonumber(L, index);
      break;
    default:
      // luaL_ref() pops what it stores, so a copy is pushed and the stack stays as it was.
      lua_pushvalue(L, index);
      value.data_.reference = luaL_ref(L, LUA_REGISTRYINDEX);
  }
  return value;
}

void Any::release() {
  // The same test as in operator=: whatever at() put in the registry, and nothing else.
  if (type_ > LUA_TNUMBER || type_ == LUA_TLIGHTUSERDATA) luaL_unref(L, LUA_REGISTRYINDEX, data_.reference);
  type_ = LUA_TNIL;
}

void Any::push() const {
  switch (type_) {
    case LUA_TNIL:
      return lua_pushnil(L);
    case LUA_TBOOLEAN:
      return lua_pushboolean(L, data_.truth);
    case LUA_TNUMBER:
      return integer_ ? lua_pushinteger(L, data_.whole) : lua_pushnumber(L, data_.number);
    default:
      lua_rawgeti(L, LUA_REGISTRYINDEX, data_.reference);
  }
}

// Raw comparison: no __eq of a script runs, and 1 equals 1.0.
bool Any::operator==(const Any& other) const {
  Balance balance;
  push();
  other.push();
  return lua_rawequal(L, -1, -2);
}

std::string Any::kind() const {
  Balance balance;
  push();
  return kindAt(-1);
}

lua_Integer Any::size() const {
  if (type_ != LUA_TTABLE && type_ != LUA_TSTRING) fail("a list is needed here, not " + kind());
  Balance balance;
  push();
  // Raw length: __len isn't asked, and a text counts in bytes.
  return lua_Integer(lua_rawlen(L, -1));
}

}  // namespace script
