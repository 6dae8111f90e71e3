// How a battle performs what the party chose: group by group, and within a group one action after the other.
//
// Nothing here waits. An action that takes time is finished by a callback, of its animation, its text or its cutscene,
// and every finish asks for the next action.
#include "engine/core/events.hpp"
#include "engine/core/report.hpp"
#include "engine/game/battle/arenamask.hpp"
#include "engine/game/battle/battle.hpp"
#include "engine/game/battle/encounter.hpp"
#include "engine/game/battle/enemybattler.hpp"
#include "engine/game/battle/partybattler.hpp"
#include "engine/game/battle/ui/actionbox.hpp"
#include "engine/game/battle/ui/battleui.hpp"
#include "engine/game/battle/ui/tensionbar.hpp"
#include "engine/game/common/data/actor.hpp"
#include "engine/game/common/data/capitals.hpp"
#include "engine/game/common/data/item.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/common/data/spell.hpp"
#include "engine/mods/advice.hpp"
#include "engine/objects/timer.hpp"

namespace {

// The members of a finished action whose end animations still run.
struct EndingAction : script::Table {
  KEY(BattleAction, action)
  KEY(int, waiting)
};

bool listsKind(const script::Any& group, BattleAction::Kind kind) {
  for (const script::Any& entry : group.to<script::Array<script::Any>>("a group of the action order"))
    if (entry == script::Any(kind)) return true;
  return false;
}

// The first answer of the mod or, after it, of a library.
script::Any askModsToPerform(const BattleAction& action, PartyBattler& battler) {
  script::Any answer = Vantora->modCall("onBattleAction", action, action.action(), battler, action.target());
  for (const script::Any& library : libraryIds())
    if (answer.absent())
      answer = Vantora->libCall(library, "onBattleAction", action, action.action(), battler, action.target());
  return answer;
}

}  // namespace

// --- groups

void Battle::enterActions() {
  clearText();
  if (!reasonIs(Reason::DONTPROCESS)) tryProcessNextAction();
}

void Battle::processCharacterActions_() {
  if (state != State::ACTIONS) setState(State::ACTIONS, Reason::DONTPROCESS);
  current_action_index = 1;
  for (const Any& group : actionOrder()) {
    if (!processActionGroup(group)) continue;
    tryProcessNextAction();
    return;
  }
  setSubState("NONE");
  setState(State::ATTACKING);
}

// What no group names stays queued: attacks for the attack bars, DEFEND for the end of the enemies' dialogue.
std::vector<script::Any> Battle::actionOrder() {
  using Kind = BattleAction::Kind;
  Any order = Array<Any>{Kind::ACT, Array<Kind>{Kind::SPELL, Kind::ITEM, Kind::SPARE}};
  for (const Any& library : libraryIds())
    if (const Any own = Vantora->libCall(library, "getActionOrder", order, encounter)) order = own;
  if (const Any own = Vantora->modCall("getActionOrder", order, encounter)) order = own;
  auto groups = order.to<std::vector<Any>>("the answer of getActionOrder");
  groups.push_back(Kind::SKIP);
  return groups;
}

bool Battle::processActionGroup_(Any group) {
  bool began = false;
  for (int index = 1; index <= party.size(); ++index) {
    const MaybeAction action = character_actions[index];
    if (!action) continue;
    if (group == Any(action->action())) {
      began = true;
      beginAction(*action);
    } else if (!group.isText() && listsKind(group, action->action())) {
      character_actions.set(index, {});
      beginAction(*action);
      return true;
    }
  }
  if (group.isText())
    for (const BattleAction& action : current_actions) character_actions.set(action.character_id(), {});
  return began;
}

void Battle::tryProcessNextAction_() {
  const script::Level level("the battle's actions bring each other without end");
  if (state != State::ACTIONS || processing_action || over) return;
  if (current_actions.empty()) return processCharacterActions();
  for (; current_action_index <= current_actions.size(); ++current_action_index) {
    const BattleAction action = current_actions[current_action_index];
    if (isFinished(action)) continue;
    processing_action = action;
    perform(action);
    return;
  }
}

// A copy: finishing an action changes the list.
std::vector<BattleAction> Battle::currentGroup() const {
  return Any::of(current_actions).to<std::vector<BattleAction>>();
}

// --- one action

void Battle::beginAction_(BattleAction action) {
  PartyBattler& battler = member(action.character_id());
  current_actions.add(action);
  if (state == State::ACTIONS) setSubState(BattleAction::nameOf(action.action()));
  if (callEvent("onBattleActionBegin", action, action.action(), battler, action.target()).first()) return;
  if (action.action() != BattleAction::Kind::ACT) return;
  battler.setAnimation("battle/act");
  if (auto* enemy = action.target().object<EnemyBattler>()) enemy->onActStart(&battler, action.name());
}

void Battle::perform(const BattleAction& action) {
  seconds_without_end = 0;
  if (callOr(finisher(action), [&] { return processAction(action); })) finishAction(action);
}

EnemyBattler* Battle::retargetEnemy_() {
  for (EnemyBattler* enemy : enemies)
    if (!enemy->done_state) return enemy;
  return nullptr;
}

// An action that was aimed at an enemy who has left meanwhile goes to the first one who is still there. False if
// nobody is.
bool Battle::keepAim(BattleAction action) {
  EnemyBattler* next = retargetEnemy();
  const auto* aimed = action.target().object<EnemyBattler>();
  if (next && aimed && aimed->done_state) action.target(next);
  if (!next && action.isAttack()) cancel_attack = true;
  return next;
}

script::Any Battle::processAction_(BattleAction action) {
  using Kind = BattleAction::Kind;
  if (!party[action.character_id()]) return true;  // a script has taken the member out of the party
  PartyBattler& battler = member(action.character_id());
  const Any chosen = action.target();
  if (!keepAim(action)) {
    returnUnusedItem(action);
    return true;
  }
  if (const Any answer = askModsToPerform(action, battler); !answer.absent()) return answer;

  switch (action.action()) {
    case Kind::ATTACK:
    case Kind::AUTOATTACK:
      swing(battler, action);
      break;
    case Kind::ACT:
      // Nobody ends one that has gone on to an enemy who doesn't know it, unless that one answers it.
      return !performAct(battler, action) && !(action.target() == chosen) && !isKnown(action) &&
             state == State::ACTIONS && !isFinished(action);
    case Kind::SPELL:
      performSpell(battler, action);
      break;
    case Kind::ITEM:
      performItem(battler, action);
      break;
    case Kind::SPARE:
      performSpare(battler, action);
      break;
    case Kind::DEFEND:
      performDefend(battler);
      break;
    case Kind::SKIP:
      return true;
    default:
      warn("Unhandled battle action: " + BattleAction::nameOf(action.action()));
      return true;
  }
  return false;
}

// Whether the menus offer it against the enemy that it is aimed at.
bool Battle::isKnown(const BattleAction& act) {
  if (!act.name()) return false;
  for (const RegisteredXAction& xaction : xactions)
    if (xaction.name() == act.name()) return true;
  auto& enemy = act.target().need<EnemyBattler>();
  return enemy.getAct(*act.name()) || enemy.getXAction(&member(act.character_id())) == act.name();
}

bool Battle::isShortAct(const BattleAction& action) {
  auto* enemy = action.target().object<EnemyBattler>();
  PartyBattler* battler = party[action.character_id()];
  if (action.action() != BattleAction::Kind::ACT || !enemy || !battler || !action.name()) return false;
  if (const auto act = enemy->getAct(*action.name()); act && act->isShort()) return true;
  return enemy->getXAction(battler) == action.name() && enemy->isXActionShort(battler);
}

// Short acts are answered together; a lone one like any other act. False if the enemy answers nothing.
bool Battle::performAct(PartyBattler& battler, const BattleAction& action) {
  short_actions.clear();
  bool is_short = false;
  for (const BattleAction& other : currentGroup()) {
    if (!isShortAct(other)) continue;
    short_actions.add(other);
    is_short = is_short || other == action;
  }
  if (is_short && short_actions.size() > 1) {
    performShortActs();
    return true;
  }
  const Any text = action.target().need<EnemyBattler>().onAct(&battler, action.name());
  if (!text) return false;
  const Function show = closure([this](Any text) { setActText(text); }, text);
  if (isSpeaking())
    goOn(show);
  else if (!over)
    show();  // also over a scene without words, which may wait for it to be read
  return true;
}

// An act whose onAct answers no text is ended later by the content. Where nothing is there that could do so, nor a
// script that ends acts itself, such as after a key, its author has forgotten to, or has misspelt its name.
void Battle::watchAct() {
  const auto action = processing_action.get().as<BattleAction>();
  const auto* enemy = action ? action->target().object<EnemyBattler>() : nullptr;
  if (!enemy || action->action() != BattleAction::Kind::ACT) return;
  if (!standsStill() || advice::isUsed("finishAction")) return;
  warnOnce(
      "The act \"" + action->name().value_or("") + "\" of the enemy \"" + enemy->id.value_or(enemy->name) +
      "\" doesn't end: its onAct must return a text for that name, or end it with startActCutscene or finishAction");
}

bool Battle::standsStill() {
  seconds_without_end = goesOnByItself() ? 0 : seconds_without_end + DT;
  return seconds_without_end >= patience;
}

// A text, a job of the timer, or an object that isn't in every battle.
bool Battle::goesOnByItself() {
  if (!timer->timer.empty() || hasText()) return true;
  return std::ranges::any_of(children.copy(), [&](Object* child) {
    return child != timer && child != mask && child != battle_ui && child != tension_bar &&
           !script::castTo<Battler>(child);
  });
}

void Battle::performShortActs() {
  std::vector<std::string> lines;
  for (const BattleAction& action : short_actions) {
    if (!isRunning()) return;
    auto& enemy = action.target().need<EnemyBattler>();
    if (const Any line = enemy.onShortAct(member(action.character_id()), action.name()))
      lines.push_back(line.to<std::string>("the answer of onShortAct"));
  }
  goOn(closure([this](std::vector<std::string> lines) { shortActText(lines); }, lines));
}

void Battle::performSpell(PartyBattler& battler, const BattleAction& action) {
  clearText();
  action.data().need<Spell>().onStart(battler, action.target());
}

// The text comes before the animation: one that the actor lacks ends at once, and the next action would begin under
// this one's text.
void Battle::announce(PartyBattler& battler, const std::string& animation, const Any& text, const Function& perform) {
  const auto show = [this](PartyBattler& battler, std::string animation, Any text, Function perform) {
    if (text) battleText(text);
    battler.setAnimation(animation, perform);
  };
  goOn(closure(show, battler, animation, text, perform));
}

void Battle::performItem(PartyBattler& battler, const BattleAction& action) {
  Item& item = action.data().need<Item>();
  if (item.instant) return finishAction(action);
  const auto use = [this](PartyBattler& battler, BattleAction action, Item& item) {
    if (over) return;
    action.used(true);
    const Any answer = callOr(finisher(action), [&] { return item.onBattleUse(battler, action.target()); });
    if (answer || answer.absent()) finishAction(action);
  };
  const Any text = item.getBattleText(battler, action.target());
  announce(battler, "battle/item", text, closure(use, battler, action, item));
}

void Battle::performSpare(PartyBattler& battler, const BattleAction& action) {
  auto& enemy = action.target().need<EnemyBattler>();
  const bool works = enemy.canSpare();
  const auto offer = [this](PartyBattler& battler, BattleAction action, EnemyBattler& enemy, bool works) {
    callOr(finisher(action), [&] { return Any(enemy.onMercy(&battler)); });
    if (!works && !over) enemy.mercyFlash();
    finishAction(action);
  };
  const Any text = enemy.getSpareText(battler, works);
  announce(battler, "battle/spare", text, closure(offer, battler, action, enemy, works));
}

// The next turn finishes it.
void Battle::performDefend(PartyBattler& battler) {
  battler.setAnimation("battle/defend");
  battler.defending = true;
}

// --- finishing

script::Function Battle::finisher(const BattleAction& action) {
  return closure([this](BattleAction action) { finishAction(action); }, action);
}

bool Battle::isFinished(const BattleAction& action) const { return processed_action[action]; }

// Nobody waits for a member whom a script has taken out of the party.
bool Battle::allActionsDone_() {
  const auto is_over = [&](const BattleAction& action) { return isFinished(action) || !party[action.character_id()]; };
  return std::ranges::all_of(currentGroup(), is_over);
}

void Battle::finishAction_(MaybeAction action, MemberIds keep_animation) {
  endFollowUp();
  if (!action) action = getCurrentAction();
  if (!action || !isRunning()) return;
  processed_action.set(*action, true);
  if (processing_action.get() == *action) processing_action = false;
  if (!allActionsDone()) return tryProcessNextAction();
  for (const BattleAction& finished : currentGroup()) wrapUp(finished, keep_animation);
}

// The action leaves its group when the end animations of all who took part are over.
void Battle::wrapUp(const BattleAction& action, const MemberIds& keep_animation) {
  const auto oneLess = [this](EndingAction ending) {
    ending.waiting(ending.waiting() - 1);
    if (ending.waiting() != 0) return;
    current_actions.removeIf([&](const BattleAction& other) { return other == ending.action(); });
    tryProcessNextAction();
  };
  if (!party[action.character_id()]) return oneLess(EndingAction().action(action).waiting(1));
  const std::vector<int> others = helpers(action.character_id(), action.party());
  const Function ended = closure(oneLess, EndingAction().action(action).waiting(int(others.size()) + 1));

  const auto keeps = [&](PartyBattler& battler) {
    for (const std::string& id : keep_animation.value_or(Array<std::string>()))
      if (battler.chara->id == id) return true;
    return false;
  };
  const auto end = [&](PartyBattler& battler) {
    if (keeps(battler))
      ended();
    else
      endActionAnimation(battler, action, ended);
  };
  PartyBattler& actor = member(action.character_id());
  for (const int index : others) end(member(index));
  end(actor);
  if (action.action() == BattleAction::Kind::DEFEND) actor.defending = false;
  callEvent("onBattleActionEnd", action, action.action(), actor, action.target(), keeps(actor));
}

void Battle::endActionAnimation_(PartyBattler& battler, BattleAction action, Function callback) {
  const auto resetHead = [this](PartyBattler& battler, Function callback) {
    if (auto own = battler.action.get().as<BattleAction>()) own->icon({});
    if (ActionBox* box = boxOf(battler)) box->resetHeadIcon();
    if (callback) callback();
  };
  const Function ended = closure(resetHead, battler, callback);
  if (callEvent("onBattleActionEndAnimation", action, action.action(), battler, action.target(), ended, callback)
          .first())
    return;

  if (!action.isAttack()) {  // attackers hold their pose until resetAttackers
    const std::string pose = "battle/" + smallLetters(BattleAction::nameOf(action.action()));
    // The callback of a missing animation would run before the battler is idle, and the next action with it.
    if (isPlaying(battler, pose) && battler.actor->getAnimation(pose + "_end")) {
      battler.setAnimation(pose + "_end", ended);
      return;
    }
    battler.setAnimation("battle/idle");
  }
  ended();
}

void Battle::markAsFinished_(MaybeAction action, MemberIds keep_animation) {
  if (state != State::BATTLETEXT) return finishAction(action, keep_animation);
  should_finish_action = true;
  on_finish_action = action;
  on_finish_keep_animation = keep_animation;
}

void Battle::finishActionBy_(PartyBattler* battler) {
  endFollowUp();
  for (const BattleAction& action : currentGroup())
    if (party[action.character_id()] == battler) finishAction(action);
}

void Battle::finishAllActions_() {
  endFollowUp();
  for (const BattleAction& action : currentGroup()) finishAction(action);
}

// --- questions

Battle::MaybeAction Battle::getCurrentAction_() {
  return Any::of(current_actions)[current_action_index].as<BattleAction>();
}

std::vector<BattleAction> Battle::getCurrentActing_() {
  std::vector<BattleAction> acts = currentGroup();
  std::erase_if(acts, [](const BattleAction& action) { return action.action() != BattleAction::Kind::ACT; });
  return acts;
}

Battle::MaybeAction Battle::getActionBy_(PartyBattler* battler, bool ignore_current) {
  for (int index = 1; index <= party.size(); ++index)
    if (party[index] == battler && character_actions[index]) return character_actions[index];
  if (ignore_current) return {};
  for (const BattleAction& action : current_actions)
    if (party[action.character_id()] == battler) return action;
  return {};
}

void Battle::clearActionIcon_(PartyBattler* battler) {
  if (MaybeAction action = battler ? getActionBy(battler) : getCurrentAction()) action->icon({});
}

ActionBox* Battle::boxOf(PartyBattler& battler) {
  return battle_ui ? battle_ui->action_boxes[getPartyIndex(battler.chara->id).value_or(0)] : nullptr;
}
