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

}  // namespace

void Battle::setState_(State next, Any reason) {
  const script::Level level("the battle's states set each other without end");
  if (over && next == State::ACTIONS) return leaveOnceRead();  // a text or a scene of the turn that was cut short ended
  if (next == State::ENEMYDIALOGUE || next == State::DEFENDINGBEGIN) over = false;  // a script fights on
  const State old = std::exchange(state, next);
  state_reason = reason;
  onStateChange(old, next);
}

void Battle::onStateChange_(State old, State next) {
  if (encounter->beforeStateChange(old, next) || state != next) return;
  const bool wave_ended = reasonIs(Reason::WAVEENDED);
  if (!enter(next) || !isRunning()) return;
  const bool waves_go_on = closesArena(next) && !closeArena();
  const bool cut_short = old == State::DEFENDINGBEGIN && next == State::DEFENDINGEND && wave_ended;  // by a squish
  const bool defence_over = cut_short || (old == State::DEFENDING && next != State::DEFENDINGBEGIN);
  if (defence_over && !waves_go_on) endWaves(wave_ended);
  encounter->onStateChange(old, next);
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
