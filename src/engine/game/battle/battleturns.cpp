// From one turn of a battle to the next, and from one member's choice to the next one's.
#include "engine/assets/music.hpp"
#include "engine/core/report.hpp"
#include "engine/game/battle/battle.hpp"
#include "engine/game/battle/battlecutscene.hpp"
#include "engine/game/battle/encounter.hpp"
#include "engine/game/battle/enemybattler.hpp"
#include "engine/game/battle/partybattler.hpp"
#include "engine/game/battle/ui/actionbox.hpp"
#include "engine/game/battle/ui/battleui.hpp"
#include "engine/game/battle/wave.hpp"
#include "engine/game/common/boxes/choicebox.hpp"
#include "engine/game/common/boxes/textbox.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/game.hpp"
#include "utils/utils.hpp"

// --- a new turn

void Battle::nextTurn_() {
  ++turn_count;
  over = false;
  interruptions_.clear();  // a scene that asks for the next turn goes on beside it
  const Function begin = closure([this] { goOn(closure([this] { beginTurn(); })); });
  if (turn_count > 1 && callOr(begin, [this] { return Any(isTurnHeld()); })) return;
  begin();
}

void Battle::beginTurn() {
  if (over) return;
  for (const BattleAction& action : currentGroup())
    if (action.action() == BattleAction::Kind::DEFEND) finishAction(action);
  refreshBattlers();

  resetAttackers();  // of an attack that a script cut short
  current_selecting = firstToChoose();
  dropQueue();
  current_actions.clear();
  processed_action.clear();
  processing_action = false;  // of the turn that is over: it would hold up all of this one's
  if (battle_ui) resetPanel();
  if (soul) returnSoul();

  callOr(closure([this] { beginChoice(); }), [this] {
    encounter->onTurnStart();
    for (EnemyBattler* enemy : getActiveEnemies())
      if (isRunning()) enemy->onTurnStart();
    if (battle_ui)
      for (PartyBattler* battler : party)
        if (isRunning()) battler->chara->onTurnStart(battler);
    return Any();
  });
  beginChoice();
}

void Battle::beginChoice() {
  if (over || current_selecting == 0) return;
  if (state == State::ACTIONSELECT) return;
  if (hasCutscene() && !isEmptied()) cutscene->beside_turn = true;  // else it may bring somebody
  if (!isInterrupted()) return setState(State::ACTIONSELECT);
  open();
  const auto choose = [this] {
    if (!hasText()) battle_ui->encounter_text->setText(battle_ui->current_encounter_text.get());
    setState(State::ACTIONSELECT);
  };
  goOn(closure(choose));
}

// Whoever answers true to onTurnEnd moves the battle on themselves.
bool Battle::isTurnHeld() {
  if (encounter->onTurnEnd()) return true;
  return std::ranges::any_of(getActiveEnemies(),
                             [this](EnemyBattler* enemy) { return isRunning() && enemy->onTurnEnd(); });
}

void Battle::refreshBattlers() {
  for (EnemyBattler* enemy : enemies) {
    enemy->selected_wave = nullptr;
    enemy->hit_count = 0;
  }
  for (PartyBattler* battler : party) {
    PartyMember& chara = *battler->chara;
    battler->hit_count = 0;
    if (chara.getHealth() <= 0 && chara.canAutoHeal())
      battler->heal(chara.autoHealAmount(), std::optional<Color>(), true);
    standDown(*battler);
  }
}

// A script may have cut the turn short. Then nobody has ended the poses of those who were still to act, nor of the
// others in that group. Who was done before keeps theirs: a spell may last for several turns.
void Battle::standDown(PartyBattler& battler) {
  const auto action = battler.action.get().as<BattleAction>();
  battler.action = nullptr;
  if (!action) return;
  if (isFinished(*action) && (allActionsDone() || !std::ranges::count(currentGroup(), *action))) return;
  if (action->action() == BattleAction::Kind::DEFEND) battler.defending = false;
  battler.setAnimation("battle/idle");
}

int Battle::firstToChoose() {
  for (int index = 1; index <= party.size(); ++index)
    if (member(index).isActive()) return index;
  warn("Nobody up! This shouldn't happen...");
  return 1;
}

void Battle::resetPanel() {
  for (ActionBox* box : battle_ui->action_boxes) {
    box->selected_button = 1;
    box->resetHeadIcon();
  }
  const bool opening = state == State::INTRO || reasonIs(Reason::INTRO) || !seen_encounter_text;
  seen_encounter_text = true;
  const Any text = opening ? Any::of(encounter->text) : getEncounterText();
  battle_ui->current_encounter_text = text;
  if (!isInterrupted()) battle_ui->encounter_text->setText(text);
}

script::Any Battle::getEncounterText_() { return encounter->getEncounterText(); }

// --- who chooses

bool Battle::enterActionSelect() {
  if (!party[current_selecting]) {
    nextTurn();
    if (state != State::ACTIONSELECT || !party[current_selecting]) return false;
  }
  if (isEmptied()) {
    setState(State::VICTORY);
    return false;
  }
  if (reasonIs(Reason::CANCEL)) restoreEncounterText();
  open();
  announceChooser(false);
  return true;
}

void Battle::open() {
  if (!started) {
    started = true;
    for (PartyBattler* battler : party) battler->setAnimation("battle/idle");
    // A handler in its place is the encounter's own to play.
    if (const Any track = encounter->music; track.isText()) music->play(track.to<std::string>());
  }
  showUI();
}

// The turn's text, without typing it again. Of several pages only the first was ever seen.
void Battle::restoreEncounterText() {
  if (!battle_ui) return;
  const Any text = battle_ui->current_encounter_text;
  battle_ui->encounter_text->setText("[instant]" + (text.isTable() ? text[1] : text).as(std::string()));
}

void Battle::announceChooser(bool undo) {
  PartyBattler* battler = party[current_selecting];
  if (!battler) return;
  battler->chara->onActionSelect(battler, undo);
  if (isRunning()) encounter->onCharacterTurn(battler, undo);
}

void Battle::setSelectedParty_(std::optional<int> index) { current_selecting = index.value_or(0); }

void Battle::nextParty_() {
  selected_character_stack.add(current_selecting);
  selected_action_stack.add(utils::call<Array<MaybeAction>>("copy", character_actions));
  current_selecting = nextToChoose();
  if (current_selecting == 0) {
    selected_character_stack.clear();
    selected_action_stack.clear();
    startProcessing();
    return;
  }
  if (state != State::ACTIONSELECT) {
    setState(State::ACTIONSELECT);
    restoreEncounterText();
  }
  announceChooser(false);
}

// Round the party, for somebody who can act and has nothing to do yet. 0 if there is nobody.
int Battle::nextToChoose() {
  const int size = int(party.size());
  const int from = std::clamp(current_selecting, 0, size);
  for (int step = 0; step < size; ++step) {
    const int index = (from + step) % size + 1;
    if (index != current_selecting && !character_actions[index] && member(index).isActive()) return index;
  }
  return 0;
}

void Battle::previousParty_() {
  lua_Integer last = selected_character_stack.size();
  while (last > 0 && isForced(selected_character_stack[last])) --last;
  if (last == 0) return;
  current_selecting = selected_character_stack[last];
  restoreChoices(last > 1 ? selected_action_stack[last - 1] : Array<MaybeAction>());
  for (lua_Integer choice = selected_character_stack.size(); choice >= last; --choice) {
    selected_character_stack.removeAt(choice);
    selected_action_stack.removeAt(choice);
  }
  announceChooser(true);
}

void Battle::startProcessing_() {
  if (!started) open();  // nobody was asked: all are forced to act
  const Function begin = closure([this] { goOnTo(State::ACTIONS); });
  if (!callOr(begin, [this] { return encounter->onActionsStart(); })) begin();
}

// --- losing

void Battle::checkGameOver_() {
  for (PartyBattler* battler : party)
    if (!battler->is_down) return;
  const auto [soul_x, soul_y] = getSoulLocation();
  const auto [screen_x, screen_y] = localToScreenPos(soul_x, soul_y);  // a wave's end may move the camera
  music->stop();
  if (state == State::DEFENDING)
    for (Wave* wave : waves.copy()) wave->onEnd(true);
  if (encounter->onGameOver()) return;
  game().gameOver(screen_x, screen_y);
}
