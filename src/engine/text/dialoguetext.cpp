/*
 * Types a page of text bit by bit and moves through a list of pages. setText takes the list and
 * starts a fresh typing state; update then adds to its progress, and while that is ahead of
 * typed_characters, typeNodes handles further nodes. Commands among the nodes change the same
 * state, such as its speed or waiting time. Once the page is typed, a key, auto_advance or
 * should_advance leads to advance, which calls setText with the remaining pages or, after the last
 * one, runs the callback.
 */
#include "engine/text/dialoguetext.hpp"

#include <cmath>

#include "engine/assets/assets.hpp"
#include "engine/core/events.hpp"
#include "engine/core/meanwhile.hpp"
#include "engine/core/report.hpp"
#include "engine/input/input.hpp"
#include "script/trace.hpp"
#include "utils/utils.hpp"

using script::Any;

void DialogueText::init_(Any pages, Number x, Number y, Any w, Any h, Any options) {
  // A table in the place of the width is taken as the options, and the width then counts as not
  // given.
  if (w.isTable()) options = std::exchange(w, {});
  // These defaults must be set before the base init, which falls back on the fields' present
  // values for options that aren't given.
  font = "main_mono";
  line_offset = 8;
  if (!options) options = Any::table();
  // Without a style in the options, an answer to the event decides; failing that, it is "none" if
  // the game is light and "dark" otherwise.
  if (!options["style"]) {
    const Any wanted = callEvent("getDialogueTextStyle", pages, options).first();
    style = wanted ? wanted.as<std::string>("none") : callState(Any::global("Game"), "isLight") ? "none" : "dark";
  }
  actor = options["actor"];
  functions = Table();
  // Must exist before the base init: its event lets listeners register commands, and
  // registerCommand writes to this table.
  custom_command_wait = Table();
  BASE(Text, init)(pages, x, y, w, h, options);
}

void DialogueText::resetState_() {
  BASE(Text, resetState)();
  state->typing_sound = "default";
}

void DialogueText::setText_(Any pages, Any callback, Any next_line_callback) {
  // line_index is 1 only for the first page of a series, as advance counts it up before it calls
  // setText. The later pages thus keep the line that gave the whole series.
  if (line_index == 1) origin_ = script::lineOfMod();
  shown_in_ = Input->tick();
  removeSprites();
  advance_callback = callback;
  line_callback = next_line_callback;
  if (line_callback) line_callback.call(line_index);
  resetState();
  updateTalkSprite(false);
  // Turning a page spends one unit, so 1.25 becomes 0.25. While "menu" stays held, readInput must
  // build the timer up to 1 again before it turns another page.
  if (fast_skipping_timer >= 1) fast_skipping_timer--;
  if (!pages.isTable()) {
    // A single page becomes a list of one. No page at all becomes an empty list, for which pageOf
    // gives an empty text.
    const Any page = std::exchange(pages, Any::table());
    if (!page.absent()) pages.append(page);
  }
  text_table = pages;
  last_talking = played_first_sound = done = false;
  showText(pageOf(pages[1]));
}

void DialogueText::advance_() {
  line_index++;
  const Any pages = text_table, rest = Any::table();
  // From the pages "a", "b", "c", setText gets "b" and "c". With one page or none left, the series
  // ends instead.
  if (pages.size() > 1) {
    for (lua_Integer i = 2; i <= pages.size(); ++i) rest.append(pages[i]);  // the caller's list stays whole
    setText(rest, advance_callback.get(), line_callback.get());
  } else if (!done) {
    // Set before the callback runs, because that may call setText for a new series, which clears
    // done again.
    done = true;
    line_index = 1;
    if (advance_callback) advance_callback.call();
  }
}

void DialogueText::onClone_(Object& source) {
  // Goes past Text's version, which would call setText with the current page alone and so lose the
  // remaining pages and both callbacks.
  BASE(Object, onClone)(source);
  canvas = nullptr;
  setText(text_table.get(), advance_callback.get(), line_callback.get());
}

// --- typing

// The commands before the first letter, and that letter.
void DialogueText::processInitialNodes_() {
  // playTextSound stays silent while this is set. The Start object clears it however the function
  // is left, by an exception too.
  starting_ = true;
  const struct Start {
    bool& flag;
    ~Start() { flag = false; }
  } start{starting_};
  // Returning true asks for the next node: instant commands are passed, and the first letter or
  // pause ends the run. If a command turns on skipping, it goes on through the page.
  readNodes(true, [this](const TextNode& node) {
    processNode(node, false);
    state->progress = state->typed_characters;
    return state->skipping || isNodeInstant(node);
  });
}

void DialogueText::update_() {
  // A local copy, so that skip_speed doubles it for this update only and state->speed stays as the
  // text set it.
  double speed = state->speed;
  if (!OVERLAY_OPEN) readInput(speed);
  // While a wait lasts, its countdown takes the place of progress. Otherwise progress grows by 30
  // a second at speed 1, so half a second is worth 15 characters.
  if (state->waiting == 0)
    state->progress += DT * 30 * speed;
  else
    state->waiting = utils::approach(state->waiting, 0, DT);
  if (state->typing && isDue()) {
    const Meanwhile<const std::string*> blame(blamed_line, &origin_);
    typeNodes();
  }
  updateTalkSprite(state->talk_anim && state->typing);
  BASE(Text, update)();
  // Noted last, since updateTalkSprite compares it with the new value to find where talking starts
  // and ends.
  last_talking = state->talk_anim && state->typing;
}

// Whether "confirm" or "menu" was pressed for this page. The press that turns one is then gone, except for texts that
// stand side by side, as speech bubbles do: they go on together.
bool DialogueText::isPressed(const char* action) {
  // Shared by all texts: when one text has used a press, another that asks in the same tick still
  // gets true, though the press is gone from Input.
  static std::pair<std::string_view, int64_t> turned;  // by which press, in which tick
  const std::pair<std::string_view, int64_t> press(action, Input->tick());
  if (shown_in_ == press.second || Input->sight != Input::Sight::everything) return false;
  if (turned == press) return true;
  if (!Input->hears(action)) return false;
  // A press is used up only if it turns a page or leads to the last callback. During typing, or
  // with nowhere to go, others can still hear it.
  const bool leads_on = text_table.get().size() > 1 || (!done && advance_callback);
  if (can_advance && !state->typing && leads_on) {
    turned = press;
    Input->use(action);
  }
  return true;
}

void DialogueText::readInput(double& speed) {
  if (isPressed("menu")) fast_skipping_timer = 1;
  const bool hurries = Input->holds("menu");
  const bool goes_on = isPressed("confirm") || (hurries && fast_skipping_timer >= 1);
  if ((can_advance && goes_on) || auto_advance || should_advance) {
    // The request holds for one reading only: if the page is still being typed, it is dropped.
    should_advance = false;
    if (!state->typing) advance();
  }
  if (!hurries)
    fast_skipping_timer = 0;
  else if (fast_skipping_timer < 1)
    fast_skipping_timer += DTMULT;

  // After advance, state may already belong to the next page, so it is that page's noskip that
  // counts here.
  if (!skippable || state->noskip || !(hurries || Input->holds("cancel"))) return;
  if (skip_speed)
    speed *= 2;
  else
    state->skipping = true;
}

bool DialogueText::isDue() const {
  // The small addend makes up for rounding: steps that should add up to 3 may give 2.9999999999,
  // which floor alone would turn into 2. With a progress of 3.4 and 3 typed characters, nothing is
  // due.
  return state->skipping || std::floor(state->progress + 1e-9) > state->typed_characters;
}

void DialogueText::typeNodes() {
  const bool more = readNodes(false, [this](const TextNode& node) {
    playTextSound(node);
    processNode(node, false);
    // Skipping types ahead of progress. Without this, the typing after [stopinstant] would stand
    // still until progress had caught up.
    if (state->skipping) state->progress = state->typed_characters;
    return isDue();
  });
  if (!more) state->typing = false;
}

void DialogueText::playTextSound_(const TextNode& node) {
  static const std::string silent = "\n \\^!.?,:/|*";
  if (starting_ || node.isCommand() || silent.find(node.character) != silent.npos) return;
  // A skipped page makes one sound at most, and none while "cancel" is down.
  if (state->skipping && (played_first_sound || Input->down("cancel"))) return;
  const std::string voice = state->typing_sound.value_or("");
  if (voice.empty()) return;
  played_first_sound = true;
  // Listeners may take over the sound first, then the actor. The actor is asked only if the voice
  // is its own, which is "default" when getVoice names none.
  if (callEvent("onTextSound", voice, node, state).first()) return;
  if (actor) {
    const Any own = callState(actor, "getVoice");
    if ((own ? own : Any("default")) == Any(voice) && callState(actor, "onTextSound", node, state)) return;
  }
  Assets->playSound("voice/" + voice);
}

// Only an actor's sprite knows whether its picture can talk, and has somebody to tell.
void DialogueText::updateTalkSprite_(bool typing) {
  Sprite* sprite = talk_sprite;
  if (!sprite) return;
  const Any face = sprite;
  const Any speaker = face["canTalk"] ? face["actor"] : Any();
  // True only in the update in which talking ends, so that the sprite is stopped and onTalkEnd is
  // called once.
  const bool stops = last_talking && !typing;
  if (typing && !last_talking) callState(speaker, "onTalkStart", this, sprite);
  using Talk = std::tuple<bool, Number>;
  // A sprite without such a speaker counts as able to talk, and play gets 0.25.
  const auto [can_talk, speed] = speaker ? script::invoke<Talk>(sprite, "canTalk") : Talk(true, 0.25);
  if (can_talk && typing && !sprite->playing) sprite->play(speed, true);
  if (!stops) return;
  if (can_talk && sprite->playing) sprite->stop();
  callState(speaker, "onTalkEnd", this, sprite);
}

std::vector<std::string> DialogueText::getDebugInfo_() {
  std::vector<std::string> info = BASE(Text, getDebugInfo)();
  const auto add = [&](const std::string& name, double value) {
    info.push_back(name + ": " + Any(value).as<std::string>(""));
  };
  add("Node count", double(nodes.get().size()));
  add("Progress", std::floor(state->progress));
  add("Current node", state->current_node);
  add("Waiting", state->waiting);
  add("Typed characters", state->typed_characters);
  return info;
}

// isModifier looks names up in COMMANDS, so a new built-in command must be listed here as well as
// handled in changeTyping or perform.
SCRIPT_CLASS(DialogueText, Text) {
  Any::global("DialogueText")
      .set("COMMANDS", script::Array<std::string>{"voice", "noskip", "speed", "instant", "stopinstant", "wait", "func",
                                                  "talk", "sound", "next"});
}
