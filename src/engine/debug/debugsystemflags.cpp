// The flag editor, and the page of its filter.
#include "engine/assets/assets.hpp"
#include "engine/core/vantora.hpp"
#include "engine/debug/debuglook.hpp"
#include "engine/debug/debugsystem.hpp"
#include "engine/game/game.hpp"
#include "engine/input/input.hpp"
#include "engine/input/textinput.hpp"
#include "utils/texts.hpp"

using script::Any;

namespace flag_editor {

// The columns share a right edge: values run from 496 for 128, the query field from 304 for 320,
// and both end at 624, which is `right_edge`. Whoever moves one of them has to adjust the others.
constexpr double name_width = 448, value_x = 496, value_width = 128;
constexpr double query_x = 304, query_width = 320, query_squeeze = 0.4, underline_y = 29, right_edge = 624;

// Rows count from 1, as `current_selecting` does, so the label of a row is `labels[row - 1]`.
// Movement and drawing run from `type_row` to `save_row`, so these two have to stay first and
// last.
enum Row { type_row = 1, query_row, mode_row, reset_row, save_row };
constexpr const char* labels[] = {"Flag type:", "Filter query:", "Filter Mode:", "Reset Filter", "Save and Return"};
// Apart from "any", these are compared with what `lua_typename` answers, so they must be spelled
// as Lua does. The first entry of this and of the next list is what a reset chooses.
const std::vector<std::string> types{"any", "boolean", "string", "number"};
const std::vector<std::string> modes{"pattern", "invert_pattern", "startsWith", "invert_startsWith"};

// The last two rows stand apart from the settings by one empty row: row 4 begins 3 + 1 = 4 row
// heights below the first, not 3.
static double gapBefore(int row) { return row >= reset_row ? debuglook::row_height : 0; }
static bool gameHasFlags() { return game().flags.get().isTable(); }

// The entry after the current one, or the first where there is none. In `types`, "string" is 2
// from the end and gives "number"; "number" is 1 from the end and wraps to "any". An absent or
// unknown value is found at the end itself, distance 0, and starts the cycle again.
static std::string following(const std::vector<std::string>& cycle, const std::optional<std::string>& current) {
  const auto found = std::ranges::find(cycle, current.value_or(""));
  return cycle.end() - found > 1 ? found[1] : cycle.front();
}

// Splits a mode's name into its test and its sense: "invert_startsWith" becomes `inverted` with
// the test "startsWith", while "pattern" stays whole.
struct Mode {
  explicit Mode(const std::string& name)
      : inverted(name.starts_with("invert_")), test(inverted ? name.substr(name.find('_') + 1) : name) {}
  // Has to be declared before `test`: members are initialised in this order, and the initialiser
  // of `test` reads it.
  bool inverted;
  std::string test;
};

// One that isn't a pattern, like "[a", matches nothing.
static bool matches(const std::string& name, const std::string& pattern) {
  // Lua raises an error for a malformed pattern, which `pcall` turns into a false `valid`.
  // Otherwise `found` is the position of the match, or nil. A pattern may match anywhere in the
  // name unless it begins with "^".
  const auto [valid, found] = Any::global("pcall").call<std::tuple<bool, Any>>(Any(name)["find"], name, pattern);
  return valid && found;
}

}  // namespace flag_editor

// --- the list

void DebugSystem::setFlagFilterDefaults_() {
  const auto option = [](const char* key, const std::string& otherwise) {
    return Vantora->getModOption(key).as(otherwise);
  };
  // The fallbacks let every flag through: any type, and an empty query, for which the mode doesn't
  // matter.
  flag_type = option("defaultFlagFilterType", "any");
  flag_query = {option("defaultFlagFilterQuery", "")};
  flag_filter_mode = option("defaultFlagFilterMode", "pattern");
}

// The type is tested first and is never inverted. With type "number", query "^kill" and mode
// "invert_pattern", a flag gold = 3 is listed, kills = 3 is hidden by its name, and gold = true by
// its type.
bool DebugSystem::passesFilter(const Any& name, const Any& value) const {
  if (flag_type != "any" && flag_type != lua_typename(script::L, value.type())) return false;
  const std::string query = flag_query[1];
  // An empty query would match every name, so without this line an inverted mode would hide all
  // flags.
  if (query.empty()) return true;
  const flag_editor::Mode mode(flag_filter_mode);
  if (mode.test == "pattern") return flag_editor::matches(utils::show(name), query) != mode.inverted;
  if (mode.test == "startsWith") return utils::show(name).starts_with(query) != mode.inverted;
  // A mode that is neither test, which a manifest can bring in, filters nothing.
  return true;
}

void DebugSystem::enterFlags(State old) {
  // On the way back from the filter's page `current_selecting` is a row of that page, so the
  // menu's row, remembered on the first entry, must not be overwritten with it.
  if (old != State::FLAG_FILTERS) current_subselecting = current_selecting;
  current_selecting = 1;
  if (!flag_editor::gameHasFlags()) return;
  filtered_flags_list.clear();
  game().flags.get().each([this](const Any& name, const Any& value) {
    // Only names are kept. Values are read again when drawn, so an edit shows at once, but the
    // list itself is not filtered anew until this state is entered again.
    if (passesFilter(name, value)) filtered_flags_list.add(name);
  });
}

// The first row leads to the filter, the others are the flags.
void DebugSystem::pressInFlags(const std::string& key, bool is_repeat) {
  if (!flag_editor::gameHasFlags()) {
    setState(State::MENU);
    return refresh();
  }
  if (Input->isCancel(key)) {
    Assets->playSound("ui_move");
    setState(State::MENU);
    // Set after the change of state, so that nothing done to the row during that change can
    // override it.
    current_selecting = current_subselecting.value_or(1);
    return;
  }
  if (Input->isConfirm(key) && current_selecting == 1) {
    Assets->playSound("ui_select");
    setState(State::FLAG_FILTERS);
  } else if (Input->isConfirm(key)) {
    // Row 1 is the filter's, and the list counts from 1: row 2 is its first flag.
    editFlag(filtered_flags_list[current_selecting - 1]);
  }
  const int rows = int(filtered_flags_list.size()) + 1;
  moveRow(key, is_repeat, 1, rows);
  updateBounds(rows);
}

// A boolean flips at once. For a number or a text a question opens, and the flag is set later, by
// the callback that gets the answer. Other kinds, such as tables, are refused.
void DebugSystem::editFlag(const Any& name) {
  const auto takeNumber = [](Any name, std::string answer) {
    const Any number = numberIn(answer);
    // An answer that isn't a number leaves the flag as it was, so a number can't turn into a text
    // here.
    if (number) game().setFlag(name, number);
    Assets->playSound(number ? "ui_select" : "ui_cant_select");
  };
  const auto takeText = [](Any name, std::string answer) {
    game().setFlag(name, answer);
    Assets->playSound("ui_select");
  };
  const Any value = game().getFlag(name);
  if (value.type() == LUA_TBOOLEAN) {
    game().setFlag(name, !value);
  } else if (value.isNumber() || value.isText()) {
    const std::string kind = lua_typename(script::L, value.type());
    ask("Edit Flag (" + kind + ") - \"" + utils::show(name) + '"', "Enter a new value for this flag.",
        value.isNumber() ? closure(takeNumber, name) : closure(takeText, name), utils::show(value));
  } else {
    Assets->playSound("ui_cant_select");
    return;
  }
  Assets->playSound("ui_select");
}

void DebugSystem::printSqueezed(const std::string& text, double left, double top, double room, double least) {
  std::string line = utils::valid(text);
  // A text flag may hold line breaks, which would run into the rows below.
  std::ranges::replace(line, '\n', ' ');
  const auto [shown, squeeze] = debuglook::squeezed(line, *font, room, least);
  printShadow(shown, left, top, Color(), Text(), Number(), squeeze);
}

void DebugSystem::drawFlags(const Frame& now) {
  using namespace debuglook;
  using namespace flag_editor;
  dimScreen();
  clipRows(list_y + now.slide, list_height);
  double top = list_y + now.slide + menu_y;
  printShadow("Filter Settings", list_x, top);
  for (const Any& name : filtered_flags_list) {
    // Moves on before the row may be skipped, so that rows out of sight still take up their space.
    top += row_height;
    if (top < 0 || top > SCREEN_HEIGHT || !gameHasFlags()) continue;
    printSqueezed(utils::show(name), list_x, top, name_width);
    printSqueezed(utils::show(game().getFlag(name)), value_x, top, value_width);
  }
  // Before the footer, which lies outside the rows' clipping area.
  Draw->popScissor();
  printFooter(
      {current_selecting == 1 ? "Set a filter to customise what flags are shown." : "Press CANCEL to go back."});
}

// --- the filter's page

void DebugSystem::enterFilters() {
  // The page works on copies, so that leaving with cancel keeps the filter in use. They are taken
  // afresh at each entry, which drops what a cancelled visit left in them.
  temp_flag_type = flag_type;
  // Takes the text and not the list, so that typing can't reach the query in use.
  temp_flag_query = {flag_query[1]};
  temp_flag_filter_mode = flag_filter_mode;
  Vantora->hideCursor();
}

void DebugSystem::pressInFilters(const std::string& key, bool is_repeat) {
  using namespace flag_editor;
  if (Input->isCancel(key)) {
    Assets->playSound("ui_cancel");
    return setState(State::FLAGS);
  }
  if (Input->isConfirm(key)) confirmInFilters();
  moveRow(key, is_repeat, type_row, save_row);
  updateBounds(int(save_row));
  // `updateBounds` is told only the number of rows and knows nothing of the gap, so the heart is
  // moved down after it.
  heart_target_y += gapBefore(current_selecting);
}

void DebugSystem::confirmInFilters() {
  using namespace flag_editor;
  Assets->playSound(current_selecting == reset_row ? "impact" : "ui_select");
  switch (current_selecting) {
    case type_row:
      temp_flag_type = following(types, temp_flag_type);
      break;
    case query_row:
      // Hands over the list itself, by which `drawFilters` recognises that this field is being
      // edited.
      startTextInput(Array<std::string>(temp_flag_query));
      TextInput->pressed_callback = nullptr;  // down doesn't leave this field
      break;
    case mode_row:
      temp_flag_filter_mode = following(modes, temp_flag_filter_mode);
      break;
    case reset_row:
      // Only the copies are reset; cancel still brings back the old filter.
      temp_flag_type = types.front();
      temp_flag_query = {""};
      temp_flag_filter_mode = modes.front();
      current_selecting = type_row;
      break;
    case save_row:
      // The filter has to be stored before the change of state, since `enterFlags` builds the list
      // with it.
      flag_type = temp_flag_type.value_or(types.front());
      flag_query = {temp_flag_query[1]};
      flag_filter_mode = temp_flag_filter_mode.value_or(modes.front());
      setState(State::FLAGS);
      break;
  }
}

std::vector<std::string> DebugSystem::filterHint() const {
  using namespace flag_editor;
  const std::string leave = "Press CANCEL to go back without saving.";
  // Without a mode, `test` is empty and the hint for that row falls back to `leave`.
  const Mode mode(temp_flag_filter_mode.value_or(""));
  const std::string filters = std::string("Filters to ") + (mode.inverted ? "hide" : "show") + " flags whose names ";
  switch (current_selecting) {
    case type_row:
      return {temp_flag_type == "any" ? "Shows all flag types."
                                      : "Shows only " + temp_flag_type.value_or("") + " flags."};
    case query_row:
      return {"A query to filter flags by.", "Set FILTER MODE to change how this value is used."};
    case mode_row:
      if (mode.test == "pattern") return {filters + "match to", "the FILTER QUERY"};
      if (mode.test == "startsWith") return {filters + "start with", "the FILTER QUERY"};
      return {leave, ""};
    case reset_row:
      return {"Resets the filter to it's default settings."};
    default:
      return {leave};
  }
}

void DebugSystem::drawFilters(const Frame& now) {
  using namespace debuglook;
  using namespace flag_editor;
  // Labels, values, underline and query field all take their height from here, and so stay in line
  // while the page slides or scrolls.
  const auto topOf = [&](int row) { return list_y + now.slide + menu_y + (row - 1) * row_height + gapBefore(row); };
  dimScreen();
  for (int row = type_row; row <= save_row; ++row) printShadow(labels[row - 1], list_x, topOf(row));
  printShadow(temp_flag_type.value_or(""), 0, topOf(type_row), Color(), "right", right_edge);
  printShadow(temp_flag_filter_mode.value_or(""), 0, topOf(mode_row), Color(), "right", right_edge);

  drawUnderline(query_x, topOf(query_row) + underline_y, query_width);
  if (TextInput->edits(temp_flag_query)) {
    const auto print = [this](std::string text, double at_x, double at_y) {
      // The same width and least scale as when nobody types, so the text is fitted alike in both
      // cases.
      printSqueezed(text, at_x, at_y, query_width, query_squeeze);
    };
    TextInput->draw(TextInput::DrawOptions().x(query_x).y(topOf(query_row)).font(font).print(closure(print)));
  } else {
    printSqueezed(temp_flag_query[1], query_x, topOf(query_row), query_width, query_squeeze);
  }
  printFooter(filterHint());
}
