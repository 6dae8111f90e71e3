// What a change of a battle's state does, and in which order.
#include "engine/game/battle/battle.hpp"
#include "engine/game/battle/encounter.hpp"
#include "engine/game/battle/partybattler.hpp"
#include "engine/game/battle/ui/battleui.hpp"
#include "engine/game/common/data/actorsprite.hpp"

namespace {

// The states that the enemies' words, arena and soul don't outlast. Texts, cutscenes and the states of mods leave them
// where they are.
bool endsEnemiesTurn(Battle::State state) {
  using enum Battle::State;
  constexpr Battle::State closing[] = {DEFENDINGEND, TRANSITIONOUT,   ACTIONSELECT, VICTORY,    INTRO,    ACTIONS,
                                       ENEMYSELECT,  XACTENEMYSELECT, PARTYSELECT,  MENUSELECT, ATTACKING};
  return std::ranges::count(closing, state) > 0;
}

bool isMenu(Battle::State state) {
  using enum Battle::State;
  return state == MENUSELECT || state == ENEMYSELECT || state == XACTENEMYSELECT || state == PARTYSELECT;
}

bool isChoice(Battle::State state) { return state == Battle::State::ACTIONSELECT || isMenu(state); }

}  // namespace

void Battle::setState_(State next, Any reason) {
  const script::Level level("the battle's states set each other without end");
  if (!isRunning()) return;
  if (next == State::ENEMYDIALOGUE || next == State::DIALOGUEEND || next == State::DEFENDINGBEGIN)
    over = false;  // a script fights on
  // It is won once, and what is left of a turn that was cut short doesn't go on after that.
  if (over && (next == State::VICTORY || next == State::ACTIONS || (isChoice(next) && isEmptied()))) return;
  if (next == State::CUTSCENE && hasCutscene() && !layerOf(*cutscene)) return interrupt(*cutscene);
  // Who sets the state that lies beneath goes back to it: to the work that a hook has held back, or to what waits
  // there.
  const Interruption ground = lowestLayer();
  const bool is_held_back = ground.begun() != next;
  const bool goes_back = ground.state() == next && (is_held_back ? reason.absent() : bool(ground.next()));
  if (next != State::BATTLETEXT && next != State::CUTSCENE) interruptions_.clear();  // somebody moves the battle on
  if (goes_back) return goBackTo(ground);
  if (begun_ == next) begun_ = State::NONE;  // it begins anew
  const State old = std::exchange(state, next);
  state_reason = reason;
  onStateChange(old, next);
}

void Battle::onStateChange_(State old, State next) {
  if (encounter->beforeStateChange(old, next) || !isRunning()) return;
  if (state == next) return changeState(old, next);
  // A text or a scene of the hook comes before the new state. Any other state comes in its place.
  if (!interruptions_.empty() && interruptions_[1].state() == next)
    onceFree(closure([this](State old, State next) { changeState(old, next); }, old, next));
}

void Battle::changeState(State old, State next) {
  const bool wave_ended = reasonIs(Reason::WAVEENDED);
  const State left = std::exchange(begun_, next);
  if (left == next) {
    resume(next);
    if (next == State::DEFENDINGBEGIN) return;  // the waves have begun, and the encounter has heard of that
  } else {
    if (endsEnemiesTurn(next)) dropDialogue();
    if (!enter(next) || !isRunning()) return;
    const bool has_begun_waves = lowestLayer().begun() == State::DEFENDINGBEGIN;  // in a hook, such as onAct
    const bool waves_go_on = endsEnemiesTurn(next) && (has_begun_waves || !closeArena());
    const bool defence_over =
        (wave_ended && old != next) || (left == State::DEFENDING && next != State::DEFENDINGBEGIN);
    if (defence_over && !waves_go_on) endWaves(wave_ended);
  }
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

// After a text or a scene: the state goes on where it was.
void Battle::resume(State next) {
  switch (next) {
    case State::ACTIONSELECT:
      if (!hasText()) restoreEncounterText();  // else a scene still shows its own
      return;
    case State::ACTIONS:
      return enterActions();
    case State::ATTACKING:
      return resumeAttack();
    case State::DIALOGUEEND:  // its hook has begun the scene, and nothing else
      return setState(State::DEFENDINGBEGIN);
    case State::DEFENDINGBEGIN:
      return setState(State::DEFENDING);
    case State::DEFENDING:
      if (finished_waves) setState(State::DEFENDINGEND, Reason::WAVEENDED);  // as at the end of a dialogue
      return;
    case State::TRANSITIONOUT:
      if (battle_ui) battle_ui->transitionOut();
      return;
    default:
      return;
  }
}

bool Battle::isChoosing() const { return isChoice(state); }

// --- the last enemy may leave at any time

bool Battle::isEmptied() { return !defeated_enemies.empty() && !firstActiveEnemy(); }

// Nobody has to choose against nobody. Elsewhere in a turn the battle goes on: somebody may still join.
void Battle::winIfEmptied() {
  if (isChoosing() && isEmptied()) setState(State::VICTORY);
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
