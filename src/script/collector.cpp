// The garbage collector's work, which happens between ticks only.
#include <algorithm>
#include <chrono>
#include <utility>

#include "platform/memory.hpp"
#include "script/core.hpp"

namespace script {

static bool whole_collection_asked = false;
void collectSoon() { whole_collection_asked = true; }

static int64_t heapKilobytes() { return lua_gc(L, LUA_GCCOUNT); }
static int64_t textureKilobytes() { return platform::memory::textureBytes() >> 10; }

// As much work as the tick made: 3 microseconds a KB keep the heap within a few MB of what lives, at any load. What a
// long tick made, such as one that loads a mod, is spread over the next ones. Textures count too: a canvas is a few
// bytes of the heap, and a megabyte beside it.
void collect() {
  static int64_t heap = heapKilobytes(), textures = textureKilobytes(), most_textures = 0, owed = 0;
  owed += 3 * (heapKilobytes() - heap) + 2 * std::max<int64_t>(textureKilobytes() - textures, 0);
  owed = std::max<int64_t>(owed, 0);
  most_textures = std::max(most_textures, textureKilobytes());

  const bool whole = std::exchange(whole_collection_asked, false);
  if (whole) {
    collectAll();
    owed = 0;
  }
  const int64_t share = std::min<int64_t>(owed, 4000);
  owed -= share;
  const auto end = std::chrono::steady_clock::now() + std::chrono::microseconds(share);
  while (std::chrono::steady_clock::now() < end) lua_gc(L, LUA_GCSTEP, 0);

  heap = heapKilobytes();
  textures = textureKilobytes();
  constexpr int64_t worth_giving_back = 32 << 10;
  if (whole || most_textures - textures > worth_giving_back) {
    platform::memory::giveBack();
    most_textures = textures;
  }
}

// Twice: the first round ends the native halves, and what those held is free in the second.
void collectAll() {
  lua_gc(L, LUA_GCCOLLECT);
  lua_gc(L, LUA_GCCOLLECT);
  lua_gc(L, LUA_GCSTOP);
}

}  // namespace script
