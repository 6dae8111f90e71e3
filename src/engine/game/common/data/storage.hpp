// The table of a storage, read by its rules. A sorted one closes its gaps and makes room.
#pragma once

#include "script/script.hpp"

class Storage : public script::Any {
 public:
  explicit Storage(script::Any table) : Any(std::move(table)) {}

  lua_Integer max() const { return get<lua_Integer>("max", 0); }
  bool sorted() const { return bool((*this)["sorted"]); }
  lua_Integer count() const;

  // Where an index points to: in a sorted storage never past the first free position. Nothing outside the storage.
  std::optional<lua_Integer> position(const script::Any& index) const;
  void put(lua_Integer position, const script::Any& item) const;  // in the place of what is there
  void insert(lua_Integer position,
              const script::Any& item) const;  // into a sorted one, which may then hold one too many
};
