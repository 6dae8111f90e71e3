// How menus read the player's actions and move their cursors. A cursor is a position from 1, a step is -1, 0 or 1.
// While a developer's window holds the keys (OVERLAY_OPEN), nothing counts as pressed or held.
#pragma once

#include <cstdint>
#include <string>

class Sound;

namespace menus {

enum class Repeat { no, yes };  // whether a held key counts again and again

bool pressed(const char* action, Repeat repeat = Repeat::no);  // then it is gone: ask only in order to act on it
bool held(const char* action);
bool means(const std::string& key, const char* action);  // for the key of an event

// Opposite keys cancel each other.
int horizontalStep(Repeat repeat = Repeat::no);
int verticalStep(Repeat repeat = Repeat::no);
int horizontalStep(const std::string& key);
int verticalStep(const std::string& key);
// Whether it means up, down, left or right, in a developer's window too. Of a key that is held on, only that may happen
// again: confirm, cancel and all others would act once more in what they have just opened.
bool moves(const std::string& key);

// Both leave the cursor on one of `count` entries, on 1 where there are none, and answer whether it moved.
bool moveWithin(int& cursor, int step, int64_t count);
bool moveAround(int& cursor, int step, int64_t count);
void toggleOn(int& cursor, const char* one_action, const char* other_action);  // between 1 and 2

// The part of a list that has room on a page.
struct ListWindow {
  int64_t first;
  int64_t rows;
  int64_t count;

  int64_t last() const;
  bool scrolls() const { return count > rows; }
  int firstToShow(int cursor) const;  // moved no further than needed
};

void restart(Sound* sound);  // so that quick presses don't sound on top of each other

}  // namespace menus
