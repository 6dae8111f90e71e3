// What the party chooses in a battle: what a choice costs and takes at once, and how it is given back.
#include <set>

#include "engine/assets/assets.hpp"
#include "engine/core/events.hpp"
#include "engine/core/report.hpp"
#include "engine/game/battle/battle.hpp"
#include "engine/game/battle/battlecutscene.hpp"
#include "engine/game/battle/enemybattler.hpp"
#include "engine/game/battle/partybattler.hpp"
#include "engine/game/common/data/capitals.hpp"
#include "engine/game/common/data/inventory.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/common/data/spell.hpp"
#include "engine/game/effects/flashfade.hpp"
#include "engine/game/game.hpp"
#include "engine/mods/registry.hpp"
#include "engine/objects/sprite.hpp"
#include "engine/objects/timer.hpp"
#include "utils/maths.hpp"

namespace {

constexpr double power_act_shines = 7.0 / 30, power_act_casts = 24.0 / 30;  // seconds after it began

// Of the hooks that may refuse: no answer is no refusal.
bool isRefusal(const script::Any& answer) { return answer == script::Any(false); }

void changeTensionBy(double change) {
  if (change > 0) game().giveTension(change);
  if (change < 0) game().removeTension(-change);
}

BattleAction withExtra(BattleAction action, const std::optional<script::Table>& extra) {
  if (extra) extra->each([&](const script::Any& key, const script::Any& value) { action.set(key, value); });
  return action;
}

void showReady(PartyBattler& battler, BattleAction& action) {
  const bool helps = action.action() == BattleAction::Kind::SKIP && action.reason();
  const std::string name = smallLetters(BattleAction::nameOf(helps ? *action.reason() : action.action()));
  battler.setAnimation("battle/" + name + "_ready");
  action.icon(name);
}

Item* itemOf(const BattleAction& action) {
  return action.action() == BattleAction::Kind::ITEM ? action.data().object<Item>() : nullptr;
}
Spell* spellOf(const BattleAction& action) {
  return action.action() == BattleAction::Kind::SPELL ? action.data().object<Spell>() : nullptr;
}

}  // namespace

// --- choosing

void Battle::pushAction_(std::string kind, Any aim, std::optional<Table> data, std::optional<int> character_id,
                         std::optional<Table> extra) {
  const int index = character_id.value_or(current_selecting);
  const State before = state;
  commitAction(member(index), kind, aim, data, extra);
  if (index != current_selecting || !isRunning()) return;
  if (state == before)
    nextParty();
  else if (hasCutscene())  // of the item's or the spell's own hook
    goOn(closure([this] { nextParty(); }));
}

void Battle::pushForcedAction_(PartyBattler& battler, std::string kind, Any aim, std::optional<Table> data,
                               std::optional<Table> extra) {
  BattleChoice choice{data.value_or(Table())};
  choice.cancellable(false);
  pushAction(kind, aim, choice, indexOf(battler), extra);
}

int Battle::indexOf(PartyBattler& battler) {
  const std::optional<int> index = getPartyIndex(battler.chara->id);
  if (!index) script::fail(battler.chara->getName() + " isn't in this battle");
  return *index;
}

// The party indexes of the others who take part in a member's action. Ids of members who aren't here are passed over.
std::vector<int> Battle::helpers(int actor, const MemberIds& ids) {
  std::vector<int> found;
  if (!ids) return found;
  for (const std::string& id : *ids)
    if (const std::optional<int> index = getPartyIndex(id); index && *index != actor) found.push_back(*index);
  return found;
}

bool Battle::isForced(int index) const {
  const MaybeAction action = character_actions[index];
  return action && action->isForced();
}

// Whether the member has an action that no choice may replace, or helps with one.
bool Battle::isBound(int index) const {
  const MaybeAction action = character_actions[index];
  return action && (action->isForced() || isForced(action->act_parent().value_or(0)));
}

// What would be left if these members gave up their choices, as they do for somebody who needs their help.
double Battle::tensionWithout(const std::vector<int>& members) const {
  std::set<int> choosers;
  for (const int index : members)
    if (const MaybeAction action = character_actions[index]) choosers.insert(action->act_parent().value_or(index));
  double left = game().getTension();
  for (const int index : choosers)
    if (const MaybeAction action = character_actions[index]) left -= action->tp_gain();
  return left;
}

void Battle::commitAction_(PartyBattler& battler, std::string name, Any aim, std::optional<Table> data,
                           std::optional<Table> extra) {
  using Kind = BattleAction::Kind;
  const BattleChoice choice{data.value_or(Table())};
  const Kind kind = capitals(name) == "XACT" ? Kind::ACT : Any(capitals(name)).to<Kind>();
  const int actor = indexOf(battler);
  const std::vector<int> others = helpers(actor, choice.party());
  if (!battler.isActive() || std::ranges::any_of(others, [&](int index) { return isBound(index); })) return;
  if (const MaybeAction earlier = character_actions[actor]; earlier && earlier->action() != Kind::SKIP)
    removeAction(actor);  // a script chooses for somebody who has chosen

  const double tension = game().getTension();
  const double change = choice.tp() == 0 ? 0 : utils::clamp(-choice.tp(), -tension, game().getMaxTension() - tension);

  const auto recordFor = [&](int index) {
    BattleAction action;
    return action.character_id(index)
        .name(choice.name())
        .target(aim)
        .data(choice.data())
        .cancellable(choice.cancellable());
  };
  BattleAction action = withExtra(recordFor(actor).action(kind).party(choice.party()).tp(change), extra);
  commitSingleAction(action);
  action.tp_gain(game().getTension() - tension);
  for (const int index : others) {
    if (const MaybeAction own = character_actions[index]; own && own->act_parent() != actor)
      removeAction(own->act_parent().value_or(index));
    commitSingleAction(withExtra(recordFor(index).action(Kind::SKIP).reason(kind).act_parent(actor), extra));
  }
}

void Battle::commitSingleAction_(BattleAction action) {
  PartyBattler& battler = member(action.character_id());
  battler.action = action;
  character_actions.set(action.character_id(), action);
  if (callEvent("onBattleActionCommit", action, action.action(), battler, action.target()).first()) return;

  Item* item = itemOf(action);
  if (item) reserveItem(battler, action, *item);
  if (Spell* spell = spellOf(action)) {
    action.tp_unpaid(isRefusal(spell->onSelect(battler, action.target())));
    if (action.tp_unpaid()) return;
  }
  changeTensionBy(action.tp());
  if (action.action() != BattleAction::Kind::ITEM || (item && !item->instant)) showReady(battler, action);
}

bool Battle::hasAction_(std::optional<int> character_id) {
  return character_actions[character_id.value_or(0)].has_value();
}

// The light world has one bag for everything, also for what isn't there to be used up.
static bool outlastsBattles(Item& item) { return item.light && (item.type != "item" || !item.actsInBattle()); }

// The item leaves the inventory when it is chosen, so that the next member can't choose it too.
void Battle::reserveItem(PartyBattler& battler, BattleAction& action, Item& item) {
  const bool kept = isRefusal(item.onBattleSelect(battler, action.target())) || outlastsBattles(item);
  action.consumed(!kept);
  if (kept) return;
  Inventory& inventory = *game().inventory;
  auto [storage, index] = inventory.getItemIndex(item);
  if (storage && index) {  // else a script gave it, and it never was in there
    if (item.hasResultItem()) {
      if (!action.result_item()) action.result_item(item.createResultItem());
      inventory.setItem(storage, *index, action.result_item());
    } else {
      inventory.removeItem(item);
    }
    for (const lua_Integer taken : placesTaken(storage, action))
      if (taken <= *index) ++*index;
  }
  action.item_storage(storage).item_index(index);
}

void Battle::releaseItem(PartyBattler& battler, const BattleAction& action, Item& item) {
  Inventory& inventory = *game().inventory;
  if (action.consumed() && action.item_storage() && action.item_index()) {
    if (const Any result = action.result_item()) {
      for (int index = 1; index <= party.size(); ++index)  // who chose what it leaves behind has to choose again
        if (const MaybeAction other = character_actions[index]; other && other->data() == result) removeAction(index);
      inventory.replaceItem(result, item);  // unless that is eaten already
    } else {
      lua_Integer index = *action.item_index();
      for (const lua_Integer taken : placesTaken(action.item_storage(), action))
        if (taken < *action.item_index()) --index;
      inventory.addItemTo(action.item_storage(), index, item);
    }
  }
  item.onBattleDeselect(battler, action.target());
}

// Where the other items lay that are missing in a sorted storage because they were chosen, in order.
std::vector<lua_Integer> Battle::placesTaken(const Any& storage, const BattleAction& except) const {
  std::vector<lua_Integer> places;
  if (!game().inventory->getStorage(storage).sorted()) return places;
  for (int index = 1; index <= party.size(); ++index) {
    const MaybeAction action = character_actions[index];
    if (action && !(*action == except) && action->consumed() && action->item_storage() == storage &&
        !action->result_item() && action->item_index())
      places.push_back(*action->item_index());
  }
  std::ranges::sort(places);
  return places;
}

// --- undoing

void Battle::removeAction_(std::optional<int> character_id) {
  const MaybeAction action = character_actions[character_id.value_or(0)];
  if (!action) return;
  removeSingleAction(*action);
  for (const int index : helpers(character_id.value_or(0), action->party()))
    if (const MaybeAction help = character_actions[index]) removeSingleAction(*help);
}

void Battle::removeSingleAction_(BattleAction action) {
  PartyBattler& battler = member(action.character_id());
  // The act that a helper serves waits for the end of their pose once it has begun.
  const bool keeps_pose = std::ranges::any_of(
      currentGroup(), [&](const BattleAction& begun) { return begun.character_id() == action.act_parent(); });
  if (!callEvent("onBattleActionUndo", action, action.action(), battler, action.target()).first()) {
    if (!keeps_pose) battler.setAnimation("battle/idle");
    if (!action.tp_unpaid()) changeTensionBy(-action.tp());
    if (Item* item = itemOf(action)) releaseItem(battler, action, *item);
    if (Spell* spell = spellOf(action)) spell->onDeselect(battler, action.target());
  }
  battler.action = nullptr;
  character_actions.set(action.character_id(), {});
}

// One choice may have replaced others, so the whole party goes back to how it stood before the last one. What was
// forced meanwhile stays, and who fell meanwhile chooses nothing. All is given back first: what one choice takes again
// may be what another held.
void Battle::restoreChoices(Array<MaybeAction> snapshot) {
  for (int index = 1; index <= party.size(); ++index) {
    const MaybeAction now = character_actions[index];
    if (now == snapshot[index]) continue;
    if (now && now->isForced())
      snapshot.set(index, now);
    else if (now)
      removeSingleAction(*now);
  }
  for (int index = 1; index <= party.size(); ++index)
    if (const MaybeAction before = snapshot[index]; before && before != character_actions[index])
      if (member(index).isActive()) commitSingleAction(*before);
}

// The turn is over before the item's turn came. An instant one did its work when it was chosen.
void Battle::returnUnusedItem(const BattleAction& action) {
  if (Item* item = itemOf(action); item && !item->instant) releaseItem(member(action.character_id()), action, *item);
}

void Battle::dropQueue() {
  for (const BattleAction& action : currentGroup())
    if (!isFinished(action) && !action.used()) returnUnusedItem(action);
  for (int index = 1; index <= party.size(); ++index)
    if (const MaybeAction action = character_actions[index]) returnUnusedItem(*action);
  character_actions.clear();
}

// --- what content adds

void Battle::powerAct_(Any spell_or_id, PartyBattler& battler, std::string user, Any aim) {
  PartyBattler* caster = getPartyBattler(user);
  if (!caster) return reportError("Invalid power act user: " + user);
  const Any spell = spell_or_id.isText() ? Registry->createSpell(spell_or_id) : spell_or_id;
  if (!aim) aim = getTargetForItem(spell, caster);

  const std::string name = caster->chara->getName();
  setActText("* Your soul shined its power on\n" + (name == "Pellam" ? capitals(name) : name) + "!", true);

  const auto shine = [this](PartyBattler& battler, PartyBattler& caster) {
    Assets->playSound("boost");
    battler.flash();
    caster.flash();
    showSoulShine();
  };
  const auto cast = [this](Any spell, PartyBattler& caster, std::string user, Any aim) {
    pushAction("SPELL", aim, BattleChoice().data(spell).tp(0), indexOf(caster));
    markAsFinished(MaybeAction(), Array<std::string>{user});
  };
  timer->after(power_act_shines, closure(shine, battler, caster));
  timer->after(power_act_casts, closure(cast, spell, caster, user, aim));
}

void Battle::showSoulShine() {
  const auto [soul_x, soul_y] = getSoulLocation();
  auto* shine = script::make<Sprite>("effects/soulshine", soul_x, soul_y);
  shine->setOrigin(0.25, 0.25);
  shine->setScale(2);
  shine->play(1.0 / 30, false, closure([](Sprite& shine) { shine.remove(); }, shine));
  addChild(*shine);
}

void Battle::registerXAction_(std::string id, std::string name, std::optional<std::string> description, Number tp) {
  RegisteredXAction entry;
  entry.name(name).description(description).party(id).tp(tp.value_or(0)).set("short", false);
  if (PartyBattler* owner = getPartyBattler(id)) entry.color(owner->chara->getXActColor());
  xactions.add(entry);
}
