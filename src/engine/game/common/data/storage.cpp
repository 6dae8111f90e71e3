/*
 * Keeps a storage's items in order within a plain script table. The methods rest on filled, which
 * lists the occupied positions in ascending order; put, insert and closeGaps move items one by one
 * and rely on that order to overwrite none.
 */
#include "engine/game/common/data/storage.hpp"

#include <algorithm>

using script::Any;

lua_Integer Storage::max() const {
  const auto size = (*this)["max"].to<std::optional<lua_Integer>>("the key max");
  return std::clamp<lua_Integer>(size.value_or(0), 0, 1'000'000'000);
}

std::vector<lua_Integer> Storage::filled() const {
  const lua_Integer size = max();
  std::vector<lua_Integer> positions;
  each([&](const Any& key, const Any&) {
    const lua_Integer position = key.as<lua_Integer>(0);
    const bool is_whole = key == position;  // unlike 1.5, or the text "1"
    if (is_whole && position >= 1 && position <= size) positions.push_back(position);
  });
  std::ranges::sort(positions);
  return positions;
}

Any Storage::peek(lua_Integer position) const { return isTable() ? to<script::Array<Any>>()[position] : Any(); }

std::optional<lua_Integer> Storage::position(const Any& index) const {
  const lua_Integer wanted = index.as<lua_Integer>(0);
  if (!isTable() || wanted < 1 || wanted > max()) return {};
  // With 3 items in a list without gaps, index 7 becomes 4.
  return sorted() && !allows_gaps() ? std::min(wanted, count() + 1) : wanted;
}

void Storage::put(lua_Integer position, const Any& item) const {
  if (sorted() && !allows_gaps()) position = std::min(position, count() + 1);
  const bool takes_out = item.absent() && !peek(position).absent();
  set(position, item);
  if (!sorted() || !takes_out) return;
  // Taking out 2 of 1 to 4 moves 3 to 2, then 4 to 3.
  for (const lua_Integer i : filled()) {
    if (i < position) continue;
    set(i - 1, peek(i));
    set(i, nullptr);
  }
}

void Storage::insert(lua_Integer position, const Any& item) const {
  lua_Integer free = position;
  // Finds the first free position from here on: with 1, 2, 3 and 5 filled, inserting at 2 gives 4.
  for (const lua_Integer i : filled()) free += i == free;
  for (; free > position; --free) set(free, (*this)[free - 1]);
  set(position, item);
}

void Storage::closeGaps() const {
  lua_Integer last = 0;
  // The old position is cleared before the new one is set, as both may be the same.
  for (const lua_Integer i : filled()) {
    const Any item = peek(i);
    set(i, nullptr);
    set(++last, item);
  }
}
