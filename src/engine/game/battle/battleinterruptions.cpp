// What interrupts a battle: texts and scenes, which may begin in any hook.
//
// A text or a scene is laid on what the battle was doing. When it ends, the battle is again what it was: a state goes
// on where it stood, and one whose work never began is begun. What the engine does next after a hook waits as long as
// something lies there, and so does a blow that comes down meanwhile. Whoever sets another state has moved the battle
// on: nothing lies on it any more, and a scene that still runs does so beside the turn. Beside a turn, only the words
// of a scene hold the battle up. Whoever sets the state that lies beneath goes back to it, and to what waits there.
#include "engine/core/report.hpp"
#include "engine/core/state.hpp"
#include "engine/game/battle/battle.hpp"
#include "engine/game/battle/battlecutscene.hpp"
#include "engine/game/battle/ui/battleui.hpp"
#include "engine/game/battle/ui/speechbubble.hpp"
#include "engine/game/common/boxes/choicebox.hpp"
#include "engine/game/common/boxes/textbox.hpp"
#include "engine/game/game.hpp"
#include "engine/objects/stage.hpp"
#include "engine/objects/timer.hpp"
#include "script/trace.hpp"

// --- laying on

Battle::Interruption Battle::newLayer() const {
  return Interruption().state(state).reason(state_reason.get()).begun(begun_);
}

void Battle::interrupt(BattleCutscene& scene, bool beside_turn) {
  scene.beside_turn = beside_turn;
  scene.last_battle_state = state;
  interruptions_.add(newLayer().scene(scene));
  setState(State::CUTSCENE);
}

void Battle::battleText_(Any text, Any post_func) {
  Interruption laid = newLayer();
  const auto read = [this](Interruption laid, Any post_func) {
    clearText();
    laid.text({});
    if (post_func.isText()) setState(post_func.to<State>());
    if (post_func.isFunction() && !followUp(laid, post_func.to<Function>())) laid.follow_up({});
    endInterruption(laid);
  };
  interruptions_.add(laid.text(closure(read, laid, post_func)));
  battle_ui->transitionIn();
  battle_ui->encounter_text->setText(text, laid.text());
  battle_ui->encounter_text->setAdvance(true);
  setState(State::BATTLETEXT);
}

// --- what lies there

bool Battle::isUnderWay(const Interruption& one) {
  if (one.text()) return true;
  const auto* scene = one.scene().object<BattleCutscene>();
  return scene && (!scene->beside_turn || isSpeaking());
}

bool Battle::isInterrupted() {
  return std::ranges::any_of(layers(), [this](const Interruption& one) { return isUnderWay(one); });
}

bool Battle::isCovered(const Interruption& one) {
  bool above = false;
  for (const Interruption& other : interruptions_) {
    if (above && isUnderWay(other)) return true;
    above = above || other == one;
  }
  return false;
}

std::optional<Battle::Interruption> Battle::layerOf(BattleCutscene& scene) {
  for (const Interruption& one : interruptions_)
    if (one.scene() == Any(scene)) return one;
  return {};
}

// Words or a choice that the player has to answer. The enemies' dialogue waits itself as long as something lies on it.
bool Battle::isSpeaking() {
  const DialogueText& words = *battle_ui->encounter_text->text;
  if (battle_ui->choice_box->active) return true;
  if (hasText() && words.advance_callback && words.can_advance && !words.done) return true;
  return std::ranges::any_of(game().stage->getAll<SpeechBubble>(), [this](SpeechBubble* bubble) {
    return bubble->text->can_advance && !bubble->isDone() && !enemy_dialogue.contains(bubble) &&
           bubble->isFullyActive();
  });
}

// Whether the panel shows the words of this text. Others may have come over them.
bool Battle::isStanding(const Interruption& text) {
  return text.text() && battle_ui->encounter_text->text->advance_callback.get() == text.text();
}

bool Battle::isTextStanding() {
  return std::ranges::any_of(layers(), [this](const Interruption& one) { return isStanding(one); });
}

// --- the way back

void Battle::endInterruption(const Interruption& ended) {
  const bool lies = std::ranges::count(layers(), ended);
  if (!isRunning() || !lies || isCovered(ended)) return;
  seconds_without_end = 0;
  if (!ended.follow_up() || isAwaited() || over) comeBack();
}

// Calls what follows a text or a scene. If that fails, the action is finished, for nobody else would.
script::Any Battle::followUp(Interruption ended, const Function& step, const Rest& arguments) {
  ended.follow_up(step).finished(false).jobs(countJobs());
  stopBlowsOnFallen();
  const auto giveUp = [this](Interruption ended, MaybeAction action) {
    ended.follow_up({});
    if (action && !isFinished(*action)) finishAction(action);
  };
  const auto action = processing_action.get().as<BattleAction>();
  return callOr(closure(giveUp, ended, action), [&] { return step.call<Any>(arguments); });
}

// Whoever finishes an action needn't say where the battle goes on.
void Battle::endFollowUp() {
  seconds_without_end = 0;
  if (!interruptions_.empty()) topLayer().finished(true);
}

// Of the timer's jobs, those that a turn can wait for.
int Battle::countJobs() const {
  const auto ends_soon = [](TimerJob* job) { return job->left < patience && std::isfinite(job->count); };
  return int(std::ranges::count_if(timer->timer.copy(), ends_soon));
}

bool Battle::isFollowed() { return !interruptions_.empty() && topLayer().follow_up(); }

// What follows a text or a scene may take its time. But where nothing is left that could move the battle on, its author
// doesn't know that it has to.
void Battle::watchFollowUp(const Interruption& ended) {
  if (!standsStill()) return;
  warnOfContent(script::lineOfMethod(ended, "follow_up") +
                "a function that follows a battle's text or cutscene must move the battle on, with finishActionBy or "
                "setState. The battle stands still since this one was called");
}

// From what lies on top, and from all beneath it that is over as well.
void Battle::comeBack() {
  const Interruption ended = topLayer();
  interruptions_.removeAt(interruptions_.size());
  if (!interruptions_.empty() && !isUnderWay(topLayer())) return comeBack();
  goBackTo(ended);
}

// To what the battle did before it was interrupted.
void Battle::goBackTo(const Interruption& ended) {
  const State old = std::exchange(state, ended.state());
  begun_ = ended.begun();
  // A menu knows by its reason what it was opened for, and a state that hasn't begun what it shall do.
  const bool in_menu = isChoosing() && state != State::ACTIONSELECT;
  const Any from = old == State::CUTSCENE ? Any(Reason::CUTSCENE) : Any();
  state_reason = in_menu || begun_ != state ? ended.reason() : from;
  if (const Function next = ended.next())
    next();  // as if the hook had only just returned
  else
    onStateChange(old, state);
}

// A script may have taken a text out of the panel, and a scene beside the turn falls silent.
void Battle::updateInterruption() {
  if (interruptions_.empty()) return;
  const Interruption top = topLayer();
  if (top.follow_up()) {
    if (!top.finished()) return watchFollowUp(top);
    // A job may still show an enemy's end, or bring the next one. Else it may only be an effect.
    const double longest = isEmptied() || hasFallen() ? patience : short_patience;
    seconds_without_end += DT;  // a job may begin the next one for ever
    if (countJobs() > top.jobs() && seconds_without_end < longest) return;
  }
  if (!isUnderWay(top)) return comeBack();
  if (top.text() && !isStanding(top) && (!hasText() || battle_ui->encounter_text->isDone())) top.text()();
}

// --- what waits

bool Battle::isAwaited() { return !interruptions_.empty() && interruptions_[1].next(); }

void Battle::onceFree(const Function& step) {
  if (!isInterrupted()) return void(step());
  Interruption lowest = interruptions_[1];
  lowest.next(step);
}

void Battle::goOn(const Function& step) {
  if (!over) onceFree(step);
}

script::Any Battle::callOr(const Function& step, const std::function<Any()>& hooks) {
  try {
    return hooks();
  } catch (...) {
    timer->after(0, step);
    throw;
  }
}

void Battle::goOnTo(State next, Any reason) {
  goOn(closure([this](State next, Any reason) { setState(next, reason); }, next, reason));
}
