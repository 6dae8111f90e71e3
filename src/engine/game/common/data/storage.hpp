// One of an inventory's storages, or nil: if (storage) ... Its items lie at the positions 1 to max. A sorted one is a
// list that closes its gaps and makes room; the others have slots.
#pragma once

#include "script/script.hpp"

struct Storage : script::Table {
  Storage() = default;
  explicit Storage(script::Any table) : Table(std::move(table)) {}

  KEY(std::optional<std::string>, id)
  KEY(std::string, name, "")  // as the player is told it
  KEY(bool, sorted)
  KEY(std::optional<std::string>, fallback)  // the id of the storage that takes what doesn't fit
  KEY(bool, allows_gaps)                     // whether this list may have some for now: its metatable says so

  lua_Integer max() const;  // a storage without a limit (math.huge) has a billion positions
  Storage& max(lua_Integer size) {
    set("max", size);
    return *this;
  }

  std::vector<lua_Integer> filled() const;  // the positions that hold something, in their order
  lua_Integer count() const { return lua_Integer(filled().size()); }
  script::Any peek(lua_Integer position) const;  // what lies there; this closes no gap
  // Where an index points to: in a list without gaps never past the first free position. Nothing outside the storage.
  std::optional<lua_Integer> position(const script::Any& index) const;
  void put(lua_Integer position, const script::Any& item) const;  // in the place of what is there
  // Moves others up to the next free position: a full list then holds one too many.
  void insert(lua_Integer position, const script::Any& item) const;
  void closeGaps() const;
};
template <>
struct script::Convert<Storage> {
  static bool is(int index) { return lua_istable(L, index) || !lua_toboolean(L, index); }
  static Storage get(int index) { return Storage(Any::at(index)); }
  static std::string kind() { return "a storage or nil"; }
};
