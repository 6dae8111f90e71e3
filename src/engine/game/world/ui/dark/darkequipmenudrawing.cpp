// The four quarters of the equipment page: the member, what they wear, their stats, and the list.
#include "engine/game/common/data/inventory.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/common/menudrawing.hpp"
#include "engine/game/game.hpp"
#include "engine/game/world/ui/dark/darkequipmenu.hpp"
#include "utils/texts.hpp"

using namespace menus;

namespace equip_page {

// The line across the middle is broken for the captions: its pieces end at 34 (-24 + 58) and 290
// (130 + 160), just where stats_caption and list_caption begin.
constexpr Rect separators[] = {
    {188, -24, 6, 139}, {-24, 109, 58, 6}, {130, 109, 160, 6}, {422, 109, 81, 6}, {241, 109, 6, 192}};
constexpr Point char_caption{36, -26};
constexpr Point equipped_caption{294, -26};
constexpr Point stats_caption{34, 104};
constexpr Point list_caption{290, 104};
constexpr Point member_name{53, -5};

// One for each slot, indexed from 0 by slot minus one.
constexpr Point slot_icons[] = {{220, -4}, {220, 30}, {220, 60}};
constexpr Spacing slot_rows{6, 30};
constexpr double slot_heart_x = 226;
constexpr double worn_x = 261;
constexpr double worn_name_indent = 22;
constexpr double worn_name_width = 208;
constexpr double heart_drop = 4;  // below the icon of its row

constexpr double row_height = 27;  // of the list, the stats and the abilities
constexpr Point list{282, 124};
constexpr double list_indent = 20;  // of the names; the heart stands as far to the left
constexpr double list_name_width = 166;
// Arrows, bar and marks are placed relative to the list and move along with it.
constexpr double arrows_x = list.x + 187;
constexpr double upper_arrow_y = list.y + 14;
constexpr double lower_arrow_y = list.y + 149;
constexpr Point scroll_bar{list.x + 191, list.y + 24};
constexpr double scroll_bar_height = 119;
constexpr int most_marks = 12;                          // a longer list has the scroll bar
constexpr Point first_mark{list.x + 193, list.y + 26};  // its middle
constexpr double marks_height = 110;

constexpr Spacing ability_rows{205, row_height};
constexpr double ability_indent = 26;
constexpr double ability_width = 218;
constexpr double ability_icon_y = 2;
constexpr double previewed_ability_icon_y = -6;

constexpr Color gain{1, 1, 0};
constexpr Color loss{1, 0, 0};

}  // namespace equip_page

// Draws the frame and captions first, then the four quarters, each setting its own colours, and
// leaves the base class for last.
void DarkEquipMenu::draw_() {
  using namespace equip_page;
  useFont();
  usePalette("world_border");
  for (const Rect separator : separators) fill(separator);
  drawFrameCaption("char", char_caption);
  drawFrameCaption("equipped", equipped_caption);
  drawCaption("stats", stats_caption);
  // The same test as in getCurrentItemType_, so the caption fits the list below it.
  drawCaption(selected_slot == weapon_slot ? "weapons" : "armors", list_caption);
  drawChar();
  drawEquipped();
  drawItems();
  drawStats();
  BASE(Object, draw)();
}

void DarkEquipMenu::drawChar_() {
  Draw->setColor();
  print(member().getName(), equip_page::member_name);
}

// --- what the member wears

void DarkEquipMenu::drawEquipped_() {
  using namespace equip_page;
  for (int slot = 1; slot <= slot_count; ++slot) {
    const Point icon = slot_icons[slot - 1];
    // Needed in each pass, because drawEquippedItem may leave gray behind.
    Draw->setColor();
    // The heart replaces the icon of the chosen slot instead of standing beside it.
    if (state == State::SLOTS && slot == selected_slot)
      drawHeart(slot_heart_x, slot_rows.at(slot) + heart_drop);
    else if (slot == weapon_slot)
      drawDoubled(member().getWeaponIcon(), icon.x, icon.y);
    else
      drawDoubled(armor_icons[slot - 1], icon.x, icon.y);
    // Goes through the scriptable method, one call for each slot.
    drawEquippedItem(slot, worn_x, slot_rows.at(slot));
  }
}

void DarkEquipMenu::drawEquippedItem_(int slot, double left, double top) {
  using namespace equip_page;
  // What is really worn, also while another item is previewed; only stats and abilities show the
  // trial outfit.
  Item* item = worn(slot);
  // An empty slot is gray and has no icon, only the text in place of a name.
  Draw->setColor(item ? Color() : palette("world_dark_gray"));
  if (item) drawDoubled(item->icon, left, top);
  printSqueezed(item ? item->getName() : "(无)", left + worn_name_indent, top - icon_drop, worn_name_width);
}

// --- the list

void DarkEquipMenu::drawItems_() {
  using namespace equip_page;
  const ListWindow shown = window();
  // The first shown position lies at the top of the list. If that is 3, position 5 is drawn at 124
  // + 2 * 27 = 178.
  const auto rowY = [&](int64_t position) { return list.y + double(position - shown.first) * row_height; };
  for (int64_t position = shown.first; position <= shown.last(); ++position) {
    // Null for an empty place, which still gets its row of dashes.
    Item* item = game().inventory->getItem(getCurrentItemType(), position);
    // Dark gray for an empty place, full colour for what the member can wear in the chosen slot,
    // gray for the rest. The member is asked about each shown item in every draw.
    Draw->setColor(!item ? dark_gray : canEquip(item) ? Color() : gray);
    if (item) drawDoubled(item->icon, list.x, rowY(position));
    printSqueezed(item ? item->getName() : "---------", list.x + list_indent, rowY(position) - icon_drop,
                  list_name_width);
  }
  // Until the player is in the list it shows without cursor, arrows, marks or bar.
  if (state != State::ITEMS) return;

  drawHeart(list.x - list_indent, rowY(cursor()) + heart_drop);
  drawScrollArrows(arrow_sprite, shown, arrows_x, upper_arrow_y, lower_arrow_y, true);
  // Up to 12 places get a mark each. The count is that of places, so empty ones matter too.
  if (shown.count <= most_marks)
    drawListMarks();
  else
    drawScrollBar(shown, scroll_bar.x, scroll_bar.y, scroll_bar_height);
}

// A square for each position: larger where it holds an item, and larger again under the cursor.
void DarkEquipMenu::drawListMarks() {
  using namespace equip_page;
  const int count = std::min(getMaxItems(), most_marks);
  // The marks share a fixed height: 12 of them stand 10 apart, 6 stand 22 apart. A single mark
  // gets 0, which avoids dividing by zero.
  const Spacing marks{first_mark.y, count > 1 ? marks_height / (count - 1) : 0};
  Draw->setColor();
  for (int position = 1; position <= count; ++position) {
    const bool taken = game().inventory->getItem(getCurrentItemType(), position);
    // Gives 2 for an empty place and 4 for a taken one, or 8 and 10 under the cursor.
    const double size = (taken ? 4 : 2) + (position == cursor() ? 6 : 0);
    // Half the size is taken off both ways, so marks of different sizes keep a common middle.
    fill({first_mark.x - size / 2, marks.at(position) - size / 2, size, size});
  }
}

// --- stats and abilities

void DarkEquipMenu::drawStats_() {
  using namespace equip_page;
  // Fetched once for all rows, as each call works out the whole preview again.
  const auto [stats, compare] = getStatsPreview();
  double top = first_stat_y;
  for (const StatRow& row : stat_rows) {
    Draw->setColor();
    drawStatLabel(row, top);
    // The number in brackets is only for attack while weapons are listed; other changes show by
    // colour alone.
    const bool show_difference = row.stat == std::string_view("attack") && getCurrentItemType() == "weapons";
    drawStatPreview(row.stat, stat_value_x, top, stats, compare, show_difference);
    top += row_height;
  }
  const auto [abilities, worn_abilities] = getAbilityPreview();
  for (int slot = 1; slot <= slot_count; ++slot)
    drawAbilityPreview(slot, stat_icon_x, ability_rows.at(slot), abilities, worn_abilities);
}

void DarkEquipMenu::drawStatPreview_(std::string stat, double left, double top, Table stats, Table compare,
                                     bool show_difference) {
  // A stat missing from either table counts as 0.
  const double value = stats.get(stat, 0.0);
  const double difference = value - compare.get(stat, 0.0);
  std::string text = utils::numberText(value);
  // A change from 13 to 16 reads "16(+3)", or "16(3)" in the old look; from 13 to 11 it reads
  // "11(-2)".
  if (show_difference && difference != 0)
    text += (difference > 0 && !isOldLook() ? "(+" : "(") + utils::numberText(difference) + ")";
  // The colour depends on the difference alone, whether or not the number is shown.
  Draw->setColor(difference > 0 ? equip_page::gain : difference < 0 ? equip_page::loss : Color());
  print(text, left, top);
}

void DarkEquipMenu::drawAbilityPreview_(int slot, double left, double top, Abilities abilities, Abilities compare) {
  using namespace equip_page;
  // Either may be a gap, for a slot without an ability.
  const std::optional<Ability> ability = abilities[slot];
  const std::optional<Ability> compared = compare[slot];
  const std::optional<std::string> name = ability ? ability->name() : std::nullopt;
  const bool in_list = state == State::ITEMS;
  if (ability) {
    // The icon has the ability's own colour, so the colour of the name is chosen afresh below.
    Draw->setColor(ability->color());
    drawDoubled(ability->icon(), left, top + (in_list ? previewed_ability_icon_y : ability_icon_y));
  }

  // Only names are compared. A new or different name counts as a gain, a vanished one as a loss;
  // the same name from another item is no change.
  if (name != (compared ? compared->name() : std::nullopt))
    Draw->setColor(name ? gain : loss);
  else if (in_list ? slot == selected_slot && canEquipSelected() : name.has_value())
    Draw->setColor();
  else
    Draw->setColor(dark_gray);
  printSqueezed(name.value_or("(无能力。)"), left + ability_indent, top - icon_drop, ability_width);
}
