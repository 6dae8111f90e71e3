/*
 * Reads and writes the numbered save files for the menus and formats levels and times for them.
 * Both read and write run their file access under script::guard, so an error becomes a logged line
 * and a flag or a false result. The slot's number and the running game's save_id and owns_slot
 * decide whether a file belongs to another game.
 */
#include "engine/game/world/ui/saveslots.hpp"

#include <cmath>

#include "engine/core/report.hpp"
#include "engine/core/vantora.hpp"
#include "engine/game/game.hpp"
#include "utils/texts.hpp"

using script::Any;

namespace save_slots {
namespace {

std::string reasonOf(const Any& error) {
  return (error.isTable() ? error["msg"] : error).as<std::string>("no reason was given");
}

// Gives a colon and two digits: 62.05 becomes ":02", and 60 starts again at ":00".
std::string sixtieths(double amount) {
  const double rest = std::fmod(std::floor(amount), 60);
  return (rest < 10 ? ":0" : ":") + utils::numberText(rest);
}

}  // namespace

Slot read(int slot) {
  Slot found;
  const auto readFile = [&] {
    const Any data = Vantora->getSaveFile(Any(slot), std::optional<std::string>());
    // No data means an empty slot only if there is no file either. Otherwise the data goes on to
    // the check.
    if (data.absent() && !Vantora->hasSaveFile(Any(slot), std::optional<std::string>())) return;
    found.file = SaveRecord::checked(data);
  };
  found.unreadable = !script::guard(readFile, [&](const Any& error) {
    warn("Save slot " + std::to_string(slot) + " can't be read: " + reasonOf(error));
  });
  return found;
}

bool holdsAnotherGame(int slot) {
  // The number alone isn't enough: the running game must also own the slot.
  if (slot == game().save_id && game().owns_slot) return false;
  return Vantora->hasSaveFile(Any(slot), std::optional<std::string>());
}

bool write(int slot, const Any& marker) {
  const SaveRecord record = game().save(marker);
  const auto report = [&](const Any& error) {
    reportError("Could not save into slot " + std::to_string(slot) + ": " + reasonOf(error));
  };
  return script::guard([&] { Vantora->saveGame(Any(slot), record); }, report);
}

std::string levelText(double level) { return "LV " + utils::numberText(level); }

std::string longTime(double seconds) {
  return utils::numberText(std::floor(seconds / 3600)) + sixtieths(seconds / 60) + sixtieths(seconds);
}

std::string shortTime(double seconds) { return utils::numberText(std::floor(seconds / 60)) + sixtieths(seconds); }

}  // namespace save_slots
