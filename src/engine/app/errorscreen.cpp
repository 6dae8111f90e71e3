/*
 * Turns a caught error into text, then runs in place of the game, one pass() a frame. The
 * constructors settle the message and trace first and then call open(), which loads fonts and
 * pictures, stops sound and vibration and asks the engine and the mod about themselves. pass()
 * hands waiting events to handle() until one gives an answer, moves the timers on and draws.
 * draw() sets scale_, width_ and height_ afresh, and its helpers place everything by them.
 */
#include "engine/app/errorscreen.hpp"

#include <algorithm>
#include <cmath>

#include "engine/core/report.hpp"
#include "engine/core/state.hpp"
#include "engine/core/vantora.hpp"
#include "engine/drawing/graphics.hpp"
#include "engine/input/input.hpp"
#include "engine/mods/advice.hpp"
#include "engine/mods/methodnames.hpp"
#include "platform/audio.hpp"
#include "platform/files.hpp"
#include "platform/pads.hpp"
#include "platform/random.hpp"
#include "platform/system.hpp"
#include "utils/gitfinder.hpp"

namespace files = platform::files;
using platform::Event;
using script::Any;

namespace {

// Both line heights are also the sizes of the fonts, so a change here moves text and spacing
// together.
constexpr double left = 32, big_line = 32, small_line = 16;
constexpr double time_to_look_up = 1;  // seconds

// The name may hold folders: "buttons/xbox/a" reads assets/sprites/vantora/buttons/xbox/a.png.
platform::TextureRef readPicture(const std::string& name) {
  return std::make_shared<platform::Image>(platform::Pixels::read("assets/sprites/vantora/" + name + ".png"));
}

// Asks scripts, which may be what is broken: then the screen does without the answer.
void attempt(const std::function<void()>& question) {
  // The handler drops the error. What the question had set before it failed stays, so questions
  // set the most important things first.
  script::guard(question, [](const Any&) {});
}

// luaL_tolstring heeds __tostring, so an error that is a table or a number gets a text too. It
// puts the text above the value; the value is then removed from below, and the pop leaves the
// stack as it was.
std::string textOf(const Any& value) {
  value.push();
  luaL_tolstring(script::L, -1, nullptr);
  lua_remove(script::L, -2);
  return *Any::pop().as<std::string>();
}

// All but the last line, which only tells how the engine called the first script.
std::string withoutLastLine(const std::string& trace) { return trace.substr(0, trace.rfind('\n')); }

// The line of a mod that is nearest to the error, "mods/abc/mod.lua:3: ", or nothing.
std::string placeInMod(const std::string& trace) {
  // Without a mod's line, start is npos, the second search fails as well and the result is empty.
  // The +2 skips the newline and the tab, and since the length isn't shortened by them, the ": "
  // at the end comes along.
  const size_t start = trace.find("\n\tmods/"), end = trace.find(": in ", start);
  return end == std::string::npos ? "" : trace.substr(start + 2, end - start);
}

// The message as a mod's author can use it. A line of the engine's own scripts would send them to the wrong file.
std::string forAuthor(std::string message, const std::string& trace) {
  // Split before the message is changed, so the advice below is asked about the place the error
  // came with, not the one taken from the trace.
  const ErrorText error(message);
  if (error.place.empty() || error.place.starts_with("src/")) message = placeInMod(trace) + error.what;
  std::string lost;
  attempt([&] { lost = advice::onLostClass(); });
  // A lost class explains the error by itself: the place is dropped and the original words follow
  // in brackets.
  if (!lost.empty()) return lost + " (" + error.what + ")";
  std::string cause;
  attempt([&] { cause = advice::onMessage(error.what, error.place); });
  return cause.empty() ? message : message + ". " + cause;
}

// What the mod was told before may be the cause.
std::string earlierWarnings() {
  // Has to come before latestWarnings() is read, or a warning given by the review would miss the
  // list.
  attempt(methodnames::review);
  std::string lines;
  for (const std::string& warning : latestWarnings()) lines += "\n- " + warning;
  return lines.empty() ? "" : "Warned before this:" + lines + "\n";
}

// A mod without a version is shown as "abc v?.?.?".
std::string withVersion(const Any& info) {
  return info.get<std::string>("id", "") + " " + info.get<std::string>("version", "v?.?.?");
}

struct WordsForLeaving {
  const char *hint, *question;  // the hint goes on after the key
};

// A program that starts its one mod by itself has no menu to return to.
WordsForLeaving wordsForLeaving(bool hard_reset) {
  // Tested first, as in leave(), so that the words match the answer that is given.
  if (hard_reset) return {" to restart the game", "Would you like to restart Vantora?"};
  if (AUTO_MOD_START && *TARGET_MOD) return {" to quit the game", "Would you like to quit the game?"};
  return {" to return to mod menu", "Would you like to return to the Vantora menu?"};
}

bool onPhone() { return platform::system::name() == "Android" || platform::system::name() == "iOS"; }

// Asks for the state of the keys at this moment, not for what an event carried.
bool held(const char* left_key, const char* right_key) {
  return platform::events::keyDown(left_key) || platform::events::keyDown(right_key);
}

}  // namespace

// The order matters: open() empties COROUTINE_TRACEBACK, which readError() still needs.
ErrorScreen::ErrorScreen(const Any& error, const std::string& trace) {
  readError(error, trace);
  open();
}

// Nothing is read about the error here. critical_ makes draw() show a fixed text instead of header
// and trace, and turns copying off.
ErrorScreen::ErrorScreen() : critical_(true), message_("critical error") { open(); }

void ErrorScreen::readError(const Any& error, const std::string& trace) {
  // An error may be a table that brings its own text in "msg"; anything else is turned into text
  // as it is.
  const Any own = error.isTable() ? error["msg"] : Any();
  message_ = textOf(own ? own : error);
  // The first line is the message and the rest are details. For "bad\nmore", end is 3 and the
  // details start at 4. For "bad" alone, end is 3 and the start is held at 3, because substr
  // throws when it begins beyond the size.
  const size_t end = std::min(message_.find('\n'), message_.size());
  const std::string details = message_.substr(std::min(end + 1, message_.size()));  // in small letters
  message_.resize(end);
  const Any routine = Any::global("COROUTINE_TRACEBACK");
  const std::string routine_trace = routine ? textOf(routine) + "\n" : "";
  // The routine's trace goes in front, so the place is looked for there before the calls that
  // resumed it.
  message_ = forAuthor(message_, routine_trace + trace);
  if (own) {  // it brings what takes the place of the trace
    say("Error: " + message_ + "\n" + details);
    trace_ = details + earlierWarnings();
    return;
  }
  // Details come before the traces and get a newline of their own, so that the heading of a trace
  // starts a line.
  const std::string inner = (details.empty() ? "" : details + "\n") + routine_trace;
  say("Error: " + message_ + "\n" + inner + withoutLastLine(trace));
  trace_ = earlierWarnings() + inner + "\n" + trace;
  // Stays false for an error with its own text, whose trace_ holds no routine's trace.
  in_routine_ = bool(routine);
}

// Runs under attempt(). The version is set before the commit is asked for, so it stands if that
// fails; borders_ then keeps its default, true.
void ErrorScreen::readEngine() {
  version_ = "Vantora v" + textOf(Vantora->field("Version"));
  if (const auto commit = Any::global("GitFinder").need<GitFinder>().fetchTrimmedCommit())
    version_ += " (" + *commit + ")";
  borders_ = Vantora->setting("borders").as<std::string>("off") != "off";
}

void ErrorScreen::readMod() {
  const Any mod = Any::global("Mod");
  // Without a mod, hard_reset_ stays false and leaving leads to the menu.
  if (!mod) return;
  const Any info = mod["info"];
  // Read before the names and libraries, so that trouble with those can't change how the player
  // gets out.
  hard_reset_ = bool(info["hardReset"]);
  mod_ = "Mod: " + withVersion(info);
  const Any order = info["lib_order"];
  // lib_order is a Lua list, counted from 1. Two entries give "Libraries:", then a line for each;
  // an id that libs doesn't know still gets its line.
  for (lua_Integer i = 1; i <= order.size(); ++i) {
    const Any library = info["libs"][order[i]];
    libraries_ += (i > 1 ? "\n" : "Libraries:\n") + (library ? withVersion(library) : "Unknown Library");
  }
}

// Brings everything to rest and reads what the screen shows.
void ErrorScreen::open() {
  // Each font file is read once, and both sizes share its bytes.
  const auto font = std::make_shared<const std::string>(files::read("assets/fonts/main.ttf"));
  const auto other_letters = std::make_shared<const std::string>(files::read("assets/fonts/unifont.ttf"));
  for (const auto& [kept, size] : {std::pair{&big_, big_line}, {&small_, small_line}}) {
    *kept = platform::Font::trueType(font, size);
    (*kept)->setFallbacks({platform::Font::trueType(other_letters, size)});
  }
  // Either figure_ and caption_ are read or the animation is. drawMascot() tells the cases apart
  // by whether figure_ is set.
  if (platform::Random().whole(1, 100) <= 5) {
    figure_ = readPicture("glintrover");
    caption_ = readPicture("glintrovertext");
  } else {
    // Seven pictures, the same 7 at which pass() wraps frame_.
    for (int i = 1; i <= 7; ++i) animation_.push_back(readPicture("banana_" + std::to_string(i)));
  }

  // Read before Input is asked, since drawHint() needs a picture even if that question fails.
  leaving_button_ = readPicture("buttons/xbox/a");
  copying_button_ = readPicture("buttons/xbox/y");
  attempt([&] {
    leaving_button_ = readPicture("buttons/" + Input->getButtonSprite("gamepad:a"));
    copying_button_ = readPicture("buttons/" + Input->getButtonSprite("gamepad:y"));
  });

  // Otherwise a later error would be shown with this routine's trace.
  Any::setGlobal("COROUTINE_TRACEBACK", {});
  platform::system::showCursor(true);
  platform::pads::stopVibration();
  platform::audio::stopAll();
  // Three separate attempts, so that one that fails doesn't keep the next from running.
  attempt([&] { readEngine(); });
  attempt([&] { readMod(); });
  attempt([&] { Input->forgetHeld(); });
}

// An answer ends the pass at once: later events stay unread and no frame is drawn.
std::optional<ErrorScreen::Answer> ErrorScreen::pass() {
  while (const std::optional<Event> event = platform::events::next())
    if (const auto answer = handle(*event)) return answer;
  // A long wait, such as for the question in ask(), counts as a thirtieth of a second at most, so
  // nothing jumps.
  const double step = std::min(watch_.lap(), 1.0 / 30);
  DT = step;
  // Four pictures a second. The remainder keeps frame_ below 7, so that it can serve as an index:
  // 6.9 + 0.2 becomes 0.1.
  frame_ = std::fmod(frame_ + 4 * step, 7);
  // Falls by 2 a second, so the colour of a copy fades within half a second.
  copied_ = std::max(copied_ - 2 * step, 0.0);
  draw();
  platform::clock::sleep(0.01);
  return {};
}

// Whoever was hammering a button or the screen when the error came hasn't read it yet.
bool ErrorScreen::pressCounts() const { return platform::clock::now() - opened_at_ >= time_to_look_up; }

std::optional<ErrorScreen::Answer> ErrorScreen::handle(const Event& event) {
  const bool control = held("lctrl", "rctrl");
  switch (event.kind) {
    case Event::quit:
      return Answer::close;
    case Event::keyPressed:
      if (event.on) return {};  // it is only held on
      if (event.text == "escape") return leave();
      if (event.text == "r" && control && held("lalt", "ralt") && held("lshift", "rshift")) return Answer::restart;
      if (event.text == "c" && control) copy();
      return {};
    case Event::padPressed:
      // Copying doesn't leave the screen, so unlike "a" it needn't wait until the player has
      // looked up.
      if (event.text == "y") copy();
      if (pressCounts() && event.text == "a") return leave();
      return {};
    case Event::touchPressed:
      // A touch can't say whether to leave or to copy, so it opens a question that offers both.
      return pressCounts() ? ask() : std::nullopt;
    default:
      return {};
  }
}

std::optional<ErrorScreen::Answer> ErrorScreen::ask() {
  const std::string title = platform::Window::current().title();
  std::vector<std::string> buttons{"Yes", "No", "Copy to clipboard"};
  // Only the last button goes, so 0 still means yes and 2 can't be chosen.
  if (critical_) buttons.pop_back();
  const int chosen = platform::system::ask(title.empty() || title == "Untitled" ? "Game" : title,
                                           wordsForLeaving(hard_reset_).question, buttons);
  if (chosen == 0) return leave();
  if (chosen == 2) copy();
  return {};
}

void ErrorScreen::copy() {
  if (critical_) return;
  platform::system::setClipboard(message_ + "\n" + trace_ + "\n\n" + version_ + "\n" + mod_ + "\n" + libraries_);
  // Drawn at once, because pass() lowers copied_ before its own drawing and the full colour would
  // never be seen.
  copied_ = 1;
  draw();
}

// --- drawing, in units that make the screen as large as the game's

void ErrorScreen::draw() {
  platform::Graphics& graphics = renderer();
  // The frame that failed may have stopped halfway through its drawing, so its canvas, shader,
  // scissor, stencil and blending are undone first.
  graphics.setCanvas(nullptr);
  graphics.setShader(nullptr);
  graphics.setScissor({});
  graphics.setStencilTest();
  graphics.setBlend(platform::Blend::alpha);
  graphics.clear({0, 0, 0, 1});

  const platform::Window& window = platform::Window::current();
  // The smaller ratio wins, so the whole layout fits. Without borders, a window of 1920 by 1080
  // gives min(3, 2.25) = 2.25 and a width_ of about 853: the spare room widens the screen instead
  // of stretching it.
  scale_ = std::min(window.width() / (borders_ ? 960.0 : 640.0), window.height() / (borders_ ? 540.0 : 480.0));
  width_ = window.width() / scale_;
  height_ = window.height() / scale_;
  graphics.setTransform(platform::Transform::placed(0, 0, 0, scale_, scale_));

  graphics.setColor({});
  graphics.setFont(small_);
  print(version_, width_ - 20 - small_->width(version_), 10);
  print(mod_, 20, 10);
  if (critical_)
    drawCritical();
  else
    drawTrace(left + drawHeader());
  drawMascot();
  drawHints();
  // Comes last, so that the box lies over the trace and the mascot.
  if (mouseOverMod()) drawLibraries();
  graphics.present();
}

void ErrorScreen::print(const std::string& text, double x, double y) {
  renderer().print({{text, {}}}, platform::Transform::placed(x, y));
}

// Prints and measures with the font that is set at the time, so callers choose it first and
// multiply the result by that font's line height.
double ErrorScreen::printWrapped(const std::string& text, double y) {
  platform::Graphics& graphics = renderer();
  const double width = width_ - 2 * left;
  graphics.printf({{text, {}}}, width, platform::Align::left, platform::Transform::placed(left, y));
  return double(graphics.font()->wrap(text, width).size());
}

double ErrorScreen::drawHeader() {
  platform::Graphics& graphics = renderer();
  const ErrorText error(message_);
  const std::string opening = error.place.empty() ? "Error" : "Error at ";
  const platform::TextRuns header{{opening, {}}, {error.place, {0.6f, 0.6f, 0.6f, 1}}, {" - " + error.what, {}}};
  const double width = width_ - left;
  graphics.setFont(big_);
  graphics.printf(header, width, platform::Align::left, platform::Transform::placed(left, left));
  // Measures the same text and width as were printed; if the two differed, the trace would start
  // at the wrong height.
  return big_line * double(big_->wrap(opening + error.place + " - " + error.what, width).size());
}

void ErrorScreen::drawTrace(double y) {
  platform::Graphics& graphics = renderer();
  bool first = true;
  // Takes lines that end in a newline. What follows the last one isn't drawn: in an ordinary
  // trace, the line about the engine's own call. A copy still has it.
  for (size_t from = 0, to; (to = trace_.find('\n', from)) != std::string::npos; from = to + 1) {
    const std::string line = trace_.substr(from, to - from);
    if (line.find("stack traceback:") != std::string::npos) {
      graphics.setFont(big_);
      // With a routine there are two headings, first the routine's and then the main one.
      print(!in_routine_ ? "Traceback:" : first ? "Coroutine Traceback:" : "Main Traceback:", left, y);
      first = false;
      y += big_line;
    } else if (y >= height_ - 72) {
      return print("...", left, y);
    } else if (!line.empty()) {
      graphics.setFont(small_);
      // A line that wraps into three moves y on by 48.
      y += small_line * printWrapped(line, y);
    }
  }
}

void ErrorScreen::drawCritical() {
  platform::Graphics& graphics = renderer();
  graphics.setFont(big_);
  printWrapped("Critical Error!\nTry replicating the bug, we might catch it next time...", left);
  print("Known causes:", left, 128);
  graphics.setFont(small_);
  print("- Stack overflow (recursive loop?)", 56, 160);
}

void ErrorScreen::drawMascot() {
  platform::Graphics& graphics = renderer();
  // figure_ is empty unless the rare mascot was picked.
  const platform::TextureRef& figure = figure_ ? figure_ : animation_[size_t(frame_)];
  // The figure is drawn at twice its size, and the caption, at its own size, sits right on top of
  // it.
  const double height = 2.0 * figure->height();
  if (caption_) {
    graphics.draw(caption_,
                  platform::Transform::placed(width_ - 20 - caption_->width(), height_ - caption_->height() - height));
  }
  graphics.draw(figure, platform::Transform::placed(width_ - 2 * figure->width(), height_ - height, 0, 2, 2));
}

void ErrorScreen::drawHints() {
  platform::Graphics& graphics = renderer();
  graphics.setFont(small_);
  // Takes the bottom row when there is no hint about copying below it.
  drawHint("ESC", leaving_button_, wordsForLeaving(hard_reset_).hint, height_ - (critical_ ? 20 : 40));
  if (critical_) return;
  // Just after a copy this is pure green (0, 1, 0), halfway (0.5, 1, 0.5), and in the end white.
  graphics.setColor({float(1 - copied_), 1, float(1 - copied_), 1});
  drawHint("CTRL+C", copying_button_, " to copy traceback to clipboard", height_ - 20);
  graphics.setColor({});
}

// "Press ESC or (A) to return to mod menu", with the button as a picture if there is a gamepad.
void ErrorScreen::drawHint(const std::string& key, const platform::TextureRef& button, const std::string& what,
                           double y) {
  if (onPhone()) return print("Touch the screen" + what, 8, y);
  std::string text = "Press " + key;
  double x = 8;
  // With a gamepad the line is printed in pieces, and x moves past each. Clearing the text leaves
  // only the ending for the last print.
  if (!platform::pads::connected().empty()) {
    text += " or ";
    print(text, x, y);
    x += small_->width(text);
    renderer().draw(button, platform::Transform::placed(x, y));
    x += button->width();
    text.clear();
  }
  print(text + what, x, y);
}

bool ErrorScreen::mouseOverMod() const {
  const auto [x, y] = platform::events::mouse();
  // The mouse is compared in the window's pixels, so the place where draw() prints mod_ is scaled
  // up: at scale 2, y runs from 20 to 52.
  return x > 20 * scale_ && x < (20 + small_->width(mod_)) * scale_ && y > 10 * scale_ && y < 26 * scale_;
}

void ErrorScreen::drawLibraries() {
  platform::Graphics& graphics = renderer();
  // The heading has a newline after it too, so this counts the libraries. Two of them make three
  // rows, 48 high, in a box of 20 + 32 = 52.
  const double lines = libraries_.empty() ? 0 : double(std::count(libraries_.begin(), libraries_.end(), '\n'));
  graphics.setColor({0, 0, 0, 0.7f});
  graphics.rectangle(platform::Shape::fill, {20, 38, small_->width(libraries_) + 4, 20 + small_line * lines});
  graphics.setColor({});
  print(libraries_, 22, 40);
}
