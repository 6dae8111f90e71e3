/*
 * Tells how many mods failed to load and names them in one block for each kind of manifest, until
 * confirm or cancel leads on. The failures are read from Mods on entering, for the console, and
 * again at every draw, so the screen holds no copy that could grow old. Only the screen to go to
 * next is remembered.
 */
#include "engine/menu/mainmenumoderror.hpp"

#include "engine/core/report.hpp"
#include "engine/input/input.hpp"
#include "engine/menu/mainmenustate.hpp"
#include "engine/menu/screenparts.hpp"
#include "engine/mods/mods.hpp"

using namespace mainmenu;

namespace {

constexpr double failure_count_y = 16;
constexpr double failure_blocks_y = 64;
constexpr size_t failure_lines_alone = 9;  // the room for names: in one block, and in each of two
constexpr size_t failure_lines_shared = 2;
constexpr Color failure_count_color{1, 1, 0};
constexpr Color failure_file_color{0.77, 0.77, 0.77};
constexpr Color failure_name_color{1, 0.5, 0.5};

// Adds up the widths first, so that pieces in different colours are centred as one line. Rounding
// down starts it on a whole number.
void printCentredParts(std::initializer_list<std::pair<std::string, Color>> parts, double y) {
  double width = 0;
  for (const auto& [text, color] : parts) width += widthOf(text);
  double x = std::floor(screen_middle - width / 2);
  for (const auto& [text, color] : parts) {
    print(text, {x, y}, color);
    x += widthOf(text);
  }
}

std::vector<std::string> modsWithInvalid(const std::string& file) {
  std::vector<std::string> paths;
  for (const MainMenuModError::Failure& failure : MainMenuModError::failures())
    if (failure.file() == file) paths.push_back(failure.path());
  return paths;
}

// Answers where the next block begins.
double drawFailures(const std::string& verb, const std::string& file, std::vector<std::string> lines, size_t room,
                    double y) {
  // A block without names takes no room, so the next one starts where this would have.
  if (lines.empty()) return y;
  if (lines.size() > room) {
    // The last line in the room gives way to the count and has to be counted in it: 12 names with
    // room for 9 show 8 names and "...and 4 more".
    lines[room - 1] = "...and " + std::to_string(lines.size() - room + 1) + " more";
    lines.resize(room);
  }
  printCentredParts(
      {{"The following mods " + verb + " invalid ", white}, {file, failure_file_color}, {" files:", white}}, y);
  y += 2 * row_height;
  for (const std::string& line : lines) {
    printCentred(line, y, failure_name_color);
    y += row_height;
  }
  return y + row_height;
}

}  // namespace

script::Array<MainMenuModError::Failure> MainMenuModError::failures() {
  // The empty list is the answer when Mods has no "failed_mods".
  return Any(Mods).get("failed_mods", Array<Failure>());
}

void MainMenuModError::onEnter_(Screen from, Rest) {
  // NONE means that no other screen came before, so the title follows. From any other screen the
  // way leads to the list of mods.
  next_screen = from == Screen::NONE ? Screen::TITLE : Screen::MODSELECT;
  menu->aimHeart(heartBesideCentred(*menu->menu_font, "Got it", back_y));
  for (const Failure& failure : failures()) reportError("mods/" + failure.path() + ": " + failure.error());
}

void MainMenuModError::close() { menu->setState(next_screen); }

void MainMenuModError::onKeyPressed_(std::string key, bool) {
  if (!Input->isConfirm(key) && !Input->isCancel(key)) return;
  // Both keys close the screen; only the sound differs.
  play(Input->isCancel(key) ? "ui_move" : "ui_select");
  close();
}

void MainMenuModError::draw_() {
  const int64_t count = failures().size();
  printCentredParts({{std::to_string(count), failure_count_color},
                     {count == 1 ? " mod failed to load!" : " mods failed to load!", white}},
                    failure_count_y);

  const std::vector<std::string> by_mod = modsWithInvalid("mod.json");
  const std::vector<std::string> by_library = modsWithInvalid("lib.json");
  // Each block has to know whether the other has names before it is drawn: alone it gets 9 lines,
  // together they get 2 each.
  double y = drawFailures("have", "mod.json", by_mod, by_library.empty() ? failure_lines_alone : failure_lines_shared,
                          failure_blocks_y);
  if (!by_library.empty()) {
    // Alone, this block gets 7 lines instead of 9, as the line about the console still comes below
    // it.
    y = drawFailures("use", "lib.json", by_library, by_mod.empty() ? failure_lines_alone - 2 : failure_lines_shared, y);
    printCentred("See console for errors.", y);
  }
  printCentred("Got it", back_y);
}

SCRIPT_CLASS(MainMenuModError, MainMenuScreen) {}
