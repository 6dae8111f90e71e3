// What a change of a battle's state does, and in which order.
#include "engine/game/battle/battle.hpp"
#include "engine/game/battle/encounter.hpp"
#include "engine/game/battle/partybattler.hpp"
#include "engine/game/battle/ui/battleui.hpp"
#include "engine/game/common/data/actorsprite.hpp"

namespace {

// The states that arena and soul don't outlast. Texts, cutscenes and the states of mods leave them where they are.
bool closesArena(Battle::State state) {
  using enum Battle::State;
  constexpr Battle::State closing[] = {DEFENDINGEND, TRANSITIONOUT,   ACTIONSELECT, VICTORY,    INTRO,    ACTIONS,
                                       ENEMYSELECT,  XACTENEMYSELECT, PARTYSELECT,  MENUSELECT, ATTACKING};
  return std::ranges::count(closing, state) > 0;
}

// The states of texts and scenes, from which the battle comes back to the one before.
bool interrupts(Battle::State state) { return state == Battle::State::BATTLETEXT || state == Battle::State::CUTSCENE; }

bool isMenu(Battle::State state) {
  using enum Battle::State;
  return state == MENUSELECT || state == ENEMYSELECT || state == XACTENEMYSELECT || state == PARTYSELECT;
}

bool isChoice(Battle::State state) { return state == Battle::State::ACTIONSELECT || isMenu(state); }

// The states that somebody has to be there for: a choice, an answer, a wave.
bool needsEnemies(Battle::State state) {
  using enum Battle::State;
  constexpr Battle::State against_somebody[] = {ACTIONSELECT,    MENUSELECT,     ENEMYSELECT,
                                                XACTENEMYSELECT, PARTYSELECT,    ENEMYDIALOGUE,
                                                DIALOGUEEND,     DEFENDINGBEGIN, DEFENDING};
  return std::ranges::count(against_somebody, state) > 0;
}

}  // namespace

void Battle::setState_(State next, Any reason) {
  const script::Level level("the battle's states set each other without end");
  if (!isRunning()) return;
  if (next == State::ENEMYDIALOGUE || next == State::DEFENDINGBEGIN) over = false;  // a script fights on
  if (over && next == State::VICTORY) return;                                       // it is won once
  // A text or a scene of the turn that was cut short has ended, or a script asks for a choice against nobody.
  if (over && (next == State::ACTIONS || (needsEnemies(next) && isEmptied()))) return leaveOnceRead();
  if (!interrupts(next)) {  // somebody has moved the battle on
    after_text_ = nullptr;
    next_step_ = nullptr;
    scene_end_ = nullptr;
  } else if (!interrupts(state)) {
    interrupted_reason_ = state_reason.get();
  }
  const State old = std::exchange(state, next);
  state_reason = reason;
  onStateChange(old, next);
}

void Battle::onStateChange_(State old, State next) {
  if (encounter->beforeStateChange(old, next) || !isRunning()) return;
  if (state == next) return changeState(old, next);
  // A text or a scene of the hook comes before the new state. Any other state comes in its place.
  if (isInterrupted() && !interrupts(next))
    onceFree(closure([this](State old, State next) { changeState(old, next); }, old, next));
}

void Battle::changeState(State old, State next) {
  const bool wave_ended = reasonIs(Reason::WAVEENDED);
  const bool comes_back = std::exchange(coming_back_to_, State::NONE) == next;
  if (!(comes_back ? resume(next) : enter(next)) || !isRunning()) return;
  const bool waves_go_on = closesArena(next) && !closeArena();
  const bool cut_short = old == State::DEFENDINGBEGIN && next == State::DEFENDINGEND && wave_ended;  // by a squish
  const bool defence_over = cut_short || (old == State::DEFENDING && next != State::DEFENDINGBEGIN);
  if (defence_over && !waves_go_on) endWaves(wave_ended);
  if (isRunning()) encounter->onStateChange(old, next);
}

// The work of a new state. False ends the change there: nothing is cleaned up, and the encounter doesn't hear of it.
bool Battle::enter(State next) {
  switch (next) {
    case State::INTRO:
      enterIntro();
      break;
    case State::ACTIONSELECT:
      return enterActionSelect();
    case State::MENUSELECT:
      enterMenuSelect();
      break;
    case State::ENEMYSELECT:
    case State::XACTENEMYSELECT:
      return enterEnemySelect();
    case State::PARTYSELECT:
      enterPartySelect();
      break;
    case State::ACTIONS:
      enterActions();
      break;
    case State::ATTACKING:
      enterAttacking();
      break;
    case State::ENEMYDIALOGUE:
      enterEnemyDialogue();
      break;
    case State::DIALOGUEEND:
      enterDialogueEnd();
      break;
    case State::DEFENDINGBEGIN:
      return enterDefendingBegin();
    case State::DEFENDING:
      enterDefending();
      break;
    case State::VICTORY:
      enterVictory();
      break;
    case State::TRANSITIONOUT:
      enterTransitionOut();
      break;
    default:
      break;
  }
  return true;
}

// Where a text or a scene has interrupted a state, the battle goes on with it and doesn't begin it anew.
bool Battle::resume(State next) {
  switch (next) {
    case State::INTRO:
    case State::ENEMYDIALOGUE:
    case State::VICTORY:
      return true;
    case State::ACTIONSELECT:
      if (!party[current_selecting]) return enterActionSelect();
      restoreEncounterText();
      return true;
    case State::ATTACKING:
      resumeAttack();
      return true;
    case State::DIALOGUEEND:  // its hook began a scene, and nothing else
      setState(State::DEFENDINGBEGIN);
      return false;
    case State::DEFENDINGBEGIN:
      setState(State::DEFENDING);
      return false;
    case State::DEFENDING:
      if (!finished_waves) return true;
      setState(State::DEFENDINGEND, Reason::WAVEENDED);  // the same
      return false;
    case State::TRANSITIONOUT:
      if (battle_ui) battle_ui->transitionOut();
      return true;
    default:
      return enter(next);
  }
}

bool Battle::isChoosing() const { return isChoice(state); }

// --- steps that a script may come between

bool Battle::isUnderWay(State interruption) {
  return interruption == State::CUTSCENE ? hasCutscene() : interruption == State::BATTLETEXT && after_text_;
}

bool Battle::isInterrupted() { return isUnderWay(state); }

void Battle::onceFree(const Function& step) {
  if (!isInterrupted()) return void(step());
  next_step_ = step;
}

void Battle::goOn(const Function& step) {
  if (!over && isRunning()) onceFree(step);
}

void Battle::goOnTo(State next, Any reason) {
  const auto change = [this](State next, Any reason) { setState(unlessWon(next), reason); };
  goOn(closure(change, next, reason));
}

// One text may follow another, or a scene a text: the way back from there leads to what the first one has interrupted.
Battle::State Battle::unlessRead(State before) const {
  return before == State::BATTLETEXT && !after_text_ ? before_text_ : before;
}

void Battle::comeBack(State before, Any reason) {
  before = unlessRead(before);
  if (before == State::BATTLETEXT && after_text_ && !isTextStanding()) return void(after_text_.call());
  const State next = unlessWon(before);
  if (next_step_ && !isUnderWay(before) && next == before) {
    const Function step = *next_step_;
    next_step_ = nullptr;
    state = before;  // as if the hook had only just returned
    state_reason = interrupted_reason_.get();
    return void(step());
  }
  coming_back_to_ = next == before ? next : State::NONE;              // a victory in its place is a new one
  setState(next, isMenu(next) ? interrupted_reason_.get() : reason);  // a menu knows by it what it was opened for
  coming_back_to_ = State::NONE;
}

// --- the last enemy may leave at any time

bool Battle::isEmptied() { return !defeated_enemies.empty() && !firstActiveEnemy(); }
bool Battle::isWon() { return !over && isEmptied(); }
Battle::State Battle::unlessWon(State next) { return needsEnemies(next) && isWon() ? State::VICTORY : next; }

// Only in the state in which that happened, or another of the menus: a script may begin a wave when nobody is left.
void Battle::winIfEmptied() {
  const State emptied = std::exchange(emptied_in_, State::NONE);
  const bool goes_on = emptied == state || (isChoice(emptied) && isChoice(state));
  if (goes_on && unlessWon(state) != state) setState(State::VICTORY);
}

void Battle::setSubState_(std::string next, Any reason) {
  const std::string old = std::exchange(substate, next);
  substate_reason = reason;
  onSubStateChange(old, next);
}

void Battle::onSubStateChange_(std::string old, std::string next) {
  if (old != "ACT" || next == "ACT") return;
  for (PartyBattler* battler : party)
    if (isPlaying(*battler, "battle/act")) battler->setAnimation("battle/act_end");
}

bool Battle::isPlaying(PartyBattler& battler, const std::string& animation) {
  const auto* sprite = script::castTo<ActorSprite>(battler.sprite);
  return sprite && sprite->anim.get() == Any(animation);
}
