/*
 * Turns input into cursor movement for menus. The step functions reduce two opposite keys to -1, 0
 * or 1, which moveWithin and moveAround apply to a cursor counted from 1, answering whether it
 * changed. ListWindow then works out which rows to show around that cursor.
 */
#include "engine/game/common/menukeys.hpp"

#include <algorithm>
#include <array>

#include "engine/assets/media.hpp"
#include "engine/core/state.hpp"
#include "engine/input/input.hpp"

namespace menus {

bool pressed(const char* action, Repeat repeat) { return !OVERLAY_OPEN && Input->take(action, repeat == Repeat::yes); }
bool held(const char* action) { return !OVERLAY_OPEN && Input->holds(action); }
bool means(const std::string& key, const char* action) { return !OVERLAY_OPEN && Input->is(action, key); }

// Both directions at once cancel out to 0.
int horizontalStep(Repeat repeat) { return pressed("right", repeat) - pressed("left", repeat); }
int verticalStep(Repeat repeat) { return pressed("down", repeat) - pressed("up", repeat); }
int horizontalStep(const std::string& key) { return means(key, "right") - means(key, "left"); }
int verticalStep(const std::string& key) { return means(key, "down") - means(key, "up"); }
bool moves(const std::string& key) {
  return std::ranges::any_of(std::array{"up", "down", "left", "right"},
                             [&](const char* way) { return Input->is(way, key); });
}

static bool moveTo(int& cursor, int64_t position) { return std::exchange(cursor, int(position)) != position; }

bool moveWithin(int& cursor, int step, int64_t count) {
  // An empty list leaves the cursor at 1.
  return moveTo(cursor, std::clamp<int64_t>(int64_t(cursor) + step, 1, std::max<int64_t>(count, 1)));
}

bool moveAround(int& cursor, int step, int64_t count) {
  if (count < 1) return moveTo(cursor, 1);
  // From 1 of 5 a step back gives offset -1, which becomes 4 and so position 5; from 5 a step on
  // gives 0 and so position 1.
  const int64_t offset = (int64_t(cursor) + step - 1) % count;
  return moveTo(cursor, (offset < 0 ? offset + count : offset) + 1);
}

void toggleOn(int& cursor, const char* one_action, const char* other_action) {
  // Pressing both actions at once still switches just once.
  if (pressed(one_action) || pressed(other_action)) cursor = cursor == 1 ? 2 : 1;
}

int64_t ListWindow::last() const { return std::min(count, first + rows - 1); }

int ListWindow::firstToShow(int cursor) const {
  // The window moves no further than the cursor requires: with 20 entries, 8 rows and first at 1,
  // cursor 10 gives 3.
  const int64_t lowest = std::max<int64_t>(1, cursor - rows + 1);
  const int64_t highest = std::min<int64_t>(std::max<int64_t>(1, count - rows + 1), cursor);
  return int(std::max(lowest, std::min(first, highest)));
}

void restart(Sound* sound) {
  if (!sound) return;
  // Stopping first makes a sound that is still playing start over.
  sound->stop();
  sound->play();
}

}  // namespace menus
