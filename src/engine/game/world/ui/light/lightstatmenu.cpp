/*
 * Shows the party leader's light-world stats in a box beside the light menu. The texts are built
 * anew at each draw, so there is no cached copy to refresh when health, equipment or money
 * changes. Cancel is the one key it handles, and leave decides whether that closes this box or the
 * whole menu.
 */
#include "engine/game/world/ui/light/lightstatmenu.hpp"

#include "engine/game/common/data/capitals.hpp"
#include "engine/game/common/data/item.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/game.hpp"
#include "utils/texts.hpp"

using namespace menus;
using utils::numberText;

namespace stat_box {

constexpr double box_height = 370;
constexpr double left = 4;
constexpr double second_column = 172;

std::string statText(PartyMember& member, const char* stat) {
  const double base = member.getBaseStats(true).get(stat, 0.0);
  return numberText(base) + " (" + numberText(member.getEquipmentBonus(stat)) + ")";
}

std::string nameOf(Item* item) { return item ? item->getName() : "None"; }

}  // namespace stat_box

void LightStatMenu::init_() { beginLightPage(stat_box::box_height); }

void LightStatMenu::update_() {
  if (pressed("cancel")) {
    restart(ui_move);
    return leave();
  }
  BASE(Object, update)();
}

void LightStatMenu::draw_() {
  using namespace stat_box;
  PartyMember& member = leader();
  // Held at 0: with 120 points where the next level takes 100, the box shows 0 and not -20.
  const double exp_needed = std::max(member.getLightEXPNeeded(member.getLightLV() + 1) - member.getLightEXP(), 0.0);
  const std::string currency = capitals(game().getConfig("lightCurrency").as<std::string>(""));
  const std::pair<Point, std::string> lines[] = {
      {{left, 8}, '"' + member.getName() + '"'},
      {{left, 68}, "LV  " + numberText(member.getLightLV())},
      {{left, 100}, "HP  " + numberText(member.getHealth()) + " / " + numberText(member.getStat("health"))},
      {{left, 164}, "AT  " + statText(member, "attack")},
      {{left, 196}, "DF  " + statText(member, "defense")},
      {{second_column, 164}, "EXP: " + numberText(member.getLightEXP())},
      {{second_column, 196}, "NEXT: " + numberText(exp_needed)},
      {{left, 256}, "WEAPON: " + nameOf(member.getWeapon())},
      {{left, 288}, "ARMOR: " + nameOf(member.getArmor(1))},
      {{left, 328}, currency + ": " + numberText(game().lw_money)},
  };
  useFont();
  usePalette("world_text");
  // The room shrinks with the text's start: with an overhang of 12, a text at 4 gets width + 8,
  // one at 172 gets width - 160.
  for (const auto& [place, text] : lines) printSqueezed(text, place.x, place.y, width + overhang - place.x);
  BASE(Object, draw)();
}

SCRIPT_CLASS(LightStatMenu, Object) {}
