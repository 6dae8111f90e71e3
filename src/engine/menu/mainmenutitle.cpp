/*
 * Builds the title's entries anew whenever the screen is entered, from one of two lists, depending
 * on whether the build has a TARGET_MOD. A key either confirms, which passes the id of the
 * selected entry to choose(), or moves the selection, after which the heart is aimed again.
 * Whether the target mod has saves is asked once, on entering; the label of "play" and the place
 * it leads to both rest on that one answer, so they agree.
 */
#include "engine/menu/mainmenutitle.hpp"

#include "engine/assets/assets.hpp"
#include "engine/core/vantora.hpp"
#include "engine/input/input.hpp"
#include "engine/menu/mainmenumodlist.hpp"
#include "engine/menu/mainmenustate.hpp"
#include "engine/menu/screenparts.hpp"
#include "engine/objects/easingsoul.hpp"
#include "platform/files.hpp"
#include "platform/system.hpp"

using namespace mainmenu;

namespace {

constexpr double title_logo_middle_y = 112;
constexpr double title_note_y = 420;
constexpr double title_note_width = 600;

// Positions count from 1, as script arrays do: entry 1 stands at y 220, entry 3 two row heights
// below it.
Point titleEntryPlace(int position) { return {228, 220 + (position - 1) * row_height}; }

}  // namespace

void MainMenuTitle::init_(MainMenuState& owner) {
  BASE(MainMenuScreen, init)(owner);
  logo = Assets->getTexture("vantora/title_logo_shadow");
}

void MainMenuTitle::onEnter_(Screen, Rest) {
  has_target_saves = *TARGET_MOD && Vantora->hasAnySaves(*TARGET_MOD);
  listEntries();
  // draw_() takes the logo from the selected mod, so forgetting it brings back the engine's.
  if (!*TARGET_MOD) menu->selected_mod = nullptr;
  menu->tintHeart(*TARGET_MOD ? menu->mod_list->getSoulColor() : menuHeartColor());
  aimHeart();
}

void MainMenuTitle::listEntries() {
  if (*TARGET_MOD) {
    options = {{"play", has_target_saves ? "继续游戏" : "开始游戏"},
               {"options", "选项"},
               {"credits", "制作人员"},
               {"quit", "退出"}};
  } else {
    options = {{"play", "Play a mod"}, {"modfolder", "Open mods folder"},
               {"options", "Options"}, {"credits", "Credits"},
               {"wiki", "Open wiki"},  {"quit", "Quit"}};
  }
}

void MainMenuTitle::aimHeart() { menu->aimHeart(heartBeside(titleEntryPlace(selected_option))); }

// An unknown id leaves the selection and the heart where they were.
bool MainMenuTitle::selectOption_(std::string id) {
  for (int position = 1; position <= options.size(); ++position) {
    if (options[position][1] != id) continue;
    selected_option = position;
    aimHeart();
    return true;
  }
  return false;
}

void MainMenuTitle::onKeyPressed_(std::string key, bool is_repeat) {
  // This has to come before choose(), which may set a new note for this same key.
  note_.clear();
  if (Input->isConfirm(key)) {
    play("ui_select");
    return choose(options[selected_option][1]);
  }
  moveAround(selected_option, listStep(key), options.size(), is_repeat);
  aimHeart();
}

void MainMenuTitle::choose(const std::string& id) {
  if (id == "play") startPlaying();
  if (id == "modfolder") {
    platform::files::createFolder("mods");  // the player's own, which the engine's would stand in for
    const std::filesystem::path folder = platform::files::real("mods");
    if (!platform::system::openFolder(folder)) note_ = "The folder is " + folder.string();
  }
  if (id == "options") menu->setState(Screen::OPTIONS);
  if (id == "credits") menu->setState(Screen::CREDITS);
  if (id == "wiki") Vantora->openDocumentation();
  if (id == "quit") Vantora->quit();
}

// Without a target mod the player picks one from the list. With one, the file screen appears only
// if there is a save to pick; otherwise the mod starts in slot 1 at once.
void MainMenuTitle::startPlaying() {
  if (!*TARGET_MOD)
    menu->setState(Screen::MODSELECT);
  else if (has_target_saves)
    menu->setState(Screen::FILESELECT);
  else
    Vantora->startMod(*TARGET_MOD, 1);
}

void MainMenuTitle::draw_() {
  // Either logo is centred by its own size: one that is 200 high begins at y 112 - 100 = 12.
  Texture* own_logo = menu->selected_mod ? menu->selected_mod->logo() : nullptr;
  if (Texture* shown = own_logo ? own_logo : logo)
    Draw->draw(shown, screen_middle - shown->getWidth() / 2, title_logo_middle_y - shown->getHeight() / 2);
  for (int position = 1; position <= options.size(); ++position) print(options[position][2], titleEntryPlace(position));
  drawNote();
}

void MainMenuTitle::drawNote() {
  Graphics->setFont(*menu->small_font);
  double y = title_note_y;
  const auto lines = std::get<1>(menu->small_font->getWrap(note_, title_note_width));
  for (const std::string& line : lines) {
    printCentred(line, y, silver);
    y += menu->small_font->getHeight();
  }
}

SCRIPT_CLASS(MainMenuTitle, MainMenuScreen) {}
