/*
 * Shows the leader's figures and up to three entries, and opens one box at a time as a child. Key
 * events count only in MAIN; onButtonSelect checks that an entry is offered, and openBox changes
 * the state so that the box takes over until closeBox restores MAIN. The selection is kept in the
 * world, so the next menu begins where this one ended. realign moves the info frame, and drawInfo
 * shifts its text by the same distance.
 */
#include "engine/game/world/ui/light/lightmenu.hpp"

#include "engine/assets/assets.hpp"
#include "engine/game/common/data/inventory.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/common/menudrawing.hpp"
#include "engine/game/game.hpp"
#include "engine/game/world/player.hpp"
#include "engine/game/world/ui/light/lightcellmenu.hpp"
#include "engine/game/world/ui/light/lightitemmenu.hpp"
#include "engine/game/world/ui/light/lightstatmenu.hpp"
#include "engine/game/world/world.hpp"
#include "engine/input/input.hpp"
#include "engine/objects/stage.hpp"
#include "utils/texts.hpp"

using namespace menus;

namespace light_menu {

enum Entry { item_entry = 1, stat_entry, cell_entry };
// In the order of Entry, which counts from 1, so an entry's text is at its number less one.
constexpr const char* entries[] = {"ITEM", "STAT", "CELL"};

constexpr Rect info{56, 76, 94, 62};
constexpr double info_drop = 270;
constexpr double low_on_screen = 260;
constexpr Point name{46, 60};
constexpr double info_width = 118;
constexpr Spacing info_rows{100, 18};
constexpr size_t currency_bytes = 4;

constexpr Rect choices{56, 192, 94, 100};
constexpr double entry_x = 84;
constexpr Spacing entry_rows{188, 36};
constexpr Point heart{-28, 8};  // from its entry

}  // namespace light_menu

void LightMenu::init_() {
  beginPanel({});
  setParallax(0, 0);
  heart_sprite = Assets->getTexture("player/heart_menu");
  font_small = Assets->getFont("small");
  current_selecting = game().world->current_selecting.value_or(1);
  // A step of 0 only brings the remembered entry into range: CELL, 3, is no longer valid once the
  // phone's flag is gone.
  moveWithin(current_selecting, 0, getMaxSelecting());
  info_box = addFrame(light_menu::info);
  choice_box = addFrame(light_menu::choices);
  // Needs info_box, and puts it in the right place before the first draw.
  realign();
}

int LightMenu::getMaxSelecting_() {
  return game().getFlag("has_cell_phone") ? light_menu::cell_entry : light_menu::stat_entry;
}

void LightMenu::onAddToStage_(Stage* to) {
  BASE(Object, onAddToStage)(to);
  restart(ui_move);
}

void LightMenu::close_() {
  game().world->current_selecting = current_selecting;
  // Clears the world's menu only if it is still this one, so that a newer menu is not lost.
  if (game().world->menu == this) game().world->menu = nullptr;
  remove();
}

// --- the entries and their boxes

void LightMenu::closeBox_() {
  state = State::MAIN;
  if (box) box->remove();
  box = nullptr;
}

void LightMenu::onKeyPressed_(std::string key) {
  if (state != State::MAIN) return;
  if (means(key, "menu") || means(key, "cancel")) return game().world->closeMenu();
  if (moveWithin(current_selecting, verticalStep(key), getMaxSelecting())) restart(ui_move);
  if (means(key, "confirm")) onButtonSelect(current_selecting);
}

// An entry can be listed but not offered: CELL appears with the phone, yet opens only when there
// are calls. drawEntries greys out such entries.
bool LightMenu::isOffered(int entry) {
  if (entry == light_menu::item_entry) return game().inventory->getItemCount(storage, false) > 0;
  if (entry == light_menu::cell_entry) return !game().world->calls.empty();
  return true;
}

template <class Box>
void LightMenu::openBox(State box_state) {
  state = box_state;
  // The boxes read actions in their update, so without this the press that opened the box would
  // also count as a confirm inside it.
  Input->clear("confirm");
  box = script::make<Box>();
  box->layer = 1;
  addChild(*box);
  restart(ui_select);
}

// A number outside the entries passes isOffered but opens nothing.
void LightMenu::onButtonSelect_(int button) {
  if (!isOffered(button)) return;
  if (button == light_menu::item_entry) openBox<LightItemMenu>(State::ITEMMENU);
  if (button == light_menu::stat_entry) openBox<LightStatMenu>(State::STATMENU);
  if (button == light_menu::cell_entry) openBox<LightCellMenu>(State::CELLMENU);
}

// --- ticks and drawing

void LightMenu::update_() {
  BASE(Object, update)();
  realign();
}

void LightMenu::realign_() {
  using namespace light_menu;
  Player* player = game().world->player;
  // Without a player the box stays up. Otherwise a player below 260 sends it from y 76 to 346.
  top = player && std::get<1>(player->getScreenPos()) > low_on_screen;
  info_box->y = info.y + (top ? info_drop : 0);
}

void LightMenu::draw_() {
  BASE(Object, draw)();
  drawInfo();
  drawEntries();
}

void LightMenu::drawInfo() {
  using namespace light_menu;
  using utils::numberText;
  PartyMember& member = leader();
  const double drop = top ? info_drop : 0;
  useFont();
  usePalette("world_text");
  printSqueezed(member.getName(), name.x, name.y + drop, info_width);

  std::string currency = game().getConfig("lightCurrencyShort").as<std::string>("");
  // Pads a short currency name with spaces to four bytes, so "G" puts the amount after three
  // spaces. The max keeps a longer name from being cut.
  currency.resize(std::max(currency.size(), currency_bytes), ' ');
  Graphics->setFont(*font_small);
  int row = 0;
  for (const std::string& line : {"LV  " + numberText(member.getLightLV()),
                                  "HP  " + numberText(member.getHealth()) + "/" + numberText(member.getStat("health")),
                                  currency + numberText(game().lw_money)})
    printSqueezed(line, name.x, info_rows.at(++row) + drop, info_width);
}

void LightMenu::drawEntries() {
  using namespace light_menu;
  useFont();
  // getMaxSelecting can be overridden, and `entries` has just three texts, so the count is capped
  // before it is used as an index.
  const int count = std::min<int>(getMaxSelecting(), cell_entry);
  for (int entry = 1; entry <= count; ++entry) {
    usePalette(isOffered(entry) ? "world_text" : "world_gray");
    print(entries[entry - 1], entry_x, entry_rows.at(entry));
  }
  if (state == State::MAIN) drawHeart(entry_x + heart.x, entry_rows.at(current_selecting) + heart.y, 2);
}

SCRIPT_CLASS(LightMenu, Object) {}
