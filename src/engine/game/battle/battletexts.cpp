// What is said in a battle: texts in the panel, the enemies' speech bubbles, and cutscenes.
#include "engine/core/state.hpp"
#include "engine/game/battle/battle.hpp"
#include "engine/game/battle/battlecutscene.hpp"
#include "engine/game/battle/encounter.hpp"
#include "engine/game/battle/enemybattler.hpp"
#include "engine/game/battle/partybattler.hpp"
#include "engine/game/battle/ui/battleui.hpp"
#include "engine/game/battle/ui/speechbubble.hpp"
#include "engine/game/common/boxes/textbox.hpp"
#include "engine/input/input.hpp"

namespace {

// Needs an existing panel. The size of this array is also the number of texts that shortActText_
// can show.
std::array<DialogueText*, 3> shortActLines(BattleUI& panel) {
  return {&*panel.short_act_text_1, &*panel.short_act_text_2, &*panel.short_act_text_3};
}

// For the error message of startCutscene_. The group "a" with the id "b" gives "a.b"; if the
// second argument isn't text, it is left out and the name is "a".
std::string battleCutsceneName(const script::Rest& arguments) {
  const script::Any group = arguments.first();
  if (group.isFunction()) return "<function>";
  if (!group.isText()) return "";
  const bool grouped = arguments.size() > 1 && arguments[1].isText();
  return group.to<std::string>() + (grouped ? "." + arguments[1].to<std::string>() : "");
}

}  // namespace

// --- the panel's text

bool Battle::hasText() const { return battle_ui && !battle_ui->encounter_text->getText().empty(); }

void Battle::clearText() {
  if (battle_ui) battle_ui->clearEncounterText();
}

// No text empties the line. Unlike clearText, this needs the panel to exist.
void Battle::infoText_(Any text) { battle_ui->encounter_text->setText(text ? text : Any("")); }

void Battle::setActText_(Any text, bool dont_finish) {
  // Handed to battleText as its callback. It finishes the current action unless dont_finish is
  // set, then the one that was put off through should_finish_action, and then hands the turn back
  // to ACTIONS.
  const auto read = [this](bool dont_finish) {
    if (!dont_finish) finishAction();
    if (should_finish_action) {
      finishAction(on_finish_action.get().to<MaybeAction>(), on_finish_keep_animation.get().to<MemberIds>());
      // Cleared together with what it refers to, or the next text would finish the same action
      // again.
      should_finish_action = false;
      on_finish_action = nullptr;
      on_finish_keep_animation = nullptr;
    }
    // Finishing an action may begin another text or scene. onceFree lets that come first, before
    // ACTIONS goes on.
    onceFree(closure([this] { setState(State::ACTIONS, Reason::BATTLETEXT); }));
    return true;
  };
  battleText(text, closure(read, dont_finish));
}

void Battle::shortActText_(std::vector<std::string> texts) {
  setState(State::SHORTACTTEXT);
  clearText();
  const auto lines = shortActLines(*battle_ui);
  // Fits the texts to the lines: two texts leave the third line empty, which also wipes what it
  // showed before, and a fourth text is dropped.
  texts.resize(lines.size());
  for (size_t line = 0; line < lines.size(); ++line) lines[line]->setText(texts[line]);
}

void Battle::updateShortActText_() {
  // A press of confirm or a held menu key moves on, but not while one of the lines is still
  // typing. The three lines then go together, and their actions are finished before the turn
  // returns to ACTIONS.
  if (!Input->hears("confirm") && !Input->holds("menu")) return;
  const auto lines = shortActLines(*battle_ui);
  if (std::ranges::any_of(lines, [](DialogueText* line) { return line->isTyping(); })) return;
  for (DialogueText* line : lines) line->setText("");
  // Goes over a converted copy, so the loop doesn't depend on short_actions while finishAction
  // runs.
  for (const BattleAction& action : Any::of(short_actions).to<std::vector<BattleAction>>()) finishAction(action);
  short_actions.clear();
  onceFree(closure([this] { setState(State::ACTIONS, Reason::SHORTACTTEXT); }));
}

// --- the enemies speak

void Battle::enterEnemyDialogue() {
  clearText();
  textbox_timer = bubble_frames;
  use_textbox_timer = true;
  const std::vector<EnemyBattler*> speakers = getActiveEnemies();
  // With nobody left to speak, the battle is won here and no dialogue is opened.
  if (speakers.empty()) return setState(State::VICTORY);
  // Targets are settled before openDialogue asks for a scene or for words, so both can depend on
  // whom the enemies aim at. getTarget may end the battle, hence the check in each round.
  for (EnemyBattler* enemy : speakers) {
    if (!isRunning()) return;
    enemy->current_target = enemy->getTarget();
  }
  goOn(closure([this] { openDialogue(); }));
}

void Battle::openDialogue() {
  // A scene from the encounter takes the place of the bubbles: no enemy is asked for a text in
  // that turn.
  if (const Rest scene = encounter->getDialogueCutscene(); scene.first()) {
    startCutscene(scene);
    return goOnTo(State::DIALOGUEEND);
  }
  goOn(closure([this] { openBubbles(); }));
}

void Battle::openBubbles() {
  enemy_dialogue.removeIf([](SpeechBubble* bubble) { return !bubble || bubble->isDone(); });  // of earlier turns
  bool spoke = false;
  for (EnemyBattler* enemy : getActiveEnemies()) {
    if (!isRunning()) return;
    const Any text = enemy->getEnemyDialogue();
    if (!text) continue;
    spoke = true;
    enemy_dialogue.add(enemy->spawnSpeechBubble(text));
  }
  // Without a single text there is nothing to wait for.
  if (!spoke) goOnTo(State::DIALOGUEEND);
}

void Battle::updateEnemyDialogue() {
  textbox_timer -= DTMULT;
  // If a bubble is still typing, advanceBoxes_ returns without setting the timer back, so this
  // tries again on the next tick and the page turns once the typing is over.
  if (textbox_timer <= 0 && use_textbox_timer) return advanceBoxes();
  for (SpeechBubble* bubble : enemy_dialogue)
    if (!bubble->isDone()) return;
  goOnTo(State::DIALOGUEEND);
}

void Battle::advanceBoxes_() {
  for (SpeechBubble* bubble : enemy_dialogue)
    if (bubble->isTyping()) return;
  // The next page gets the full time again, also when the page was turned before the timer ran
  // out.
  textbox_timer = bubble_frames;
  use_textbox_timer = true;
  // Bubbles leave the list inside the loop, so it runs over a copy.
  for (SpeechBubble* bubble : enemy_dialogue.copy()) {
    bubble->advance();
    if (bubble->isDone()) enemy_dialogue.remove(bubble);
  }
  if (enemy_dialogue.empty()) goOnTo(State::DIALOGUEEND);
}

// One that a script has cut short.
void Battle::dropDialogue() {
  for (SpeechBubble* bubble : enemy_dialogue.copy()) bubble->remove();
  enemy_dialogue.clear();
}

void Battle::enterDialogueEnd() {
  clearText();
  // Defending takes effect here, after the enemies have spoken and before the waves. These actions
  // stay open during the enemies' turn; beginTurn finishes them.
  for (int index = 1; index <= party.size(); ++index) {
    const MaybeAction action = character_actions[index];
    if (!action || action->action() != BattleAction::Kind::DEFEND) continue;
    beginAction(*action);
    processAction(*action);
  }
  // This method sets no next state itself. If the hook begins a scene, resume goes on to
  // DEFENDINGBEGIN after it.
  encounter->onDialogueEnd();
}

// --- cutscenes

bool Battle::hasCutscene_() { return cutscene && !cutscene->ended; }

void Battle::updateCutscene() {
  if (!cutscene) return;
  // A scene that ends during update() is let go of at the next call; until then hasCutscene
  // already answers false.
  if (cutscene->ended)
    cutscene = nullptr;
  else
    cutscene->update();
}

BattleCutscene* Battle::startCutscene_(Rest arguments) {
  if (cutscene) {
    script::fail("Attempt to start a cutscene " + battleCutsceneName(arguments) + " while already in cutscene " +
                 cutscene->id.value_or(""));
  }
  // The scene's first step may run in here, while cutscene is still unset, and may itself start a
  // scene. The two checks below decide which of them stays.
  auto* const started = script::make<BattleCutscene>(arguments);
  if (hasCutscene() && started->ended) return started;  // it was over at once, and has begun the next one
  if (hasCutscene()) cutscene->beside_turn = true;      // begun in the first step of this one, which takes its place
  cutscene = started;
  return started;
}

script::Any Battle::startActCutscene_(Any group, Any id, bool dont_finish) {
  const MaybeAction action = getCurrentAction();
  if (!action) script::fail("startActCutscene needs an act that is being performed; elsewhere, use startCutscene");
  Rest arguments{group};
  // The id may be left out. Called with ("a", true), the second value is the dont_finish flag, and
  // the scene gets "a", the acting member and the target.
  if (id.isText())
    arguments.push_back(id);
  else
    dont_finish = bool(id);
  arguments.push_back(member(action->character_id()));
  arguments.push_back(action->target());

  // Gets its own action as an argument, not whichever is current when the scene ends. isFinished
  // keeps an action that the scene has finished itself from being finished twice.
  const auto ended = [this](BattleAction action, bool dont_finish) {
    if (isAwaited()) return;  // the act has answered a text, whose end finishes it
    if (!dont_finish && !isFinished(action)) finishAction(action);
    onceFree(closure([this] { setState(State::ACTIONS, Reason::CUTSCENE); }));
  };
  BattleCutscene* running = startCutscene(arguments);
  return running ? Any::of(running->after(closure(ended, *action, dont_finish))) : Any();
}
