// The menus of a shop, which lie over all of its children.
#include "engine/assets/assets.hpp"
#include "engine/core/constants.hpp"
#include "engine/core/meanwhile.hpp"
#include "engine/core/state.hpp"
#include "engine/game/battle/ui/layout.hpp"
#include "engine/game/common/boxes/uibox.hpp"
#include "engine/game/common/data/inventory.hpp"
#include "engine/game/common/data/lightequipitem.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/common/data/storage.hpp"
#include "engine/game/common/menudrawing.hpp"
#include "engine/game/game.hpp"
#include "engine/game/shop/shop.hpp"
#include "utils/texts.hpp"

namespace shelf {

using platform::Point;

// Rows are counted from 1. The heart stands before its row.
constexpr int visible_rows = 5;
constexpr menus::Spacing rows{260, 40};
constexpr Point heart_offset{-30, 10};
constexpr double main_menu_x = 480;
constexpr double submenu_x = 80;
constexpr double item_x = 60;
constexpr double price_x = 300;
constexpr Point money{440, 420};
constexpr Point free_space{521, 430};

constexpr Point question{460, 260};
constexpr double question_line_height = 30;
constexpr double answer_x = 480;
constexpr menus::Spacing answers{340, 30};

constexpr double info_frame_part = 0.75;  // how far into the frame of the info box its contents show
constexpr Point description{32, 20};      // from that corner
constexpr Point first_preview{426, 127};  // y from that corner too
constexpr Point preview_size{100, 45};
constexpr double previews_end = 212;  // of two rows, with a margin
constexpr double head_drop = 5;
constexpr double stat_icon_x = 44;
constexpr double stat_value_x = 65;
constexpr double stat_row_height = 20;

constexpr Point scroll_bar{372, 292};
constexpr double scroll_bar_length = 129;
constexpr double scroll_mark_size = 9;
constexpr double scroll_dot_size = 3;
constexpr double arrow_x = 370;
constexpr double up_arrow_y = 280;
constexpr double down_arrow_y = 440;

static void print(const std::string& text, double x, double y, Color color = {}) {
  Draw->setColor(color);
  Graphics->print(text, x, y);
}

// Of the main menu: many options move together, so that the last one leaves room for the money.
static menus::Spacing mainMenuRows(lua_Integer options) {
  // Up to four options keep the usual step of 40. Five get min(40, (420 - 260) / 5) = 32, which
  // puts the last at 260 + 4 * 32 = 388, still clear of the money at 420. An empty list counts as
  // one, so nothing is divided by zero.
  return {rows.first, std::min(rows.step, (money.y - rows.first) / double(std::max<lua_Integer>(options, 1)))};
}

static void printEmptyRow(double x, double y) { print("--------", x, y, namedColor("dkgray")); }

// Not a printf format: the first gap alone is replaced, and a text without one comes back
// unchanged, so a definition may leave the amount out. "$%d" filled with "250" gives "$250".
static std::string filledIn(std::string text, std::string_view gap, const std::string& value) {
  const size_t place = text.find(gap);
  return place == text.npos ? text : text.replace(place, gap.size(), value);
}

}  // namespace shelf

void Shop::drawBackground_() {
  Draw->setColor(0, 0, 0, 1);
  Graphics->rectangle("fill", 0, 0, *SCREEN_WIDTH, *SCREEN_HEIGHT);
}

// The order makes the layers: backdrop, children, menus, then the fade, which thus darkens the
// menus as well. The fade is drawn on each frame but stays invisible while fade_alpha is 0.
void Shop::draw_() {
  drawBackground();
  {
    // Lives for this block only, so that the box is hidden just while the children are drawn and
    // its visible flag is as before afterwards.
    std::optional<Meanwhile<bool>> shut;  // the frame of the information box would still be seen
    if (info_box && info_box->height <= shut_height) shut.emplace(info_box->visible, false);
    BASE(Object, draw)();
  }
  drawMenu();
  Draw->setColor(0, 0, 0, fade_alpha);
  Graphics->rectangle("fill", 0, 0, *SCREEN_WIDTH, *SCREEN_HEIGHT);
  Draw->setColor();
}

// States that fall to the default, among them the dialogues and those a derived shop makes up, get
// neither a menu nor the money.
void Shop::drawMenu() {
  Graphics->setFont(*font);
  switch (state) {
    case State::MAINMENU:
      drawOptions(menu_options, shelf::main_menu_x, shelf::mainMenuRows(menu_options.size()), main_current_selecting);
      break;
    case State::SELLMENU:
      drawOptions(sell_options, shelf::submenu_x, shelf::rows, sell_current_selecting);
      shelf::print("Return", shelf::submenu_x, shelf::rows.at(double(sell_options.size()) + 1));
      break;
    case State::TALKMENU:
      drawTopics();
      break;
    case State::BUYMENU:
      drawGoods();
      break;
    case State::SELLING:
      drawSelling();
      break;
    default:
      return;
  }
  // Set again because drawInfo and drawFreeSpace may leave plain_font behind.
  Graphics->setFont(*font);
  shelf::print(moneyText(getMoney()), shelf::money.x, shelf::money.y);
}

// Cuts off the fraction for display, so 12.7 reads as 12. The amount itself isn't changed.
std::string Shop::moneyText(double amount) const {
  return shelf::filledIn(currency_text, "%d", utils::numberText(std::trunc(amount)));
}

// Before the words that begin at that place.
void Shop::drawHeart(double words_x, double words_y) {
  menus::drawSoul(heart_sprite, words_x + shelf::heart_offset.x, words_y + shelf::heart_offset.y);
}

// The spacing is passed in because the main menu may be squeezed together. The chosen row isn't
// checked against the list, so the heart can also stand before the "Return" that drawMenu adds
// below the sell options.
void Shop::drawOptions(const Array<ShopOption>& options, double left, menus::Spacing rows, int chosen) {
  drawHeart(left, rows.at(chosen));
  int row = 0;
  for (const ShopOption option : options) shelf::print(option.label(), left, rows.at(++row));
}

void Shop::drawTopics() {
  drawHeart(shelf::submenu_x, shelf::rows.at(current_selecting));
  // With two topics, rows 3 and 4 become dashes and "Exit" lands on row 5, at y 420. From four
  // topics on there are no dashes, and "Exit" follows the last topic directly.
  const int exit_row = exitRowAfter(talks.size());
  for (int row = 1; row < exit_row; ++row) {
    if (row <= talks.size())
      shelf::print(talks[row].name(), shelf::submenu_x, shelf::rows.at(row), talks[row].color());
    else
      shelf::printEmptyRow(shelf::submenu_x, shelf::rows.at(row));
  }
  shelf::print("Exit", shelf::submenu_x, shelf::rows.at(exit_row));
}

void Shop::drawConfirmation(const std::string& question, double price) {
  double line_y = shelf::question.y;
  // The price goes in before the split. "Buy it for\n%s ?" at 250 gives "Buy it for" at y 260 and
  // "$250 ?" at 290. Three lines fit above "Yes" at 340; a fourth would start at 350 and run into
  // the answers.
  for (const std::string& line : utils::split(shelf::filledIn(question, "%s", moneyText(price)), "\n")) {
    shelf::print(line, shelf::question.x, line_y);
    line_y += shelf::question_line_height;
  }
  shelf::print("Yes", shelf::answer_x, shelf::answers.at(1));
  shelf::print("No", shelf::answer_x, shelf::answers.at(2));
  drawHeart(shelf::answer_x, shelf::answers.at(current_selecting_choice));
}

void Shop::scrollTo(int cursor, int rows) {
  // item_offset counts the hidden rows from 0, while the window names its first visible row from
  // 1, hence the 1 added and taken off again. An answer of 2 means that one row is hidden.
  item_offset = menus::ListWindow{int64_t(item_offset) + 1, shelf::visible_rows, rows}.firstToShow(cursor) - 1;
}

// --- the goods

void Shop::drawGoods() {
  const int exit_row = exitRowAfter(items.size());
  // Must come before the rows are drawn, since they are all placed by item_offset. The exit row
  // counts as part of the list, so the cursor can scroll to it.
  scrollTo(current_selecting, exit_row);

  for (int line = 1; line <= shelf::visible_rows; ++line) {
    const int row = item_offset + line;
    if (const std::optional<Good> good = goodAt(row))
      drawGood(*good, shelf::rows.at(line));
    else if (row == exit_row)
      shelf::print("Exit", shelf::item_x, shelf::rows.at(line));
    else
      shelf::printEmptyRow(shelf::item_x, shelf::rows.at(line));
  }

  const std::optional<Good> chosen = goodAt(current_selecting);
  // The question brings a heart of its own, before the answers, so the one in the list is left out
  // meanwhile.
  if (buy_confirming)
    drawConfirmation(buy_confirmation_text, chosen ? chosen->price() : 0);
  else
    drawHeart(shelf::item_x, shelf::rows.at(double(current_selecting) - item_offset));
  // On the exit row there is no good to tell about.
  if (!chosen) return;
  drawInfo(*chosen);
  if (!hide_storage_text) drawFreeSpace(chosen->item());
}

void Shop::drawGood(const Good& good, double top) {
  const GoodOptions options = good.options();
  // A sold out good keeps its row, so the positions of the others don't shift, but its name and
  // price give way to the notice.
  if (options.isSoldOut()) return shelf::print("--SOLD OUT--", shelf::item_x, top, namedColor("gray"));
  shelf::print(options.name().value_or(""), shelf::item_x, top, options.color().value_or(Color()));
  if (!hide_price) shelf::print(moneyText(good.price()), shelf::price_x, top);
}

void Shop::drawInfo(const Good& good) {
  const auto [frame_x, frame_y] = info_box->getBorder();
  const double margin_x = frame_x * shelf::info_frame_part;
  const double margin_y = frame_y * shelf::info_frame_part;
  // The box's origin is its lower right corner, as addBoxes sets it, so the upper left one is
  // found by subtracting. While the box opens, top moves up, and the contents move along with it.
  const double left = info_box->x - info_box->width - margin_x;
  const double top = info_box->y - info_box->height - margin_y;
  // Clips the contents to the part of the box that is open so far. The matching pop at the end has
  // to be reached, or the clipping would also cut the free space and the money drawn later.
  Draw->pushScissor();
  Draw->scissor(left, top, info_box->width + 2 * margin_x, info_box->height + 2 * margin_y);

  shelf::print(good.options().description().value_or(""), left + shelf::description.x, top + shelf::description.y);
  if (good.item().type == "weapon" || good.item().type == "armor") {
    Graphics->setFont(*plain_font);
    // A thin frame, like the light world's, lets the info box sink so far that they would touch the box below.
    const double floor_y = right_box->y - right_box->height - std::get<1>(right_box->getBorder());
    // Measured with open_height, not the present height, so that the lift stays the same while the
    // box opens. With the numbers of addBoxes it comes to 56 - 1.75 * the height of this box's
    // frame: nothing for a frame of 32, 28 for one of 16.
    const double lift = std::max(info_box->y - open_height - margin_y + shelf::previews_end - floor_y, 0.0);
    int cell = 0;
    for (PartyMember* member : game().party) {
      // Two heads to a row: the third member has cell 2, so row 1 and column 0, which is x 426 and
      // 45 below the first.
      const auto [row, column] = std::div(cell++, 2);
      drawPreview(*member, good, shelf::first_preview.x + column * shelf::preview_size.x,
                  top - lift + shelf::first_preview.y + row * shelf::preview_size.y);
    }
  }
  Draw->popScissor();
}

// The member's head, and beside it what the good would change.
void Shop::drawPreview(PartyMember& member, const Good& good, double left, double top) {
  // The leader puts on any equipment of the light world, whatever its can_equip says.
  const bool light_and_leader = script::castTo<LightEquipItem>(&good.item()) && game().party[1] == &member;
  const bool fits = light_and_leader || member.canEquip(&good.item());
  Draw->setColor();
  Draw->draw(Assets->getTexture(panel::headIcon(member, fits ? "head" : "head_error")), left, top + shelf::head_drop);
  // Whoever can't wear the good shows only the "head_error" icon, without numbers.
  if (!fits) return;

  // Without bonuses the good counts as giving nothing, so the preview shows what the worn item's
  // bonus would cost.
  const Table bonuses = good.options().bonuses().value_or(Table());
  const auto compare = [&](int line, const char* icon, Item* worn, const char* stat) {
    const double line_y = top + line * shelf::stat_row_height;
    Draw->draw((*stat_icons)[icon].object<Texture>(), left + shelf::stat_icon_x, line_y);
    drawBonuses(&member, worn, bonuses, stat, left + shelf::stat_value_x, line_y);
  };
  // Either of two worn armors might make way, so the same stat is compared with each. A weapon has
  // one place, and its two lines show two different stats.
  if (good.item().type == "armor") {
    compare(0, "defense_1", member.getArmor(1), "defense");
    compare(1, "defense_2", member.getArmor(2), "defense");
  } else {
    compare(0, "attack", member.getWeapon(), "attack");
    compare(1, "magic", member.getWeapon(), "magic");
  }
}

void Shop::drawBonuses_(PartyMember*, Item* old_item, Table bonuses, std::string stat, double left, double top) {
  // A missing bonus or an empty place counts as 0. Against a worn item with 5, a good with 3 shows
  // -2 in aqua, and one with 7 shows +2 in yellow.
  const double gain = bonuses.get(stat, 0.0) - (old_item ? old_item->getStatBonus(stat) : 0);
  const Color shade = gain < 0 ? namedColor("aqua") : gain > 0 ? namedColor("yellow") : Color();
  shelf::print((gain > 0 ? "+" : "") + utils::numberText(gain), left, top, shade);
  // The next preview line begins with an icon, which would otherwise be tinted in the shade of
  // this number.
  Draw->setColor();
}

void Shop::drawFreeSpace(Item& item) {
  Inventory& inventory = *game().inventory;
  // Counts the room in the storage this item would go to by default, so the number can change from
  // good to good.
  const lua_Integer space = inventory.getFreeSpace(inventory.getDefaultStorage(&item));
  Graphics->setFont(*plain_font);
  shelf::print(space > 0 ? "Space:" + std::to_string(space) : "NO SPACE", shelf::free_space.x, shelf::free_space.y);
}

// --- the player's items

void Shop::drawSelling() {
  const Storage storage = soldStorage();
  if (!storage) return shelf::print("Invalid storage", shelf::item_x, shelf::rows.at(1));
  scrollTo(item_current_selecting, rowsOf(storage));

  Inventory& inventory = *game().inventory;
  // A storage with fewer than five slots shows just those, without being filled up as the goods
  // are.
  for (lua_Integer line = 1; line <= std::min<lua_Integer>(shelf::visible_rows, storage.max()); ++line) {
    const double top = shelf::rows.at(double(line));
    Item* const item = inventory.getItem(storage, item_offset + line);
    if (!item) {
      shelf::printEmptyRow(shelf::item_x, top);
      continue;
    }
    shelf::print(item->getName(), shelf::item_x, top);
    // An item that can't be sold is still listed, but without a price.
    if (item->isSellable()) shelf::print(moneyText(item->getSellPrice()), shelf::price_x, top);
  }
  // Unlike the one among the goods, this heart stays during the question, beside the second one
  // that drawConfirmation puts before the answers.
  drawHeart(shelf::item_x, shelf::rows.at(double(item_current_selecting) - item_offset));
  if (sell_confirming) {
    Item* const chosen = inventory.getItem(storage, item_current_selecting);
    drawConfirmation(sell_confirmation_text, chosen ? chosen->getSellPrice() : 0);
  }
  if (rowsOf(storage) > shelf::visible_rows) drawScrollBar(storage);
}

// Needs at least two rows, since it divides by rows - 1; drawSelling calls it only for more than
// five. Row 1 is marked at y 292, the last at 292 + 129 = 421, and row 4 of 7 halfway, at 356.5.
void Shop::drawScrollBar(const Storage& storage) {
  const int rows = rowsOf(storage);
  const auto square = [rows](int row, double size) {
    // Centres a smaller square in the space of the mark: a dot of 3 is moved in by (9 - 3) / 2 =
    // 3.
    const double inset = (shelf::scroll_mark_size - size) / 2;
    const double top = shelf::scroll_bar.y + shelf::scroll_bar_length * (row - 1.0) / (rows - 1);
    Graphics->rectangle("fill", shelf::scroll_bar.x + inset, top + inset, size, size);
  };
  Draw->setColor();
  if (storage.sorted())
    for (int row = 1; row <= rows; ++row) square(row, shelf::scroll_dot_size);
  // Drawn after the dots, so that it covers the one of its own row.
  square(item_current_selecting, shelf::scroll_mark_size);

  if (sell_confirming) return;
  const double bob = 3 * std::sin(5 * RUNTIME);
  // An arrow shows only while rows are hidden on its side: of 12 rows, an offset of 7 shows the
  // last, as 7 + 5 isn't below 12. The upper arrow is the same picture flipped, and swings the
  // opposite way.
  if (item_offset + shelf::visible_rows < rows) Draw->draw(arrow_sprite, shelf::arrow_x, shelf::down_arrow_y + bob);
  if (item_offset > 0) Draw->draw(arrow_sprite, shelf::arrow_x, shelf::up_arrow_y - bob, 0, 1, -1);
}
