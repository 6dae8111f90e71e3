// A member that is a table of values of one type, by names or numbers: FIELD(Keyed<bool>, key_down){this};
// Like a List, it is shared with scripts. V must be a type that accepts nil: a bool, an optional, an Any or a pointer.
#pragma once

#include "script/script.hpp"

namespace script {

template <class V>
class Keyed {
 public:
  explicit Keyed(Instance* owner) : table_(owner) {}
  Keyed& operator=(const Any& table) {
    table_ = table;
    return *this;
  }

  template <class K>
  Read<V> operator[](const K& key) const {
    push();
    pushValue(key);
    lua_gettable(L, -2);
    lua_replace(L, -2);
    return popValue<V>("an entry of this table");
  }
  template <class K>
  void set(const K& key, const V& value) {
    push();
    pushValue(key);
    pushValue(value);
    lua_settable(L, -3);
    lua_pop(L, 1);
  }
  template <class K>
  void erase(const K& key) {
    Any::of(*this).set(key, nullptr);
  }
  void clear() {  // in place: scripts may hold the table
    push();
    for (lua_pushnil(L); lua_next(L, -2);) {
      lua_copy(L, -2, -1);
      lua_pushnil(L);
      lua_rawset(L, -4);
    }
    lua_pop(L, 1);
  }
  template <class K = std::string>  // only keys of the type K: the number 1 isn't the text "1"
  std::vector<K> keys() const {
    std::vector<K> all;
    push();
    for (lua_pushnil(L); lua_next(L, -2); lua_pop(L, 1))
      if (std::is_same_v<K, std::string> ? lua_type(L, -2) == LUA_TSTRING : Convert<K>::is(-2))
        all.push_back(Convert<K>::get(-2));
    lua_pop(L, 1);
    return all;
  }

  void push() const {
    if (table_.absent()) table_ = Any::table();
    table_.push();
  }
  bool take(int index) { return (lua_istable(L, index) || lua_isnil(L, index)) && table_.take(index); }
  static std::string kind() { return "a table"; }

 private:
  mutable Value table_;
};

}  // namespace script
