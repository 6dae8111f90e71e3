/*
 * Lets the player type a name and confirm it, as a chain of states from keyboard to question and
 * on to the end, with a way back. setState() leads from one to the next; where something on screen
 * must close first, it waits in TRANSITION and is called again by the timer. The name typed on the
 * keyboard is what the question shows and what the callback receives at DONE.
 */
#include "engine/menu/objects/filenamer.hpp"

#include "engine/assets/assets.hpp"
#include "engine/assets/music.hpp"
#include "engine/core/constants.hpp"
#include "engine/core/report.hpp"
#include "engine/core/vantora.hpp"
#include "engine/input/input.hpp"
#include "engine/menu/screenparts.hpp"
#include "engine/objects/gonerkeyboard.hpp"
#include "engine/objects/stage.hpp"
#include "engine/text/text.hpp"
#include "utils/radians.hpp"
#include "utils/random.hpp"

using namespace mainmenu;

namespace {

constexpr Point namer_prompt{136, 40};
constexpr double confirm_prompt_shift = -4;
constexpr double name_preview_y = 80;
constexpr Point namer_question{220, 360};
constexpr double answers_apart = 160;
// Counts the cells that showQuestion() puts in its row: NO, <<, >>, YES.
constexpr int yes_column = 4;
constexpr int end_key_column = 9;
constexpr int end_key_row = 3;

constexpr double one_frame = 1.0 / 30;
constexpr double white_fade_time = 80 * one_frame;
constexpr double full_name_zoom = 100;

}  // namespace

void FileNamer::init_(Options options) {
  BASE(Object, init)(0, 0, *SCREEN_WIDTH, *SCREEN_HEIGHT);
  readOptions(options);
  text = script::make<Text>("", namer_prompt.x, namer_prompt.y, script::table("font", "main_mono", "wrap", false));
  addChild(*text);
  timer = script::make<Timer>();
  addChild(*timer);
  // Text and timer must exist by now, since the first state already uses them. An empty name can't
  // be confirmed, so it starts at the keyboard even if the question was asked for.
  setState(options.start_confirm() && !name.empty() ? State::CONFIRM : State::KEYBOARD);
}

void FileNamer::readOptions(const Options& options) {
  name = default_name = options.name();
  name_limit = options.limit();
  do_fadeout = options.white_fade();
  callback = options.on_confirm();
  cancel_callback = options.on_cancel();

  const ModRecord mod = options.mod();
  const std::string style = options.goner_style() ? "[style:GONER][spacing:3.2]" : "";
  // For this and the settings below, the caller's option wins over the mod's manifest, and that
  // over the built-in value.
  name_text = style + options.name_text().value_or(mod.get<std::string>("nameText", "ENTER YOUR OWN NAME."));
  confirm_text = style + options.confirm_text().value_or(mod.get<std::string>("confirmText", "THIS IS YOUR NAME."));
  crash_names = options.crash_names().value_or(mod.get("namesCrash", Names{"WIDDER"}));
  deny_names = options.deny_names().value_or(mod.get("namesDeny", Names()));
  name_messages = options.name_messages().value_or(mod.get("namesMessages", Table()));
  keyboard_mode = options.keyboard_mode() ? options.keyboard_mode() : mod["keyboardMode"];
}

// --- from one state to the next

void FileNamer::setState_(State next) {
  if (next == state) return;
  // On the second call, made once the old part has closed, the state is TRANSITION.
  // checkTransition() then finds nothing to wait for, and the new state begins.
  if (checkTransition(state, next)) {
    state = State::TRANSITION;
    return;
  }
  state = next;
  if (next == State::KEYBOARD) showKeyboard();
  if (next == State::CONFIRM) showQuestion();
  if (next == State::FADEOUT) fadeToWhite();
  if (next == State::DONE && callback) callback.call(name);
}

bool FileNamer::checkTransition_(State from, State to) {
  if (from == State::KEYBOARD && keyboard && !keyboard->done) {
    finishKeyboard(to);
    return true;
  }
  if (from != State::CONFIRM || !choicer || choicer->done) return false;
  // An open question is finished whatever comes next, but only the way back to the keyboard is put
  // off; FADEOUT and DONE follow at once.
  choicer->finish();
  if (to == State::KEYBOARD) returnToKeyboard();
  return to == State::KEYBOARD;
}

void FileNamer::finishKeyboard(State next) {
  keyboard->finish();
  const auto change = [this](State waiting) {
    keyboard = nullptr;
    setState(waiting);
  };
  // The keyboard takes its own time to close, so the timer keeps asking whether it is done. Only
  // then is it let go and the next state entered.
  timer->afterCond(closure([this] { return keyboard->done; }), closure(change, next));
}

void FileNamer::returnToKeyboard() {
  name_preview->remove();
  name_preview = nullptr;
  const auto clear = [this] {
    text->setText("");
    choicer->remove();
    choicer = nullptr;
  };
  // The name vanishes at once, the question one frame later, and the keyboard comes one frame
  // after that. Clearing name_preview beforehand keeps update_() from moving a removed object.
  timer->script(steps(one_frame, clear, one_frame, [this] { setState(State::KEYBOARD); }));
}

// --- the keyboard

void FileNamer::showKeyboard() {
  text->setText(name_text);
  text->x = text->init_x;
  // The mode may come from a manifest, so a bad one gives a warning and the default keyboard
  // instead of an error. The default is kept for later returns to this state.
  if (const auto problem = problemOf([this] { keyboard = makeKeyboard(); })) {
    warn("\"keyboardMode\" can't be used: " + *problem);
    keyboard_mode = "default";
    keyboard = makeKeyboard();
  }
  // A proposed name is already filled in, with the end key selected, so that one press can accept
  // it.
  if (isProposedName()) {
    keyboard->text = name;
    keyboard->choicer->setSelectedOption(end_key_column, end_key_row);
  }
  addChild(*keyboard);
}

GonerKeyboard* FileNamer::makeKeyboard() {
  const auto on_end = [this](std::string typed) {
    name = typed;
    setState(State::CONFIRM);
  };
  const auto on_key = [this](std::string key) {
    // The key is joined to what stands there so far: with "WIDDE" typed, pressing R matches
    // "WIDDER" without waiting for the player to confirm.
    if (std::ranges::count(crash_names, Any(keyboard->text + key)) > 0) crash();
  };
  return script::make<GonerKeyboard>(name_limit, keyboard_mode, closure(on_end), closure(on_key));
}

void FileNamer::crash() {
  Vantora->stopAudio();
  // Time stands still and the stage's objects are switched off, so that the scene freezes until
  // the restart.
  stage->timescale = 0;
  for (Object* object : stage->children) object->active = false;
  Vantora->quit("restart");
}

// --- the question

void FileNamer::showNamePreview() {
  name_preview = script::make<Text>(name, screen_middle, name_preview_y,
                                    script::table("font", "main", "auto_size", true, "wrap", false));
  name_preview->setOrigin(0.5, 0);
  name_zoom = 0;
  addChild(*name_preview);
}

void FileNamer::showQuestion() {
  using Cell = GonerChoice::Cell;
  // A message for exactly this name takes the place of the usual sentence.
  text->setText(name_messages->get(name, confirm_text));
  text->x = text->init_x + confirm_prompt_shift;
  showNamePreview();

  // A denied name is still shown, but NO is its only answer, which leads back to the keyboard.
  const bool denied = std::ranges::count(deny_names, Any(name)) > 0;
  GonerChoice::Row answers{Cell::of("NO", 0, 0)};
  if (!denied)
    for (const Cell& cell : {Cell::of("<<", 0, 0), Cell::of(">>", 0, 0), Cell::of("YES", answers_apart, 0)})
      answers.add(cell);
  const auto on_answer = [this](std::string answer) {
    setState(answer != "YES" ? State::KEYBOARD : do_fadeout ? State::FADEOUT : State::DONE);
  };
  GonerChoice::Rows rows;
  rows.add(answers);
  choicer = script::make<GonerChoice>(namer_question.x, namer_question.y, rows, nullptr, closure(on_answer));
  addChild(*choicer);

  // The row of a denied name has a single cell, so the columns selected below don't exist in it.
  if (denied) return;
  if (isProposedName()) return choicer->setSelectedOption(yes_column, 1);
  choicer->setSelectedOption(2, 1);  // between the answers: the player has to pick one
  // Halfway between NO at 0 and YES at 160, which is 80.
  choicer->setSoulPosition(answers_apart / 2, 0);
}

void FileNamer::fadeToWhite() {
  Music->stop();
  Assets->playSound("dtrans_lw");
  // Over 80 frames, about 2.7 seconds, the white grows to full. DONE waits for it, so the callback
  // runs behind a white screen.
  timer->tween(white_fade_time, this, script::table("whiten", 1), "linear", closure([this] { setState(State::DONE); }));
}

// --- each tick

void FileNamer::update_() {
  updateCancel();
  if (name_preview) updateNamePreview();
  BASE(Object, update)();
}

// Before the keyboard's turn: the press that deletes the last letter doesn't leave as well.
void FileNamer::updateCancel() {
  if (state != State::KEYBOARD || !cancel_callback || OVERLAY_OPEN || !Input->pressed("cancel")) return;
  if (keyboard && !keyboard->text.empty()) return;
  // Leaving KEYBOARD at once keeps a second press from calling the callback again during the frame
  // of delay.
  state = State::TRANSITION;
  timer->after(one_frame, *cancel_callback);
}

void FileNamer::updateNamePreview() {
  // Grows only while the question is open, and keeps its size during the fade. With a DTMULT of 1
  // it takes 50 ticks to reach 100, where the name is twice as large and has sunk from y 80 to
  // 180.
  if (state == State::CONFIRM) name_zoom = utils::approach(name_zoom, full_name_zoom, 2 * DTMULT);
  name_preview->setScale(1 + name_zoom / full_name_zoom);
  name_preview->y = name_preview_y + name_zoom;
  // A new random angle on each tick makes the name tremble.
  name_preview->rotation = -utils::radians(1 + utils::random(4));
}

void FileNamer::draw_() {
  BASE(Object, draw)();
  // Drawn after the children, so that the white covers them too.
  fillScreen(white.withAlpha(whiten));
}

SCRIPT_CLASS(FileNamer, Object) {}
