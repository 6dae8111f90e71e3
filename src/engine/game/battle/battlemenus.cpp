// A battle's menus, and the keys that drive them. The panel draws them from what stands here.
#include "engine/assets/assets.hpp"
#include "engine/assets/music.hpp"
#include "engine/core/events.hpp"
#include "engine/core/report.hpp"
#include "engine/game/battle/battle.hpp"
#include "engine/game/battle/encounter.hpp"
#include "engine/game/battle/enemybattler.hpp"
#include "engine/game/battle/partybattler.hpp"
#include "engine/game/battle/soul.hpp"
#include "engine/game/battle/ui/actionbox.hpp"
#include "engine/game/battle/ui/actionbutton.hpp"
#include "engine/game/battle/ui/battleui.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/effects/heartburst.hpp"
#include "engine/game/game.hpp"
#include "engine/input/input.hpp"
#include "engine/objects/stage.hpp"
#include "script/trace.hpp"
#include "utils/utils.hpp"

namespace {

// Turns key presses into menu moves and, at the end, into actions for the member who is choosing.
// The state decides which handler gets a key, and the state's reason tells what a list was opened
// for, so it must be passed on when going back from aiming to a menu. Buttons lead to lists of
// entries, enemies or party members, which share the cursor `current_menu_x` and `current_menu_y`.
// On confirm and cancel in those lists, the encounter's hook comes first and then the event; if
// one answers true, the default doesn't happen.
constexpr int battle_menu_columns = 2, battle_menu_page = 6;
constexpr int enemy_search_steps = 100;  // after which no row is taken to hold one that can be chosen

// Stopped first, so that a sound still playing starts again from its beginning.
void replay(Sound& sound) {
  sound.stop();
  sound.play();
}

// -1, 1, or 0 for a key that is neither.
int stepOfKey(const std::string& key, const char* back, const char* on) {
  return Input->is(back, key) ? -1 : Input->is(on, key) ? 1 : 0;
}

// One step through the places 1 to `count`, round the ends.
int stepRound(int place, int step, lua_Integer count) {
  // With a count of 3, a step on from 3 gives 1 and a step back from 1 gives 3. With a count of 0
  // a step back would give 0, which is no place.
  const lua_Integer next = lua_Integer(place) + step;
  return int(next < 1 ? count : next > count ? 1 : next);
}

}  // namespace

// --- the list of acts, spells or items

void Battle::clearMenuItems_() { menu_items.clear(); }

// Builds a new entry from the known keys, so others in `given` are left behind. Without a callback
// it gets one that does nothing.
std::optional<BattleMenuItem> Battle::addMenuItem_(BattleMenuItem given) {
  BattleMenuItem item;
  item.name(given.name()).tp(given.tp()).unusable(given.unusable()).description(given.description());
  item.party(given.party()).data(given.data()).highlight(given.highlight()).icons(given.icons());
  item.callback(given.callback() ? given.callback() : closure([] {}));
  item.set("color", given["color"] ? given["color"] : Any::of(Color()));  // the same list: it may be animated
  menu_items.add(item);
  return item;
}

int Battle::getItemIndex_() {
  // Entries run left to right, then down: column 1 of row 3 is 2 * 2 + 1 = 5. The wider type keeps
  // a huge row from overflowing before the clamp.
  const lua_Integer index = battle_menu_columns * (lua_Integer(current_menu_y) - 1) + current_menu_x;
  return int(std::clamp<lua_Integer>(index, INT_MIN, INT_MAX));
}

// With 5 entries, column 2 of row 3 would be the 6th and so isn't valid.
bool Battle::isValidMenuLocation_() {
  return current_menu_x >= 1 && current_menu_x <= battle_menu_columns && getItemIndex() <= menu_items.size();
}

// Empty where the cursor stands on no entry, as in an empty list.
std::optional<BattleMenuItem> Battle::hoveredItem() { return Any::of(menu_items)[getItemIndex()].as<BattleMenuItem>(); }

bool Battle::canSelectMenuItem_(BattleMenuItem item) {
  const double left = tensionWithout(helpers(current_selecting, item.party()));
  // The cost must fit both amounts: with a tension of 40 but 30 in `left`, a cost of 32 is
  // refused.
  if (item.unusable() || item.tp() > std::min(game().getTension(), left)) return false;
  // Each helper has to be in the party, be active and have no forced action.
  for (const std::string& id : item.party()) {
    const std::optional<int> index = getPartyIndex(id);
    if (!index || !member(*index).isActive()) return false;
    if (const MaybeAction action = character_actions[*index]; action && action->isForced()) return false;
  }
  return true;
}

// The result is one battler, a list, or nothing, depending on the item's target. The defaults
// matter only for a single ally or enemy.
script::Any Battle::getTargetForItem_(Any item, Any default_ally, Any default_enemy) {
  const Any aim = item["target"];
  if (aim == "ally") return default_ally ? default_ally : Any(party[1]);
  if (aim == "enemy") return default_enemy ? default_enemy : Any(firstActiveEnemy());
  if (aim == "party") return Any::of(party);
  if (aim == "enemies") return Any::of(getActiveEnemies());
  return {};
}

bool Battle::isHighlighted_(Battler* battler) {
  if (!battler) return false;
  // The cursor's row means something else in each state, so the state has to be checked before the
  // row is read.
  if (state == State::PARTYSELECT) return party[current_menu_y] == battler;
  if (state == State::ENEMYSELECT || state == State::XACTENEMYSELECT) return enemyInRow(current_menu_y) == battler;
  if (state != State::MENUSELECT) return false;
  const std::optional<BattleMenuItem> item = hoveredItem();
  if (!item || !item->highlight().isTable()) return false;
  // An object passes for a table as well, so it has to be compared here before the value is
  // searched as a list.
  if (item->highlight().object<Object>()) return item->highlight() == battler;
  return utils::call<bool>("containsValue", item->highlight(), battler);
}

// --- keys

void Battle::onKeyPressed_(std::string key) {
  if (Vantora->setting("debug") && Input->down("ctrl")) handleDebugKey(key);
  if (isChoosing() && isSpeaking()) return;  // the press turns a page
  switch (state) {
    case State::ACTIONSELECT:
      return handleActionSelectInput(key);
    case State::MENUSELECT:
      return handleMenuKey(key);
    case State::ENEMYSELECT:
    case State::XACTENEMYSELECT:
      return handleEnemyKey(key);
    case State::PARTYSELECT:
      return handlePartyKey(key);
    case State::ATTACKING:
      return handleAttackingInput(key);
    default:
      return;  // texts and bubbles read the keys themselves
  }
}

// --- the buttons

void Battle::handleActionSelectInput_(std::string key) {
  ActionBox* box = battle_ui->action_boxes[current_selecting];
  if (!box) return;
  if (Input->is("confirm", key)) {
    if (box->buttons.empty()) return;
    box->select();
    replay(*ui_select);
  } else if (Input->is("cancel", key)) {
    const int before = current_selecting;
    previousParty();
    // Nobody earlier could be gone back to, so there is no sound and no button changes.
    if (current_selecting == before) return;
    replay(*ui_move);
    if (ActionBox* earlier = battle_ui->action_boxes[current_selecting]) earlier->unselect();
  } else if (const int step = stepOfKey(key, "left", "right"); step && !box->buttons.empty()) {
    const int before = box->selected_button;
    box->selected_button = stepRound(before, step, box->buttons.size());
    // With a single button the step leads back to it, and the sound stays out.
    if (box->selected_button != before) replay(*ui_move);
  }
}

// --- the menu

void Battle::enterMenuSelect() {
  clearText();
  current_menu_x = 1;
  current_menu_y = 1;
}

void Battle::handleMenuKey(const std::string& key) {
  // Cancel comes before the check for an entry, so that the player can also leave an empty list.
  if (Input->is("cancel", key)) return cancelMenu();
  const std::optional<BattleMenuItem> hovered = hoveredItem();
  if (!hovered) return;
  if (Input->is("confirm", key)) return confirmMenu(*hovered);
  if (stepOfKey(key, "left", "right")) {
    // With two columns, left and right both mean the other one. If no entry is there, as beside
    // the last of 5, the cursor goes to column 1.
    current_menu_x = current_menu_x == 1 ? battle_menu_columns : 1;
    if (!isValidMenuLocation()) current_menu_x = 1;
  }
  if (Input->is("up", key))
    current_menu_y = std::max(current_menu_y, 2) - 1;
  else if (Input->is("down", key))
    moveDownInMenu();
}

void Battle::moveDownInMenu() {
  const int count = int(menu_items.size());
  // Rounded up: 7 entries need 4 rows.
  const int rows = (count + 1) / battle_menu_columns;
  // With 7 entries and the cursor on the 6th, in column 2 of row 3, the step down would aim at an
  // 8th. Moving to column 1 first makes it reach the 7th.
  const bool above_lone_entry =  // on the last page, which the right column wouldn't reach
      getItemIndex() % battle_menu_page == 0 && count % battle_menu_page == 1 && current_menu_y == rows - 1;
  if (above_lone_entry) current_menu_x = 1;
  // On the last of 4 rows this gives min(4, 3) + 1 = 4, so the cursor stays there.
  current_menu_y = std::min(current_menu_y, rows - 1) + 1;
  // No entry lies below, so the cursor returns to the row above: with 5 entries, from the 4th it
  // stays on the 4th.
  if (!isValidMenuLocation()) current_menu_y = rows - 1;
}

void Battle::confirmMenu(const BattleMenuItem& item) {
  const bool can_select = canSelectMenuItem(item);
  if (encounter->onMenuSelect(state_reason, item, can_select)) return;
  // The event comes first in the condition, so it also hears of entries that can't be chosen.
  if (callEvent("onBattleMenuSelect", state_reason, item, can_select).first() || !can_select) return;
  replay(*ui_select);
  if (item.callback()) item.callback()(item);
}

void Battle::cancelMenu() {
  const std::optional<BattleMenuItem> item = hoveredItem();
  const bool can_select = item && canSelectMenuItem(*item);
  if (encounter->onMenuCancel(state_reason, item)) return;
  if (callEvent("onBattleMenuCancel", state_reason, item, can_select).first()) return;
  replay(*ui_move);
  // The preview belonged to the entry that was hovered.
  game().setTensionPreview(0);
  setState(State::ACTIONSELECT, Reason::CANCEL);
}

// --- aiming

// At a spell's or an item's target: false if the list was opened for something else.
bool Battle::pushAimed(const Any& aim) {
  if (reasonIs(Reason::SPELL))
    pushAction("SPELL", aim, selected_spell.get().as<Table>());
  else if (reasonIs(Reason::ITEM))
    pushAction("ITEM", aim, selected_item.get().as<Table>());
  else
    return false;
  return true;
}

// Spells and items go back to their list, with the same reason, so that it still knows what it
// shows; everything else goes back to the buttons.
void Battle::stopAiming() {
  replay(*ui_move);
  if (reasonIs(Reason::SPELL) || reasonIs(Reason::ITEM))
    setState(State::MENUSELECT, state_reason.get());
  else
    setState(State::ACTIONSELECT, Reason::CANCEL);
}

// --- the list of enemies

EnemyBattler* Battle::selectableEnemy() const {
  // Null both for a row without an enemy and for an enemy that can't be chosen.
  EnemyBattler* enemy = enemyInRow(current_menu_y);
  return enemy && enemy->selectable ? enemy : nullptr;
}

// Moves the cursor until it stands on an enemy that can be chosen. False if it finds none.
bool Battle::seekEnemy(int step) {
  // The limit ends the search where no enemy can be chosen, since the rows go round. After a
  // failure the cursor stands wherever the search stopped, so a caller that needs the old row must
  // restore it.
  for (int tries = 0; tries < enemy_search_steps; ++tries) {
    current_menu_y = stepRound(current_menu_y, step, enemies_index.size());
    if (selectableEnemy()) return true;
  }
  return false;
}

bool Battle::enterEnemySelect() {
  if (enemies.empty() && defeated_enemies.empty())  // not at the beginning: a scene may bring them in
    warnOfContent(script::lineOfMethod(Any(encounter), "init") + "The encounter \"" + encounter->id.value_or("") +
                  "\" has no enemies. Its init adds them: self:addEnemy(\"dummy\")");
  clearText();
  current_menu_y = 1;
  selected_enemy = 1;
  // False only if there are rows but no enemy that can be chosen was found. The first row is kept
  // if it will do.
  return enemies_index.empty() || selectableEnemy() || seekEnemy(1);
}

void Battle::handleEnemyKey(const std::string& key) {
  const int row = current_menu_y;
  if (Input->is("confirm", key)) {
    if (encounter->onEnemySelect(state_reason, row)) return;
    if (callEvent("onBattleEnemySelect", state_reason, row).first()) return;
    // Read after the hooks, which may have moved the cursor or changed the enemy.
    EnemyBattler* enemy = selectableEnemy();
    if (!enemy) return;
    replay(*ui_select);
    selected_enemy = current_menu_y;
    chooseEnemy(*enemy);
  } else if (Input->is("cancel", key)) {
    if (encounter->onEnemyCancel(state_reason, row)) return;
    if (!callEvent("onBattleEnemyCancel", state_reason, row).first()) stopAiming();
  } else if (const int step = stepOfKey(key, "up", "down"); step && !enemies_index.empty()) {
    if (!seekEnemy(step)) current_menu_y = row;
    // Where just one enemy can be chosen, the search comes round to the same row, and no sound is
    // played.
    if (current_menu_y != row) replay(*ui_move);
  }
}

void Battle::chooseEnemy(EnemyBattler& enemy) {
  // This state is asked first, whatever its reason. A reason that none of the branches knows
  // passes on to the next member without an action.
  if (state == State::XACTENEMYSELECT)
    pushXAction(enemy);
  else if (reasonIs(Reason::SPARE))
    pushAction("SPARE", enemy);
  else if (reasonIs(Reason::ACT))
    listActs(enemy);
  else if (reasonIs(Reason::ATTACK))
    pushAction("ATTACK", enemy);
  else if (!pushAimed(enemy))
    nextParty();
}

void Battle::pushXAction(EnemyBattler& enemy) {
  // A copy, so that the name taken from this enemy doesn't stay in the selected one.
  auto chosen = utils::call<ChosenXAction>("copy", *selected_xaction);
  if (chosen.isDefault()) chosen.name(enemy.getXAction(&member(current_selecting)));
  pushAction("XACT", enemy, chosen);
}

void Battle::listActs(EnemyBattler& enemy) {
  const auto choose = [this](EnemyBattler& enemy, BattleMenuItem item) { pushAction("ACT", enemy, item); };
  clearMenuItems();
  for (const EnemyAct& act : enemy.acts) {
    if (!isOffered(act)) continue;
    BattleMenuItem item;
    item.name(act.name()).tp(act.tp()).description(act.description().value_or("")).icons(act.icons());
    item.party(act.party().value_or(Array<std::string>())).color(act.color().value_or(Color()));
    // The enemy is bound here, and confirmMenu passes the entry when it calls the callback.
    // Without a highlight of its own, the act lights up its enemy.
    item.highlight(act.highlight() ? act.highlight() : Any(enemy)).callback(closure(choose, enemy));
    addMenuItem(item);
  }
  setState(State::MENUSELECT, Reason::ACT);
}

// To the member who chooses. An act whose helpers are here but can't act is still listed, in grey.
bool Battle::isOffered(const EnemyAct& act) {
  if (act.hidden()) return false;
  if (act.character() && act.character() != member(current_selecting).chara->id) return false;
  for (const std::string& id : act.party().value_or(Array<std::string>()))
    if (!getPartyIndex(id)) return false;
  return true;
}

// --- the list of the party

void Battle::enterPartySelect() {
  clearText();
  current_menu_y = 1;
}

void Battle::handlePartyKey(const std::string& key) {
  const int row = current_menu_y;
  if (Input->is("confirm", key)) {
    if (encounter->onPartySelect(state_reason, row)) return;
    if (callEvent("onBattlePartySelect", state_reason, row).first()) return;
    replay(*ui_select);
    // If the list was opened for neither a spell nor an item, the choice just goes on to the next
    // member.
    if (!pushAimed(party[current_menu_y])) nextParty();
  } else if (Input->is("cancel", key)) {
    if (encounter->onPartyCancel(state_reason, row)) return;
    if (!callEvent("onBattlePartyCancel", state_reason, row).first()) stopAiming();
  } else if (const int step = stepOfKey(key, "up", "down")) {
    replay(*ui_move);
    current_menu_y = stepRound(row, step, party.size());
  }
}

// --- for developers, with ctrl

void Battle::handleDebugKey(const std::string& key) {
  if (key == "h") {
    for (PartyBattler* battler : party) battler->heal(HUGE_VAL);
  } else if (key == "b") {
    for (PartyBattler* battler : party) battler->hurt(HUGE_VAL);
  } else if (key == "y") {
    Input->clear(std::nullopt, true);
    setState(State::VICTORY);
  } else if (key == "m") {
    music->isPlaying() ? music->pause() : music->resume();
  } else if (key == "f") {
    // Calls the hook directly, without finishing the waves or waiting for their canEnd.
    if (state == State::DEFENDING) encounter->onWavesDone();
  } else if (key == "j") {
    // The replacement is invisible, so pressing the key again does nothing.
    if (soul && soul->visible) hideSoulFromBullets();
  } else if (key == "k") {
    game().setTension(2 * game().getMaxTension(), true);
  } else if (key == "n") {
    NOCLIP = !NOCLIP;
  }
}

// It shatters, and one that nothing touches takes its place: waves that aim at a soul still find one.
void Battle::hideSoulFromBullets() {
  const auto [soul_x, soul_y] = soul->getPosition();
  soul->shatter(6);
  // spawnSoul makes a new soul only where none is set, so the pointer to a removed one has to go
  // first.
  if (soul && soul->isRemoved()) soul = nullptr;
  spawnSoul(soul_x, soul_y);
  // spawnSoul has just added a burst that would betray the new soul; this removes it, along with
  // others on the stage.
  for (HeartBurst* burst : game().stage->getAll<HeartBurst>()) burst->remove();
  soul->visible = false;
  soul->collidable = false;
}
