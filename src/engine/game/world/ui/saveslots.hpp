// Save slots as the save menus meet them: a file may be damaged, and a write may fail. Neither ends the game; the log
// tells the reason.
#pragma once

#include "engine/game/saverecord.hpp"

namespace save_slots {

struct Slot {
  std::optional<SaveRecord> file;  // none where it is empty or unreadable
  bool unreadable = false;
};
Slot read(int slot);
bool holdsAnotherGame(int slot);  // than the running one: it is overwritten only when the player says so
bool write(int slot, const script::Any& marker);  // the running game. False: nothing has changed

std::string levelText(double level);
std::string longTime(double seconds);   // 1:02:03
std::string shortTime(double seconds);  // 62:03

}  // namespace save_slots
