#include "engine/game/common/data/storage.hpp"

#include <algorithm>

using script::Any;
using script::L;

lua_Integer Storage::count() const {
  const script::Balance balance;
  lua_Integer filled = 0;
  const lua_Integer size = max();
  push();
  for (lua_Integer i = 1; i <= size; ++i) {
    if (lua_geti(L, -1, i) != LUA_TNIL) ++filled;
    lua_pop(L, 1);
  }
  return filled;
}

std::optional<lua_Integer> Storage::position(const Any& index) const {
  const lua_Integer wanted = index.as<lua_Integer>(0);
  if (!isTable() || wanted < 1 || wanted > max()) return {};
  return sorted() ? std::min(wanted, count() + 1) : wanted;
}

void Storage::put(lua_Integer position, const Any& item) const {
  if (!sorted()) return set(position, item);
  const lua_Integer last = count();
  position = std::min(position, last + 1);
  if (!item.absent()) return set(position, item);
  for (; position <= last; ++position) set(position, (*this)[position + 1]);
}

void Storage::insert(lua_Integer position, const Any& item) const {
  for (lua_Integer i = count(); i >= position; --i) set(i + 1, (*this)[i]);
  set(position, item);
}
