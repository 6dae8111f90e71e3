/*
 * Lets the player choose an item, then a command for it. `state` decides which of the two steps
 * reads the keys, and draw puts the heart at the matching place. The item is fetched anew from the
 * storage by its number on each tick, so no pointer to it is kept between ticks.
 */
#include "engine/game/world/ui/light/lightitemmenu.hpp"

#include "engine/game/common/data/inventory.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/game.hpp"

using namespace menus;

namespace item_box {

constexpr double box_height = 314;

enum Option { use_option = 1, info_option, drop_option };
struct Command {
  const char* text;
  double x;
};
// Must stay in the order of Option, whose values count from 1.
constexpr Command commands[] = {{"USE", 20}, {"INFO", 116}, {"DROP", 230}};
constexpr double commands_y = 284;

}  // namespace item_box

void LightItemMenu::init_() {
  beginLightPage(item_box::box_height);
  if (const Any menu = openedMenu()) storage = menu.get("storage", storage);
}

void LightItemMenu::update_() {
  if (state == State::ITEMSELECT) {
    if (pressed("cancel")) return leave();
    updateList();
  } else if (state == State::ITEMOPTION) {
    updateCommands();
  }
  BASE(Object, update)();
}

void LightItemMenu::updateList() {
  if (moveWithin(item_selecting, verticalStep(), game().inventory->getItemCount(storage, false))) restart(ui_move);
  if (!pressed("confirm")) return;
  restart(ui_select);
  // update tests the state once a tick, so this same press does not also carry out a command.
  state = State::ITEMOPTION;
}

void LightItemMenu::updateCommands() {
  using namespace item_box;
  if (pressed("cancel")) {
    state = State::ITEMSELECT;
    return;
  }
  if (moveWithin(option_selecting, horizontalStep(), std::size(commands))) restart(ui_move);
  Item* item = game().inventory->getItem(storage, item_selecting);
  if (!item || !pressed("confirm")) return;
  if (option_selecting == use_option)
    useItem(*item);
  else if (option_selecting == info_option)
    item->onCheck();
  else
    dropItem(*item);
}

void LightItemMenu::useItem_(Item& item) {
  // An item for one ally goes straight to the leader, with no choice of target; other items get
  // the whole party.
  const Any target = item.target == "ally" ? Any(&leader()) : Any::of(game().party);
  if (item.onWorldUse(target)) useUp(item);
}

void LightItemMenu::dropItem_(Item& item) { toss(item); }

void LightItemMenu::draw_() {
  using namespace item_box;
  useFont();
  int row = 0;
  for (Item* item : itemsOf(game().inventory->getStorage(storage))) {
    usePalette(isUsableInWorld(*item) ? "world_text" : "world_text_unusable");
    drawRow(item->getName(), ++row);
  }
  int option = 0;
  for (const Command& command : commands) {
    usePalette("world_text");
    print(command.text, command.x, commands_y);
    // The count must go up before the state is tested, or it would stand still outside ITEMOPTION.
    if (++option == option_selecting && state == State::ITEMOPTION) drawHeartBefore(command.x, commands_y);
  }
  if (state == State::ITEMSELECT) drawHeartBefore(list_x, list_rows.at(item_selecting));
  BASE(Object, draw)();
}

SCRIPT_CLASS(LightItemMenu, Object) {}
