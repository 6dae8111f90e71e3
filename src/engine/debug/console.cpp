/*
 * Keeps a coloured log and runs the Lua code that is typed below it. While the console is open,
 * TextInput edits the input lines and calls back on submit and at the upper and lower limits,
 * where older entries are recalled. A submitted entry is echoed and compiled against a scope of
 * the console's own, and its results and errors go back into the log. Log lines are stored as
 * texts with colours between them, and are broken into rows only when they are drawn. The tick
 * also calls an update function that the user may have typed.
 */
#include "engine/debug/console.hpp"

#include "engine/assets/assets.hpp"
#include "engine/core/constants.hpp"
#include "engine/core/report.hpp"
#include "engine/core/vantora.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/game/common/data/inventory.hpp"
#include "engine/game/game.hpp"
#include "engine/input/input.hpp"
#include "engine/input/textinput.hpp"
#include "engine/objects/stage.hpp"
#include "utils/texts.hpp"

using script::Any;

namespace {

// At the 2001st line the log shrinks to the newest 1000, so the copying comes once in about a
// thousand lines and not with every one.
constexpr int most_lines = 2000;       // that the log keeps; half of them go at once
constexpr size_t longest_line = 1000;  // a dumped table may have millions of characters
constexpr double log_margin = 8;

// A colour needs "#" and at least six hex digits, of which the first six count. Names that aren't
// in the list, "reset" among them, give the default colour, which is how a tag ends another.
Color logColor(const std::string& name) {
  if (name.starts_with('#') && std::min(name.find_first_not_of("0123456789abcdefABCDEF", 1), name.size()) >= 7)
    return utils::hexToRgb(name.substr(0, 7), 1);
  static const std::pair<const char*, Color> colors[] = {
      {"cyan", {0.5, 1, 1}}, {"yellow", {1, 1, 0.5}}, {"red", {1, 0.5, 0.5}}, {"gray", {0.8, 0.8, 0.8}}};
  for (const auto& [known, color] : colors)
    if (name == known) return color;
  return {};
}

// "plain [color:red]red" -> {"plain ", {1, 0.5, 0.5, 1}, "red"}. Other brackets are text.
Console::Line parseLogLine(const std::string& text) {
  // Without the colon, so that "[color]" is found as well; it gives the default colour.
  constexpr std::string_view opening = "[color";
  Console::Line pieces;
  size_t from = 0;
  for (size_t at = text.find(opening); at != text.npos; at = text.find(opening, at + 1)) {
    const size_t name = at + opening.size(), end = text.find_first_of("[]", name);
    // A tag must close before another bracket opens, and a colon must follow the word: "[colors]"
    // stays text. In "plain [color:red]red", at is 6, name 12 and end 16, so the tag is "red" and
    // the text goes on at 17.
    if (end == text.npos || text[end] != ']' || (end > name && text[name] != ':')) continue;
    const std::string tag = end > name ? text.substr(name + 1, end - name - 1) : "";
    pieces.add(text.substr(from, at - from));
    pieces.add(Any::of(logColor(tag.substr(0, tag.find(':')))));
    from = end + 1;
  }
  pieces.add(text.substr(from));
  return pieces;
}

std::string spelledOut(const Any& value) { return value.isTable() ? utils::dump(value) : utils::show(value); }

// An error may be a table that carries its text in msg; anything else is shown as it is.
std::string messageIn(const Any& problem) {
  return utils::show(problem.isTable() && problem["msg"] ? problem["msg"] : problem);
}

// In front of a line, by its place among those that are typed together.
std::string prefixAt(TextInput::Place place) {
  using enum TextInput::Place;
  return place == single ? "> " : place == start ? "┌ " : place == middle ? "│ " : "└ ";
}

// Without the bridge, which would take the last nil of print(1, nil) for an argument that isn't there.
int printToLog(lua_State* thread) {
  const script::Running running(thread);
  std::string line;
  for (int i = 1, count = lua_gettop(thread); i <= count; ++i) line += (i > 1 ? "    " : "") + spelledOut(Any::at(i));
  Any::at(lua_upvalueindex(1)).need<Console>().log(line);
  return 0;
}

// Raw access, past the scope's metatable: an ordinary read would fall through to the globals and
// could find something of the same name there.
Any ownOf(const Any& table, const char* name) { return Any::global("rawget").call<Any>(table, name); }
void setOwn(const Any& table, const char* name, const Any& value) { Any::global("rawset").call(table, name, value); }

}  // namespace

void Console::init_() {
  BASE(Object, init)(0, 0);
  layer = 10000000 - 1;
  height = 12;
  font = Assets->getFont(font_name, font_size);
  push("Welcome to [color:cyan]VANTORA[color:reset]! This is the debug console.");
  push("Type Lua code to run it. Use [color:gray]clear()[color:reset] to clear the console.");
  push("");
  input = {""};
  close();
  makeScope();
}

// --- the log

void Console::push_(Any value) {
  // Nil adds nothing, but an empty text adds an empty line.
  if (value.absent()) return;
  // The added line break lets the loop find the last line like the others. Each line is parsed by
  // itself, so a colour doesn't carry over to the next one.
  const std::string text = utils::show(value) + "\n";
  for (size_t from = 0, end; (end = text.find('\n', from)) != text.npos; from = end + 1)
    history.add(parseLogLine(text.substr(from, std::min(end - from, longest_line))));
  if (history.size() <= most_lines) return;
  Array<Line> newest;
  // With 2001 lines, this copies 1002 to 2001.
  for (lua_Integer i = history.size() - most_lines / 2 + 1; i <= history.size(); ++i) newest.add(history[i]);
  history = newest;
}

void Console::log_(Any value) {
  say("[CONSOLE] " + utils::show(value));
  push(utils::show(value));
}

void Console::warn_(Any value) {
  const std::string text = "[WARNING] " + utils::show(value);
  say(text);
  push("[color:yellow]" + text);
}

void Console::error_(Any value) {
  const std::string text = "[ERROR] " + utils::show(value);
  say(text);
  push("[color:red]" + text);
}

// --- running what was typed

void Console::makeScope() {
  // Names that the scope lacks are read from and written to the real globals, so a typed x = 1 is
  // seen by all scripts. Names that it has stay in it: update is there from the start so that a
  // typed update function lands here and not among the globals.
  const Any globals = Any::global("_G");
  const Any scope = script::table("update", closure([] {}));  // runs every tick
  script::push(this);
  lua_pushcclosure(script::L, printToLog, 1);
  scope.set("print", Any::pop());
  scope.set("clear", closure([this] { history.clear(); }));
  // With an empty message the traceback begins with a line break, which substr(1) cuts off.
  scope.set("stack", closure([this] { warn(Any::global("debug")["traceback"].call<std::string>("", 2).substr(1)); }));
  scope.set("giveItem", closure([this](Any id) {
              if (std::get<bool>(game().inventory->tryGiveItem(id)))
                log("Item has been added");
              else
                warn("Unable to add item (inventory full?)");
            }));
  env = Any::global("setmetatable").call<Any>(scope, script::table("__index", globals, "__newindex", globals));
}

// The pattern is greedy and drops everything up to the last place: "a.lua:3: b.lua:7: no item"
// becomes "no item". A message without a place comes back whole.
std::string Console::stripError_(Any problem) {
  const Any message = messageIn(problem);
  return message["match"].call<Any>(message, "^.*:%d+: (.+)$").as(message.to<std::string>());
}

// Compiles and runs the code without catching what it raises; run calls it under pcall. A syntax
// error is reported right here. Only the first result is shown, and only in the log.
void Console::unsafeRun_(std::string code) {
  // "t" admits source text only, and the "=" makes messages name the chunk plainly as console.
  const auto [chunk, problem] = Any::global("load").call<std::tuple<Any, Any>>(code, "=console", "t", env);
  if (!chunk) return error(stripError(problem));
  const Any tools = Vantora->field("DebugSystem");
  // Set anew for each run, so they follow the selection in the debug system. Without one they are
  // removed from the scope.
  for (const char* name : {"selected", "_"}) setOwn(env, name, tools ? tools["object"] : Any());
  const Rest results = chunk.call<Rest>();
  if (!results.empty()) push(spelledOut(results[0]));
}

void Console::run_(Typed lines) {
  // The same entry twice in a row is stored once. What is stored is a copy, since the typed lines
  // can still be edited afterwards.
  if (!utils::call<bool>("equal", lines, Any::of(command_history)[command_history.size()]))
    command_history.add(utils::call<Typed>("copy", lines));
  // One past the newest entry, so the next step up recalls the one just run.
  history_index = int(command_history.size()) + 1;
  std::string code;
  for (int number = 1; number <= lines.size(); ++number) {
    push("[color:gray]" + prefixAt(TextInput->getPlace(number, lines.size())) + lines[number]);
    code += (number > 1 ? "\n" : "") + lines[number];
  }
  // "=1+1" becomes "print(1+1" and a closing parenthesis on a line of its own; otherwise a comment
  // at the end of the entry would swallow it.
  if (code.starts_with('=')) code = "print(" + code.substr(1) + "\n)";
  const auto [fine, problem] = Any::global("pcall").call<std::tuple<bool, Any>>(Any(this)["unsafeRun"], this, code);
  if (fine) return;
  // The log gets the message without its place; the line below sends the full one to the standard
  // output.
  error(stripError(problem));
  say(messageIn(problem));
}

// --- typing

void Console::open_() {
  OVERLAY_OPEN = is_open = true;
  history_index = int(command_history.size()) + 1;
  TextInput->attachInput(input, TextInput::Options().multiline(true).enter_submits(true));
  TextInput->submit_callback = closure([this] { onSubmit(); });
  TextInput->up_limit_callback = closure([this] { onUpLimit(); });
  TextInput->down_limit_callback = closure([this] { onDownLimit(); });
  TextInput->pressed_callback = closure([this](std::string key) { return onConsoleKeyPressed(key); });
}

void Console::close_() {
  OVERLAY_OPEN = is_open = false;
  TextInput->endInput();
}

void Console::onRemoveFromStage_(Stage* left) {
  BASE(Object, onRemoveFromStage)(left);
  TextInput->endInput();
}

void Console::onSubmit_() { run(input); }

// Puts an earlier entry, or an empty one behind the newest, in place of what is being typed.
void Console::recall(int index) {
  history_index = index;
  // A copy, so that editing a recalled entry leaves the history as it was. TextInput must then be
  // told of the new lines.
  input = index <= command_history.size() ? utils::call<Typed>("copy", command_history[index]) : Typed{""};
  TextInput->updateInput(input);
  TextInput->selecting = false;
  TextInput->sendCursorToEnd();
}

void Console::onUpLimit_() {
  if (history_index > 1) recall(history_index - 1);
}

void Console::onDownLimit_() {
  if (history_index <= command_history.size()) recall(history_index + 1);
}

// With Shift, the console's key types its character.
std::optional<bool> Console::onConsoleKeyPressed_(std::string key) {
  // An empty answer leaves the key to the text input; true says that it has been dealt with.
  if (!Input->shouldProcess(key) || !Input->is("console", key) || Input->shift()) return {};
  Input->clear("console");
  if (is_open) close();
  return true;
}

// --- each tick

void Console::update_() {
  BASE(Object, update)();
  // False and not nil marks a hook under way: with nil the name would leave the scope, and an
  // update typed later would go to the globals.
  const Any hook = ownOf(env, "update"), running(false);
  if (!hook.isFunction()) return;
  setOwn(env, "update", running);  // one that fails is gone: else it would fail again behind the error screen
  hook.call(env);
  // Put back only if the mark is still there, so a hook that replaced or removed itself keeps its
  // change.
  if (ownOf(env, "update") == running) setOwn(env, "update", hook);
}

void Console::printOutlined_(std::string text, double at_x, double at_y) {
  // Rows above the screen's upper edge are skipped; drawLog relies on this for long lines.
  if (at_y < 0) return;
  const Color ink = Graphics->getColor();
  // Four copies, one pixel off to each side, in the text's colour at half strength and half
  // opacity. The ink is set back before the text itself goes on top.
  Draw->setColor(ink * Color{0.5, 0.5, 0.5, 0.5});
  for (const auto& [dx, dy] : {std::pair(1, 0), {-1, 0}, {0, 1}, {0, -1}}) Graphics->print(text, at_x + dx, at_y + dy);
  Draw->setColor(ink);
  Graphics->print(text, at_x, at_y);
}

void Console::print_(Line line, double at_x, double at_y) {
  // Each call starts in the default colour, so a row must carry its own if it needs another.
  Draw->setColor(Color());
  for (const Any& piece : line) {
    if (piece.isTable()) {
      Draw->setColor(piece.to<Color>());
      continue;
    }
    const std::string text = piece.to<std::string>("a piece of the log");
    printOutlined(text, at_x, at_y);
    at_x += font->getWidth(text);
  }
}

// A line that is wider than the screen goes on in the next row, in its colour.
std::vector<Console::Line> Console::rowsOf(const Line& line) {
  std::vector<Line> rows(1);
  const double full = SCREEN_WIDTH - 2 * log_margin;
  double room = full;
  Any ink = Any::of(Color());
  for (const Any& piece : line) {
    if (piece.isTable()) {
      rows.back().add(ink = piece);
      continue;
    }
    std::string fitting;
    // The log's lines are cut at a number of bytes, which may fall inside a character, so the text
    // goes through valid before it is taken apart.
    for (const std::string& character : utils::characters(utils::valid(piece.as<std::string>("")))) {
      const double wide = font->getWidth(character);
      if (wide > room) {
        rows.back().add(std::exchange(fitting, {}));
        // The new row begins with the current ink, because print would start it in the default
        // colour. A character wider than a whole row is still added, so the loop moves on.
        rows.push_back({ink});
        room = full;
      }
      fitting += character;
      room -= wide;
    }
    rows.back().add(fitting);
  }
  return rows;
}

void Console::drawLog() {
  // Fills the rows from the bottom up, newest line first. With one row left, a line of three rows
  // starts at row -2, and only its last part, at row 0, is printed.
  double row = height;
  for (lua_Integer i = history.size(); i >= 1 && row > 0; --i) {
    const std::vector<Line> rows = rowsOf(history[i]);
    row -= double(rows.size());
    for (size_t part = 0; part < rows.size(); ++part) print(rows[part], log_margin, (row + double(part)) * font_size);
  }
}

void Console::draw_() {
  if (!is_open) return;
  // The input begins one empty row below the log.
  const double input_y = (height + 1) * font_size;
  Graphics->setFont(*font);
  Draw->setColor(0, 0, 0, 0.4);
  Graphics->rectangle("fill", 0, 0, *SCREEN_WIDTH, *SCREEN_HEIGHT);
  Draw->setColor(0, 0, 0, 0.6);
  Graphics->rectangle("fill", 0, 0, *SCREEN_WIDTH, height * font_size);
  Graphics->rectangle("fill", 0, input_y, *SCREEN_WIDTH, double(input.size()) * font_size);
  drawLog();

  auto options = TextInput::DrawOptions().x(log_margin).y(input_y).font(font).prefix_width(font->getWidth("> "));
  options.get_prefix(closure([](TextInput::Place place) { return prefixAt(place); }));
  // The text is passed as a single piece and not parsed, so a colour tag stays readable while it
  // is being typed.
  options.print(closure([this](Any text, double at_x, double at_y) { print(Line{text}, at_x, at_y); }));
  TextInput->draw(options);
  BASE(Object, draw)();
}

SCRIPT_CLASS(Console, Object) {}
