// Settings, save slots and data files: JSON in the user's save folder.
#include <fmt/format.h>

#include <algorithm>

#include "engine/core/jsonfiles.hpp"
#include "engine/core/report.hpp"
#include "engine/core/vantora.hpp"
#include "platform/files.hpp"

namespace files = platform::files;
using script::Any;

namespace {

constexpr const char* settings_file = "settings.json";

// Bounds for one numeric setting, both ends included. With or_zero, 0 is allowed although it lies
// below the least value.
struct SettingRange {
  const char* key;
  double least, most;
  bool or_zero = false;
};
// For fps, 0 passes and stands for no limit, 0.5 is refused and 10000 is the highest.
constexpr SettingRange setting_ranges[] = {
    {"fps", 1, 10'000, true}, {"windowScale", 0.25, 16}, {"leftStickDeadzone", 0, 1}, {"rightStickDeadzone", 0, 1}};

// Players edit the file by hand. Gives what the setting must be, if it isn't that.
std::optional<std::string> demandOn(const Any& key, const Any& value, const Any& usual) {
  // Keys without a default and switches pass unchecked. For the others the type of the default
  // decides: "fps": "60" is refused because the default is a number.
  const bool is_switch = usual == Any(true) || usual == Any(false);
  if (usual.absent() || is_switch) return {};
  if (value.type() != usual.type()) return usual.isTable() ? "a list" : usual.kind();
  for (const SettingRange& range : setting_ranges) {
    // A value that is no number counts as 0 here, which does no harm: the result matters only for
    // the keys in the table, whose type was checked above.
    const double number = value.as<double>(0);
    const bool fits = (number >= range.least && number <= range.most) || (number == 0 && range.or_zero);
    if (key == range.key && !fits) return fmt::format("from {} to {}", range.least, range.most);
  }
  return {};
}

// Gives the folder of the named mod, or of the running one if none is named. Without either it
// raises a script error, so data can't land in a folder that belongs to nobody.
std::string folderOf(const std::optional<std::string>& folder) {
  if (folder) return "saves/" + files::safeName(*folder);
  const Any mod = Any::global("Mod");
  if (!mod) script::fail("no mod runs, so the folder must be named");
  return "saves/" + files::safeName(mod["info"].get<std::string>("id", ""));
}

// For a plain id and name, slot 3 of the mod "abc" becomes "saves/abc/file_3.json". Both parts go
// through the platform's name filters first, as they come from scripts.
std::string fileOf(const std::string& name, const std::optional<std::string>& folder) {
  return folderOf(folder) + "/" + files::safePath(name) + ".json";
}

// A missing slot means the one that the game was last saved to or loaded from.
Any currentSlot(const Any& slot) { return slot.absent() ? Any::global("Game")["save_id"] : slot; }

// Slot 2 gives "file_2". Anything that can't be read as a whole number raises an error, so it
// never becomes part of a file name.
std::string slotName(const Any& slot) {
  const Any chosen = currentSlot(slot);
  const std::optional<int64_t> number = chosen.as<int64_t>();
  if (!number) script::fail("a save slot must be a number, not " + chosen.kind());
  return "file_" + std::to_string(*number);
}

}  // namespace

// Starts from the defaults and lays the saved values over them one by one, so a setting that the
// file lacks, or holds in a wrong form, keeps its default. Saved keys that have no default are
// taken over too.
Any Vantora::loadConfig_() {
  const Any config = parseJsonText(R"({
    "windowScale": 1, "fullscreen": false, "borders": "off", "fps": 30, "vSync": false, "frameSkip": false,
    "skipIntro": false, "showFPS": false, "simplifyVFX": false, "masterVolume": 0.6,
    "autoRun": false, "leftStickDeadzone": 0.2, "rightStickDeadzone": 0.2,
    "defaultName": "", "skipNameEntry": false, "favorites": [],
    "systemCursor": false, "alwaysShowCursor": false,
    "debug": false, "objectSelectionSlowdown": true, "verboseLoader": false
  })");
  const Any saved = readOrSetAside(settings_file, "the settings start afresh");
  if (!saved.isTable()) return config;
  saved.each([&](const Any& key, const Any& value) {
    if (!key.isText()) return;  // the file holds a list
    if (const auto demand = demandOn(key, value, config[key]))
      warn(fmt::format("{}: \"{}\" must be {}; it starts afresh.", settings_file, key.as<std::string>(""), *demand));
    else
      config.set(key, value);
  });
  return config;
}

// A failed write becomes a warning: the Config table in memory still holds the values, and the
// game goes on with them.
void Vantora::saveConfig_() {
  tryOrWarn("the settings last until the program ends", [&] { writeJsonFile(settings_file, field("Config")); });
}

void Vantora::saveGame_(Any slot, Any data) {
  const Any game = Any::global("Game");
  slot = currentSlot(slot);
  if (data.absent() && !game["world"])  // as in a mod's `unload`: the file would lose the bag and the room
    return warnOnce(
        "No game is running, so none is saved. To save when the player leaves, hook Game:leave(), and save "
        "before you call the old method");
  // Without data from the caller, the game itself gathers what is to be saved.
  if (data.absent()) data = game["save"].call<Any>(game);
  writeJsonFile(fileOf(slotName(slot), {}), data);  // first: where it fails, the game keeps its slot and quick save
  game.set("save_id", slot);
  game.set("owns_slot", true);
  game.set("quick_save", nullptr);
}

// The game's load is called even if the slot has no file; it then gets no data. Only a slot that
// had data is marked as the game's own, and only after load has returned.
void Vantora::loadGame_(Any slot, Any fade) {
  const Any game = Any::global("Game");
  slot = currentSlot(slot);
  const Any data = readJsonFile(fileOf(slotName(slot), {}));
  game["load"].call(game, data, slot, fade);
  if (data) game.set("owns_slot", true);
}

Any Vantora::getSaveFile_(Any slot, std::optional<std::string> folder) {
  return readJsonFile(fileOf(slotName(slot), folder));
}

bool Vantora::hasSaveFile_(Any slot, std::optional<std::string> folder) {
  return files::exists(fileOf(slotName(slot), folder));
}

// Counts every finished file in the mod's folder, those of saveData as well as the slots. A file
// with the ending for unfinished writes isn't counted.
bool Vantora::hasAnySaves_(std::optional<std::string> folder) {
  const auto isWhole = [](const std::string& name) { return !name.ends_with(files::unfinished); };
  return std::ranges::any_of(files::list(folderOf(folder)), isWhole);
}

// Missing data is written as an empty table, so the file exists afterwards and loadData finds a
// table in it.
void Vantora::saveData_(std::string file, Any data, std::optional<std::string> folder) {
  writeJsonFile(fileOf(file, folder), data.absent() ? Any::table() : data);
}

Any Vantora::loadData_(std::string file, std::optional<std::string> folder) {
  return readJsonFile(fileOf(file, folder));
}

void Vantora::eraseData_(std::string file, std::optional<std::string> folder) { files::remove(fileOf(file, folder)); }
