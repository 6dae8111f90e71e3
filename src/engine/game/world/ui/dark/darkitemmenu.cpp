/*
 * Lets the player browse the inventory in two columns and use or toss what is chosen. MENU moves
 * along the headers, SELECT through the list, and USE waits for the party selection, whose answer
 * leads back to SELECT. The first two headers show the same storage and differ only in what
 * confirm does. After a use or an answer updateSelectedItem runs, which brings the cursor back
 * into range or returns to the headers when nothing is left.
 */
#include "engine/game/world/ui/dark/darkitemmenu.hpp"

#include "engine/game/common/data/inventory.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/common/menudrawing.hpp"
#include "engine/game/game.hpp"
#include "engine/game/world/ui/healthbar.hpp"

using namespace menus;

namespace item_page {

constexpr Rect area{92, 112, 457, 227};
constexpr const char* headers[] = {"使用", "丢弃", "关键"};
constexpr int toss_header = 2;
constexpr int key_header = 3;
constexpr Spacing header_columns{88, 120};
constexpr double header_y = -2;
constexpr Point header_heart{-25, 8};  // x: from its header

constexpr int column_count = 2;
constexpr Spacing columns{54, 210};
constexpr Spacing rows{40, 30};
constexpr Point list_heart{-26, 10};  // from its name
constexpr double name_width = 180;
constexpr double shadow = 2;

// Positions count from 1 and fill row by row: 4 is column 2 of row 2, and 5 is column 1 of row 3.
constexpr int columnOf(int position) { return (position - 1) % column_count + 1; }
constexpr int rowOf(int position) { return (position - 1) / column_count + 1; }

}  // namespace item_page

void DarkItemMenu::init_() {
  beginPage(item_page::area);
  // The items of the first list are told here; updateHeaders tells the others when the storage
  // changes.
  for (Item* item : listed()) item->onMenuOpen(parent);
}

std::string DarkItemMenu::getCurrentItemType_() {
  return item_header_selected == item_page::key_header ? "key_items" : "items";
}
script::Any DarkItemMenu::getCurrentStorage_() { return game().inventory->getStorage(getCurrentItemType()); }
// Looks the cursor's number up in the storage, while the page draws and counts listed(); the two
// must number the items alike.
Item* DarkItemMenu::getSelectedItem_() { return game().inventory->getItem(getCurrentItemType(), selected_item); }
std::vector<Item*> DarkItemMenu::listed() { return itemsOf(getCurrentStorage()); }

// The position and its column and row describe one place, so they are set together here.
void DarkItemMenu::placeCursor(int position) {
  selected_item = position;
  item_selected_x = item_page::columnOf(position);
  item_selected_y = item_page::rowOf(position);
}

void DarkItemMenu::updateSelectedItem_() {
  // Only for the menu that is open now: using an item may have led to another one.
  if (const Any host = menu(); !host || host != Any(parent)) return;
  const int count = int(listed().size());
  if (count == 0) {
    state = State::MENU;
    return hideDescription();
  }
  // A step of 0 pulls the cursor back after a loss: with 5 items and the cursor on 5, using one up
  // leaves it on 4, in column 2 of row 2.
  if (moveWithin(selected_item, 0, count)) placeCursor(selected_item);
  Item* item = getSelectedItem();
  describe(item ? item->getDescription() : std::nullopt);
}

// --- keys

void DarkItemMenu::update_() {
  if (state == State::MENU) {
    if (pressed("cancel")) return cancel();
    updateHeaders();
  } else if (state == State::SELECT) {
    if (pressed("cancel")) {
      restart(ui_cancel_small);
      state = State::MENU;
      return hideDescription();
    }
    updateList();
  }
  // Runs also while the party selection is open, when neither branch above reads keys. A cancel
  // returns before it.
  for (Item* item : listed()) item->onMenuUpdate(parent);
  BASE(Object, update)();
}

void DarkItemMenu::updateHeaders() {
  // Right wins if both are pressed; otherwise this is -1 for left and 0 for neither.
  if (const int step = pressed("right") ? 1 : -pressed("left")) {
    // Must be read before the header moves, because getCurrentStorage depends on it.
    const Any storage_before = getCurrentStorage();
    moveAround(item_header_selected, step, std::size(item_page::headers));
    restart(ui_move);
    // Going from header 1 to 2 keeps the storage, so the items are not closed and opened for
    // nothing; 2 to 3 changes it.
    if (getCurrentStorage() != storage_before) {
      for (Item* item : itemsOf(storage_before)) item->onMenuClose(parent);
      for (Item* item : listed()) item->onMenuOpen(parent);
    }
  }
  // An empty list cannot be entered.
  if (!pressed("confirm") || listed().empty()) return;
  restart(ui_select);
  placeCursor(1);
  state = State::SELECT;
  updateSelectedItem();
}

void DarkItemMenu::updateList() {
  using namespace item_page;
  // At least 1, so that the sums for row and column below hold for an empty list.
  const int count = std::max(int(listed().size()), 1);
  const std::pair before(item_selected_x, item_selected_y);
  toggleOn(item_selected_x, "left", "right");
  moveWithin(item_selected_x, 0, column_count);
  moveWithin(item_selected_y, verticalStep(), rowOf(count) + 1);
  // The wanted place may lie past the end. With 5 items, going down from 4 wants 6 and lands on 5,
  // as the last row is not full. With 4 items, going down from 3 wants 5 and goes back a row to 3,
  // keeping the column.
  const int wanted = column_count * (item_selected_y - 1) + item_selected_x;
  const bool last_row_is_full = columnOf(count) == column_count;
  placeCursor(wanted <= count ? wanted : last_row_is_full ? wanted - column_count : count);
  // Compares the final place, so a move that ends where it began makes no sound.
  if (std::pair(item_selected_x, item_selected_y) != before) {
    restart(ui_move);
    updateSelectedItem();
  }

  if (!pressed("confirm")) return;
  Item* item = getSelectedItem();
  if (!item)
    updateSelectedItem();
  else if (item_header_selected == toss_header)
    askToToss(*item);
  else if (isUsableInWorld(*item))
    beginUse(*item);
  else
    restart(ui_cant_select);
}

// --- tossing and using

// The choice of the whole party stands for a yes.
void DarkItemMenu::askToToss(Item& item) {
  const auto answered = [this](Item& tossed, bool confirmed) {
    // Set before updateSelectedItem, which changes it to MENU if the last item is gone.
    state = State::SELECT;
    if (confirmed) {
      restart(ui_cancel_small);
      toss(tossed);
    }
    updateSelectedItem();
  };
  state = State::USE;
  restart(ui_select);
  describe("Really throw away the\n" + item.getName() + "?");
  selectMembers(DarkMenu::Selection::ALL, closure(answered, item));
}

void DarkItemMenu::beginUse(Item& item) {
  const auto mode = selectionFor(item.target);
  // A target that needs no selection is used on the whole party at once, and the state stays
  // SELECT.
  if (!mode) return useItem(item, Any::of(game().party));

  const auto answered = [this](Item& used, bool confirmed, Any target) {
    state = State::SELECT;
    if (confirmed) useItem(used, target);
    // Also needed after a refusal, to bring the item's description back.
    updateSelectedItem();
  };
  state = State::USE;
  if (mode == DarkMenu::Selection::SINGLE) restart(ui_select);
  selectMembers(*mode, closure(answered, item));
}

void DarkItemMenu::useItem_(Item& item, Any target) {
  // Null if the target is not a single member; it is then read as a list of members.
  PartyMember* const single = target.object<PartyMember>();
  const auto users = single ? std::vector{single} : target.to<std::vector<PartyMember*>>("the target of an item");
  const Any result = item.onWorldUse(target);
  for (PartyMember* user : users) HealthBar::showReactions(&item, *user);

  // The type "item" is used up unless onWorldUse answers false, so no answer at all also costs the
  // item. Other types go only if the answer counts as true.
  if (item.type == "item" ? result != Any(false) : bool(result)) useUp(item);
  if (item.type == "key")
    for (OverworldActionBox* box : HealthBar::shownBoxes()) box->selected = true;
  updateSelectedItem();
}

// --- drawing

void DarkItemMenu::draw_() {
  using namespace item_page;
  useFont();
  drawHeaders();
  // While the party selection is open, neither this heart nor the one in the list is drawn.
  if (state == State::MENU) drawHeart(header_columns.at(item_header_selected) + header_heart.x, header_heart.y);
  if (state == State::SELECT)
    drawHeart(columns.at(item_selected_x) + list_heart.x, rows.at(item_selected_y) + list_heart.y);
  drawList();
  for (Item* item : listed()) {
    // Before each item, since the last hook may have changed the colour.
    Draw->setColor();
    item->onMenuDraw(parent);
  }
  BASE(Object, draw)();
}

void DarkItemMenu::drawHeaders() {
  using namespace item_page;
  int index = 0;
  for (const char* header : headers) {
    const bool chosen = ++index == item_header_selected;
    // While the headers are being chosen they share one colour and the heart marks the cursor;
    // later the chosen one stands out from gray.
    usePalette(state == State::MENU ? "world_header" : chosen ? "world_header_selected" : "world_gray");
    print(header, header_columns.at(index), header_y);
  }
}

void DarkItemMenu::drawList() {
  using namespace item_page;
  int position = 0;
  for (Item* item : listed()) {
    // Numbered like the cursor, so columnOf and rowOf put the name beside the heart that stands
    // for it.
    ++position;
    const std::string name = item->getWorldMenuName();
    const Point place{columns.at(columnOf(position)), rows.at(rowOf(position))};
    usePalette("world_text_shadow");
    // The shadow comes first, so that the name is drawn over it.
    printSqueezed(name, place.x + shadow, place.y + shadow, name_width);
    usePalette(state == State::MENU ? "world_gray" : isUsableInWorld(*item) ? "world_text" : "world_text_unusable");
    printSqueezed(name, place.x, place.y, name_width);
  }
}

SCRIPT_CLASS(DarkItemMenu, Object) {}
