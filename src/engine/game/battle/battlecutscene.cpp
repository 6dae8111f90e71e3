/*
 * Runs a script as a scene in a battle: it poses and moves battlers, puts up texts, bubbles and
 * choices, and hands the battle back at the end. Starting a scene registers it with the battle as
 * an interruption, and the layer found for it there decides at the end what is left to close.
 * Calls that take time return a condition for the script to wait on, or a wait built from one.
 * Poses and walks are noted in two tables, which the end of the scene resets. Words and choices
 * share one panel, so showing the one hides the other.
 */
#include "engine/game/battle/battlecutscene.hpp"

#include "engine/core/state.hpp"
#include "engine/game/battle/enemybattler.hpp"
#include "engine/game/battle/partybattler.hpp"
#include "engine/game/battle/ui/battleui.hpp"
#include "engine/game/battle/ui/speechbubble.hpp"
#include "engine/game/common/boxes/choicebox.hpp"
#include "engine/game/common/boxes/textbox.hpp"
#include "engine/game/common/conditions.hpp"
#include "engine/game/common/data/actor.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/game.hpp"
#include "utils/utils.hpp"

using script::Any, script::Array, script::Function;

namespace {
// The panel shows its choices in the place of its text.
void showChoicesInPanel(BattleUI& panel, bool shown) {
  // Old choices go whichever way the panel is switched, so choicer_ has to add its labels after
  // this call.
  panel.choice_box->clearChoices();
  panel.choice_box->active = panel.choice_box->visible = shown;
  panel.encounter_text->active = panel.encounter_text->visible = !shown;
}

// Fails the script where no action is under way, so getUser_ and getTarget_ can use the result
// unchecked.
BattleAction actionInProgress() {
  const std::optional<BattleAction> action = game().battle->getCurrentAction();
  if (!action) script::fail("no action is being performed: only the cutscene of an act has a user and a target");
  return *action;
}
}  // namespace

void BattleCutscene::init_(Rest arguments) {
  const Rest scene = findScript("getBattleCutscene", arguments);
  // Both tables and the interruption have to be there before the scene begins, since its first
  // calls may already pose or move a battler.
  changed_sprite = Table();
  move_targets = Table();
  game().battle->interrupt(*this);
  begin(scene);
}

void BattleCutscene::update_() {
  // The moves go before the base update, so whatever runs in that update sees the positions of
  // this tick.
  if (ended) return;
  updateMoves();
  CUTSCENE_BASE(update);
}

// The script may have taken the party back to the world: then there is no battle any more.
void BattleCutscene::onEnd_() {
  Battle* battle = game().battle;
  if (battle && battle->cutscene == this) battle->cutscene = nullptr;
  // Stays empty where there is no battle or the battle holds no layer for this scene. The poses
  // are reset and the callback is run even then.
  std::optional<Battle::Interruption> layer = battle ? battle->layerOf(*this) : std::nullopt;
  if (battle && battle->battle_ui) {
    // A text that is still standing is left alone; the choices are hidden either way.
    if (layer && !battle->isTextStanding()) battle->battle_ui->clearEncounterText();
    showChoicesInPanel(*battle->battle_ui, false);
  }
  resetSprites();
  move_targets = Table();

  if (layer) layer->scene(nullptr);
  // With a layer, and not beside a turn, the callback is handed to the battle together with the
  // layer. In the other cases it is called right here.
  if (layer && finished_callback && !beside_turn)
    battle->followUp(*layer, *finished_callback, {this});
  else if (finished_callback)
    finished_callback.call(this);
  if (!layer) return;
  if (last_battle_state != layer->state()) layer->state(last_battle_state).reason({});  // a script leads elsewhere
  // The layer is ended last, because the callback and the change of state above still work on it.
  battle->endInterruption(*layer);
}

// A text that it has shown with battleText is read first.
bool BattleCutscene::canEnd_() {
  const auto layer = game().battle ? game().battle->layerOf(*this) : std::nullopt;
  return !layer || !game().battle->isCovered(*layer);
}

// --- who is there

Battler* BattleCutscene::getCharacter_(Any wanted) {
  // The party is asked first, so a member is found before an enemy that answers to the same id.
  if (PartyBattler* member = game().battle->getPartyBattler(wanted)) return member;
  return game().battle->getEnemyBattler(wanted);
}

std::vector<EnemyBattler*> BattleCutscene::getEnemies_(Any wanted) {
  // Works on a copy, so that erasing the others doesn't take them out of the battle.
  std::vector<EnemyBattler*> enemies = game().battle->enemies.copy();
  std::erase_if(enemies, [&](EnemyBattler* enemy) { return Any(enemy->id) != wanted; });
  return enemies;
}

PartyBattler* BattleCutscene::getUser_() { return game().battle->party[actionInProgress().character_id()]; }
Any BattleCutscene::getTarget_() { return actionInProgress().target(); }

// Takes a battler or an id. An id that nobody has fails the script, so callers get a reference
// they needn't check.
Battler& BattleCutscene::needBattler(const Any& chara) {
  if (!chara.isText()) return chara.need<Battler>();
  Battler* found = getCharacter(chara);
  if (!found) script::fail("nobody in this battle has the id \"" + chara.to<std::string>() + "\"");
  return *found;
}

Object& BattleCutscene::needObject(const Any& object) {
  return object.isText() ? needBattler(object) : object.need<Object>();
}

// --- poses

// A battler without an overlay shows the pose on its only sprite.
Sprite& BattleCutscene::showOverlay(const Any& chara) {
  Battler& battler = needBattler(chara);
  battler.toggleOverlay(true);
  // The battler is the key, so one that is posed several times is still reset once.
  changed_sprite->set(battler, true);
  return battler.activeSprite();
}

void BattleCutscene::setSprite_(Any chara, Any picture, Number speed) {
  Sprite& overlay = showOverlay(chara);
  overlay.setSprite(picture);
  if (speed) overlay.play(*speed, true);
}

Function BattleCutscene::setAnimation_(Any chara, Any animation) {
  const conditions::Ending ending(needBattler(chara));
  Sprite& overlay = showOverlay(chara);
  // Kept to tell afterwards whether animate gave the overlay a new callback. If it is unchanged,
  // the overlay's animation says nothing about this call, and the ending's own condition is waited
  // for.
  const Any before = overlay.anim_callback;
  Battler::animate(overlay, animation, ending.callback);
  if (overlay.anim_callback.get() == before) return ending.condition;  // the actor sees to it, or has none
  return conditions::animationOver(overlay, ending);
}

void BattleCutscene::resetSprites_() {
  const Table changed = *changed_sprite;
  // The fresh table is put in place before the walk, so a pose noted meanwhile goes into the new
  // one and not into the one being walked.
  changed_sprite = Table();
  changed.each([](const Any& battler, const Any&) { battler.need<Battler>().toggleOverlay(false); });
}

// --- motion

Function BattleCutscene::moveTo_(Any chara, double x, double y, Number speed) {
  Battler& battler = needBattler(chara);
  if (battler.x == x && battler.y == y) return conditions::always();
  move_targets->set(battler, Array<double>{x, y, speed.value_or(4)});
  // The wait is over once the battler has no entry left. A second moveTo_ replaces the entry, so a
  // wait on the first lasts until the second move is over too.
  return closure([this](Battler& battler) { return !move_targets.get()[battler]; }, battler);
}

// Whoever has arrived leaves the list a tick later.
void BattleCutscene::updateMoves() {
  const Table moves = *move_targets;
  moves.each([&](const Any& mover, const Any& move) {
    Battler& battler = mover.need<Battler>();
    const auto target = move.to<Array<double>>("the target of a move");
    // Lists count from 1: x, y, then the speed, which DTMULT scales to the length of the tick.
    const double to_x = target[1], to_y = target[2], step = target[3] * DTMULT;
    if (battler.x == to_x && battler.y == to_y) moves.set(mover, nullptr);
    // Each axis approaches by the full step, so a slanted way bends. With a step of 4, a target 8
    // to the right and 20 down is level in x after 2 ticks and reached after 5; the sixth removes
    // the entry.
    battler.setPosition(utils::approach(battler.x, to_x, step), utils::approach(battler.y, to_y, step));
  });
}

Function BattleCutscene::slideTo_(Any what, double x, double y, Number time, Any ease) {
  Object& object = needObject(what);
  const conditions::Ending ending(object);
  // Where no slide begins there is nothing to wait for, and the condition holds at once.
  return object.slideTo(x, y, time, ease, ending.callback) ? conditions::motionOver(object, ending)
                                                           : conditions::always();
}

Function BattleCutscene::slideToSpeed_(Any what, double x, double y, Number speed) {
  Object& object = needObject(what);
  const conditions::Ending ending(object);
  return object.slideToSpeed(x, y, speed, ending.callback) ? conditions::motionOver(object, ending)
                                                           : conditions::always();
}

Function BattleCutscene::shakeCharacter_(Any chara, Number x, Number y, Number friction, Number delay) {
  Battler& battler = needBattler(chara);
  battler.sprite->shake(x, y, friction, delay);
  // The overlay shakes with the same values as the sprite, so waiting for the sprite covers both.
  if (battler.overlay_sprite) battler.overlay_sprite->shake(x, y, friction, delay);
  return conditions::shakeOver(*battler.sprite);
}

Function BattleCutscene::shakeCamera_(Number x, Number y, Number friction) {
  game().battle->shakeCamera(x, y, friction);
  return conditions::shakeOver(*game().battle->camera);
}

std::tuple<Sprite*, Function> BattleCutscene::alert_(Any chara, Number duration, AlertOptions options) {
  Battler& battler = needBattler(chara);
  return {battler.alert(duration, options), conditions::alertOver(battler)};
}

Function BattleCutscene::fadeOut_(Number time, Fader::Options options) {
  return conditions::fadeOut(*game().fader, time, options);
}

Function BattleCutscene::fadeIn_(Number time, Fader::Options options) {
  return conditions::fadeIn(*game().fader, time, options);
}

// --- words

BattleUI& BattleCutscene::takePanel() {
  BattleUI& panel = *game().battle->battle_ui;
  panel.transitionIn();
  return panel;
}

// A scene may run beside a turn. But nobody chooses while it speaks: a press would be heard twice.
void BattleCutscene::holdChoice() {
  Battle& battle = *game().battle;
  // The callers put up their words before they call holdChoice, so the battle is asked with them
  // already in place.
  if (battle.isChoosing() && battle.isSpeaking()) battle.interrupt(*this, true);
}

void BattleCutscene::setSpeaker_(Any actor) {
  // A battler stands for its actor; anything else is kept as given. text_ falls back on it when a
  // call names no actor.
  const Battler* battler = actor.object<Battler>();
  textbox_actor = battler ? Any(battler->actor) : actor;
}

script::Wait BattleCutscene::text_(Any pages, Any portrait, Any actor, Any options) {
  const Speech speech(portrait, actor, options);
  // Comes before the panel is touched, so a text that is held back here changes nothing on the
  // screen.
  if (stopsBefore(speech.options.waits())) return wait();
  BattleUI& panel = takePanel();
  Textbox& box = *panel.encounter_text;
  box.setActor(speech.actor ? speech.actor : textbox_actor.get());
  speech.dress(box);
  speech.setTurning(box);

  // The panel is cleared before the script goes on, so that a text it shows next isn't wiped by
  // this one's end.
  const auto finish = [this](BattleUI& panel) {
    panel.clearEncounterText();
    tryResume();
  };
  box.setText(pages, closure(finish, panel));
  holdChoice();
  // A box whose text has been cleared counts as read too, or the scene would wait for words that
  // are gone.
  return waitIf(speech.options.waits(),
                closure([](Textbox& box) { return box.getText().empty() || box.isDone(); }, box));
}

namespace {
// An id means the enemies with it, and then the party's members.
std::vector<Battler*> speakersOf(const Any& battlers) {
  // Takes a battler, a list of battlers or an id. An id may match several speakers or none, and
  // then the result is empty.
  if (Battler* one = battlers.object<Battler>()) return {one};
  std::vector<Battler*> speakers;
  if (!battlers.isText()) {
    for (const Any entry : battlers.to<Array<Any>>("who speaks")) speakers.push_back(&entry.need<Battler>());
    return speakers;
  }
  for (EnemyBattler* enemy : game().battle->enemies)
    if (Any(enemy->id) == battlers) speakers.push_back(enemy);
  for (PartyBattler* member : game().battle->party)
    if (Any(member->chara->id) == battlers) speakers.push_back(member);
  return speakers;
}

SpeechBubble* bubbleInScene(Battler& speaker, const Any& pages, const BattleCutscene::BubbleOptions& options) {
  // One coordinate is enough to place the bubble in the battle itself, and the other becomes 0: x
  // = 100 alone puts it at (100, 0).
  if (!options.x() && !options.y()) return speaker.spawnSpeechBubble(pages, options);
  auto* bubble = script::make<SpeechBubble>(pages, options.x().value_or(0), options.y().value_or(0), options, speaker);
  game().battle->addChild(*bubble);
  return bubble;
}
}  // namespace

script::Wait BattleCutscene::battlerText_(Any battlers, Any pages, Table given) {
  // Runs for each bubble by itself, so with three speakers the script's function is called three
  // times, each time after that bubble is removed.
  const auto finish = [](SpeechBubble& bubble, Function then) {
    bubble.remove();
    if (then) then();
  };
  const auto allDone = [](Array<SpeechBubble*> bubbles) {
    for (SpeechBubble* bubble : bubbles)
      if (!bubble->isDone()) return false;
    // Without a bubble this holds at once, so an id that nobody has doesn't block the scene.
    return true;
  };

  const BubbleOptions options{{given}};
  Array<SpeechBubble*> bubbles;
  for (Battler* speaker : speakersOf(battlers)) {
    SpeechBubble* bubble = bubbleInScene(*speaker, pages, options);
    // A speaker may yield no bubble; it is passed over and not waited for.
    if (!bubble) continue;
    bubble->setAdvance(options.advance());
    bubble->setAuto(options.isAuto());
    bubble->setCallback(closure(finish, bubble, options.after()));
    if (options.line_callback()) bubble->setLineCallback(options.line_callback());
    bubbles.add(bubble);
  }
  holdChoice();
  return waitIf(options.waits(), closure(allDone, bubbles), {bubbles});
}

script::Wait BattleCutscene::choicer_(std::vector<std::string> choices, ChoiceOptions options) {
  needChoices(choices);
  if (stopsBefore(options.wait())) return wait();
  BattleUI& panel = takePanel();
  Choicebox& box = *panel.choice_box;
  showChoicesInPanel(panel, true);
  // The box is used again for later questions. Left over from the last answer, done would end the
  // new wait before anybody has chosen.
  box.done = false;
  for (const std::string& label : choices) box.addChoice(label);
  box.setColors(options.color(), options.highlight());
  holdChoice();
  // Hands over the choice along with the flag, so the wait can end with the answer as its result.
  const auto answered = [](Choicebox& box) { return std::tuple(box.done, box.selected_choice); };
  return waitIf(options.wait(), closure(answered, box), {box});
}

void BattleCutscene::closeText_() {
  Battle& battle = *game().battle;
  // Switching back to the text also drops the choices; the text itself is cleared at the end.
  if (battle.battle_ui->choice_box->active) showChoicesInPanel(*battle.battle_ui, false);
  for (PartyBattler* member : battle.party)
    if (member->bubble) member->closeBubble(*member->bubble);
  for (EnemyBattler* enemy : battle.getActiveEnemies())
    if (enemy->bubble) enemy->closeBubble(*enemy->bubble);
  battle.battle_ui->clearEncounterText();
}

SCRIPT_CLASS(BattleCutscene, Cutscene) {}
