/*
 * Runs a two-step exchange between an upper and a lower storage. Each panel keeps its own storage
 * id, column, row and page in lists counted from 1; `list` picks the panel that the keys move, and
 * slotAt turns a cursor into a slot number. An update moves the active cursor first, then reads
 * cancel or confirm, and last refreshes the description and the heart, so both follow a change of
 * panel in the same tick. enter sets `state` and `list` together, because the two must agree.
 */
#include "engine/game/world/ui/dark/darkstoragemenu.hpp"

#include "engine/assets/assets.hpp"
#include "engine/game/common/data/inventory.hpp"
#include "engine/game/common/data/storage.hpp"
#include "engine/game/common/menudrawing.hpp"
#include "engine/game/game.hpp"
#include "engine/objects/rectangle.hpp"
#include "engine/objects/sprite.hpp"
#include "engine/text/text.hpp"

using namespace menus;

namespace storage_menu {

constexpr int upper = 1;
constexpr int lower = 2;
constexpr int column_count = 2;
constexpr int row_count = 6;
constexpr int page_size = column_count * row_count;
const char* const nothing = "---";

constexpr double band_height = 121;
constexpr Rect description_text{20, 20, 600, 96};
constexpr Spacing panel_tops{135, 168};
constexpr double panel_x = 40;
constexpr double panel_width = 560;
constexpr double panel_height = 152;
constexpr double title_x = 58;
constexpr double title_width = 72;
constexpr Spacing columns{160, 220};
constexpr double name_width = 196;
constexpr Spacing rows{18, 20};  // from the top of a panel
constexpr int page_label_row = 5;
constexpr Point heart{-10.5, 8.5};  // its middle, from a name
constexpr double arrows_y = 67;

double rowY(int panel, double row) { return panel_tops.at(panel) + rows.at(row); }
// All three counts start at 1: page 2, row 3, column 1 gives 12 + 4 + 1 = 17.
double slotAt(double page, double column, double row) {
  return (page - 1) * page_size + (row - 1) * column_count + column;
}

}  // namespace storage_menu

void DarkStorageMenu::init_(std::optional<std::string> top_storage, std::optional<std::string> bottom_storage) {
  using namespace storage_menu;
  beginScreen();
  storages = {top_storage.value_or("items"), bottom_storage.value_or("storage")};
  // An unknown id fails here, while the menu is being built, because slotCount and the drawing
  // rely on both storages being there.
  for (const std::string& id : storages)
    if (!game().inventory->getStorage(id)) script::fail("the inventory has no storage \"" + id + "\" to show");
  // heartPlace reads these cursors, so they must be filled before the heart is added below.
  for (List<int>* cursors : {&selected_x, &selected_y, &selected_page}) *cursors = {1, 1};

  font = Assets->getFont("plain");
  arrow_left = Assets->getTexture("ui/flat_arrow_left");
  arrow_right = Assets->getTexture("ui/flat_arrow_right");
  heart = addHeart("player/heart_menu", heartPlace());
  description_box = script::make<Rectangle>(0, 0, width, band_height);
  description_box->setColor(0, 0, 0);
  addChild(*description_box);
  description = script::make<Text>(nothing, description_text.x, description_text.y, description_text.width,
                                   description_text.height);
  description_box->addChild(*description);
}

script::Any DarkStorageMenu::getStorage_(Panel panel) {
  return game().inventory->getStorage(storages[panel.value_or(list)]);
}

double DarkStorageMenu::slotCount(int panel) { return double(Storage(getStorage(panel)).max()); }

double DarkStorageMenu::getSelectedIndex_(Panel given) {
  const int panel = given.value_or(list);
  return storage_menu::slotAt(selected_page[panel], selected_x[panel], selected_y[panel]);
}

// Rounds up: 30 slots over 12 give 2.5, so 3 pages. A storage without slots still has one page,
// which keeps page 1 valid for the cursor.
int DarkStorageMenu::getMaxPages_(Panel panel) {
  return Any(std::max(std::ceil(slotCount(panel.value_or(list)) / storage_menu::page_size), 1.0)).to<int>();
}

// Callers must be ready for null, as the cursor can stand on an empty slot.
Item* DarkStorageMenu::getSelectedItem_(Panel panel) {
  return game().inventory->getItem(getStorage(panel), getSelectedIndex(panel));
}

void DarkStorageMenu::updateDescription_() {
  Item* item = getSelectedItem();
  // An empty slot shows the dashes, while an item without a description shows an empty text.
  const std::string text = item ? item->getDescription().value_or("") : storage_menu::nothing;
  if (text != description->text) description->setText(text);
}

// --- keys

void DarkStorageMenu::update_() {
  moveCursor();
  if (pressed("cancel")) {
    // In SWAP, cancel goes back one step and keeps both cursors; in SELECT it leaves and skips the
    // rest of the tick.
    if (state == State::SELECT) return returnToWorld();
    enter(State::SELECT);
  } else if (pressed("confirm")) {
    confirm();
  }
  updateDescription();
  glide(*heart, heartPlace());
  BASE(Object, update)();
}

void DarkStorageMenu::moveCursor() {
  using namespace storage_menu;
  int column = selected_x[list];
  int row = selected_y[list];
  int page = selected_page[list];
  const int step = horizontalStep(Repeat::yes);
  // Tested on the column before it moves: a step right from column 2 or left from column 1 turns
  // the page too. Without a step this can also be true, but then the page is moved by 0.
  const bool leaves_page = column == (step < 0 ? 1 : column_count);
  moveAround(page, leaves_page ? step : 0, getMaxPages());
  moveAround(column, step, column_count);
  moveAround(row, verticalStep(Repeat::yes), row_count);
  selected_x.set(list, column);
  selected_y.set(list, row);
  selected_page.set(list, page);
}

void DarkStorageMenu::enter(State next) {
  state = next;
  list = state == State::SWAP ? storage_menu::lower : storage_menu::upper;
}

void DarkStorageMenu::confirm() {
  using namespace storage_menu;
  // A page has twelve places even where the storage ends earlier: with 15 slots, page 2 stands for
  // 13 to 24, and 16 onwards is refused. Empty slots pass, since only the number is tested.
  if (getSelectedIndex() > slotCount(list)) return restart(ui_cant_select);
  if (state == State::SELECT) return enter(State::SWAP);
  // The upper cursor still names the first choice, because moveCursor changes only the active
  // panel.
  game().inventory->swapItems(getStorage(upper), getSelectedIndex(upper), getStorage(lower), getSelectedIndex(lower));
  restart(ui_select);
  enter(State::SELECT);
}

// --- drawing

Point DarkStorageMenu::heartPlace() {
  return {storage_menu::columns.at(selected_x[list]) + storage_menu::heart.x,
          storage_menu::rowY(list, selected_y[list]) + storage_menu::heart.y};
}

void DarkStorageMenu::draw_() {
  using namespace storage_menu;
  for (const int panel : {upper, lower}) {
    drawFlatFrame({panel_x, panel_tops.at(panel), panel_width, panel_height});
    drawStorage(panel);
  }
  // The panels leave a palette colour set, so the colour is set anew before the base draw.
  Draw->setColor();
  BASE(Object, draw)();
}

void DarkStorageMenu::drawStorage_(int panel) {
  using namespace storage_menu;
  useFont();
  drawTitle(panel);
  // The order of the tests counts: a place past the end stays dark even under the cursor, then the
  // whole lower panel is dimmed while it waits. The upper panel keeps its chosen slot lit during
  // SWAP.
  const auto colorOf = [&](double slot) {
    if (slot > slotCount(panel)) return "world_dark_gray";
    if (panel == lower && list != lower) return "world_gray";
    return slot == getSelectedIndex(panel) ? "world_text_selected" : "world_text";
  };
  for (int row = 1; row <= row_count; ++row) {
    for (int column = 1; column <= column_count; ++column) {
      const double slot = slotAt(selected_page[panel], column, row);
      Item* item = game().inventory->getItem(getStorage(panel), slot);
      usePalette(colorOf(slot));
      printSqueezed(item ? item->getName() : nothing, columns.at(column), rowY(panel, row), name_width);
    }
  }
  // Only the active panel gets arrows, as it is the one whose page the keys can turn.
  if (panel == list && getMaxPages(panel) > 1)
    drawPageArrows(arrow_left, arrow_right, panel_x, panel_x + panel_width, panel_tops.at(panel) + arrows_y);
}

void DarkStorageMenu::drawTitle(int panel) {
  using namespace storage_menu;
  const std::string title = storages[panel] == "items" ? "POCKET" : getStorage(panel).get<std::string>("name", "");
  usePalette(panel == list ? "world_light_gray" : "world_dark_gray");
  printSqueezed(title, title_x, rowY(panel, 1), title_width);
  const int pages = getMaxPages(panel);
  if (pages == 1) return;
  print("Page", title_x, rowY(panel, page_label_row));
  print(std::to_string(selected_page[panel]) + "/" + std::to_string(pages), title_x, rowY(panel, page_label_row + 1));
}

SCRIPT_CLASS(DarkStorageMenu, Object) {}
