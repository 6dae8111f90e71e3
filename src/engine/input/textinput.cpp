/*
 * Edits the lines of one owner at a time. attachInput takes the owner's lines and switches the
 * system's typing on; typed text then goes through insertString and keys through onKeyPressed,
 * until endInput switches it off. A spot is a line, counted from 1, and the number of characters
 * before it on that line. The caret is one spot, the anchor at the other end of a selection
 * another. update has to run regularly, for the blinking caret and for the short grace time in
 * which the press that opened the editor can't submit or cancel.
 */
#include "engine/input/textinput.hpp"

#include "engine/assets/assets.hpp"
#include "engine/core/escape.hpp"
#include "engine/core/report.hpp"
#include "engine/core/vantora.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/input/input.hpp"
#include "platform/system.hpp"
#include "utils/texts.hpp"

using script::Any;

// --- the owner

static void listenToTyping(bool on) {
  platform::events::setTextInput(on);
  platform::events::setKeyRepeat(on);
}

void TextInput::attachInput_(Array<std::string> lines, Any options) {
  Vantora->showCursor();
  active = true;
  listenToTyping(true);
  // The lines have to be there first: reset sends the caret to their end.
  updateInput(lines);
  reset(options);
  held_before_.clear();
  for (const std::string& key : Input->key_down.keys())
    if (Input->key_down[key]) held_before_.insert(key);
  // The last owner's callbacks are dropped here, so a new owner sets its own after this call.
  submit_callback = cancel_callback = text_callback = nullptr;
  pressed_callback = up_limit_callback = down_limit_callback = nullptr;
}

void TextInput::updateInput_(Array<std::string> lines) {
  // Even an empty text has one line, as the caret needs a line to stand on.
  if (lines.empty()) lines.add("");
  input = lines;
}

void TextInput::endInput_() {
  if (!callState(Vantora->field("DebugSystem"), "selectionOpen")) Vantora->hideCursor();
  active = false;
  listenToTyping(false);
}

void TextInput::reset_(Any given) {
  // false keeps the options as they are, which is how clear empties the text for the same owner.
  // Nothing given means the defaults.
  if (given != false) {
    const Options options = given ? given.to<Options>("the editor's options") : Options();
    multiline = options.multiline();
    enter_submits = options.enter_submits();
    clear_after_submit = options.clear_after_submit();
    text_restriction = options.text_restriction();
  }
  selecting = false;
  flash_timer = 0;
  return_grace_timer = 2;
  setAnchor({0, 0});
  sendCursorToEnd();
}

void TextInput::clear_() {
  while (input.size() > 1) input.removeAt(input.size());
  input.set(1, "");
  reset(false);
}

void TextInput::submit_() {
  if (submit_callback)
    submit_callback.call();
  else
    warn("No submit callback set!");
  if (clear_after_submit) clear();
}

void TextInput::cancel_() {
  if (cancel_callback) cancel_callback.call();
}

void TextInput::update_() {
  flash_timer += DT;
  if (flash_timer > 1) flash_timer -= 1;
  return_grace_timer = std::max(0.0, return_grace_timer - DTMULT);
}

// --- places

TextInput::Spot TextInput::endOf(int line) const { return {line, int(utils::length(input[line]))}; }

std::string TextInput::before(Spot spot) const {
  return spot.column > 0 ? std::string(utils::slice(input[spot.line], 1, spot.column)) : "";
}

// Columns count characters but substr counts bytes, so the front part is measured: in "añb" at
// column 2 it is 3 bytes long in UTF-8, and "b" is left.
std::string TextInput::after(Spot spot) const { return input[spot.line].substr(before(spot).size()); }

void TextInput::moveTo(Spot spot) {
  cursor_y = spot.line;
  // Sets the column that stepLine aims for as well. stepLine itself changes cursor_x alone, to
  // keep that aim.
  cursor_x = cursor_x_tallest = spot.column;
}

void TextInput::setAnchor(Spot spot) {
  cursor_select_y = spot.line;
  cursor_select_x = spot.column;
}

void TextInput::sendCursorToStartOfLine_(bool special_indenting) {
  const std::string line = input[cursor_y];
  const int indent = int(std::min(line.find_first_not_of(' '), line.size()));
  // The first press stops at the indent, the next goes on to column 0: in "  ab" from 4 to 2 to 0.
  const bool stops = special_indenting && cursor_x > 0 && cursor_x != indent;
  moveTo({cursor_y, stops ? indent : 0});
}

bool TextInput::isPartOfWord_(std::string character) {
  if (character.size() != 1) return false;
  return std::isalnum(static_cast<unsigned char>(character[0])) || character == "_" || character == "-";
}

// The column up to which characters of one kind reach from the caret, backwards or forwards.
int TextInput::reach(int step) {
  std::vector<std::string> characters = utils::characters(step > 0 ? after(caret()) : before(caret()));
  if (step < 0) std::ranges::reverse(characters);
  int count = 0;
  for (const std::string& character : characters) {
    // The character next to the caret sets the kind. At the end of "foo bar", going back counts r,
    // a and b and stops at the space: 7 - 3 = 4.
    if (isPartOfWord(character) != isPartOfWord(characters[0])) break;
    ++count;
  }
  return cursor_x + step * count;
}

// --- the selection

std::optional<TextInput::Selecting> TextInput::checkSelecting_() {
  // `stopped` is told once, by the call that ends the selection. The anchor stays where it was,
  // for callers that then go to it.
  if (!Input->shift()) return std::exchange(selecting, false) ? Selecting::stopped : Selecting::not_selecting;
  if (!selecting) setAnchor(caret());
  selecting = true;
  return Selecting::selecting;
}

void TextInput::selectAll_() {
  cursor_x = 0;
  cursor_y = 1;
  setAnchor(endOf(lineCount()));
  selecting = true;
}

void TextInput::erase(Spot from, Spot to) {
  // `from` must not lie behind `to`. Lines are removed from the last one up, so the numbers of
  // those still to go hold: from {1, 1} to {3, 1}, "ab", "cd", "ef" become "af". Moving the caret
  // is left to the caller.
  input.set(from.line, before(from) + after(to));
  for (int line = to.line; line > from.line; --line) input.removeAt(line);
}

void TextInput::removeSelection_() {
  if (!selecting) return;
  const auto [from, to] = std::minmax({caret(), anchor()});
  erase(from, to);
  moveTo(from);
  setAnchor(from);
  selecting = false;
}

std::string TextInput::getSelectedText_() {
  if (!selecting) return "";
  const auto [from, to] = std::minmax({caret(), anchor()});
  std::string text;
  for (int line = from.line; line < to.line; ++line) text += input[line] + "\n";
  // `text` begins with the whole first line, so what lies before the selection is cut off at the
  // end. For columns 1 to 3 of "abcd" this takes "a" off "abc".
  return (text + before(to)).substr(before(from).size());
}

// --- typing

// What the owner lets through, character by character: it may drop one or put a text in its place.
std::string TextInput::restricted(const std::string& text) {
  if (!text_restriction) return text;
  std::string allowed;
  for (const std::string& character : utils::characters(text))
    if (const Any result = text_restriction.call<Any>(character))
      allowed += result.isText() ? result.to<std::string>() : character;
  return allowed;
}

void TextInput::insertString_(std::string text) {
  // Comes before the selection is removed: if nothing is let through, the selection stays.
  text = restricted(text);
  if (text.empty()) return;
  removeSelection();
  flash_timer = 0;
  std::erase(text, '\r');
  const std::string tail = after(caret());
  // The front part and the new text are split together at the line breaks. Inserting X, a break
  // and Y at column 2 of "abcd" puts "abX" in as a line of its own and leaves "Y" in the one after
  // it.
  text = before(caret()) + text;
  int line = cursor_y;
  size_t from = 0;
  for (size_t end; (end = text.find('\n', from)) != text.npos; from = end + 1)
    input.insert(line++, text.substr(from, end - from));
  input.set(line, text.substr(from));
  // The caret goes to the end before the tail is put back, so it stands right after the insertion:
  // at column 1 of "Ycd".
  moveTo(endOf(line));
  input.set(line, input[line] + tail);
}

void TextInput::onTextInput_(std::string text) {
  if (!active || text_is_theirs_) return;
  insertString(text);
  if (text_callback) text_callback.call(text);
}

// Other programs may have put anything there. The editor counts characters.
std::string TextInput::getClipboard_() { return utils::valid(platform::system::clipboard()); }

void TextInput::setClipboard_(std::string text) { platform::system::setClipboard(text); }

// --- keys. A step is -1 towards the start and 1 towards the end.

// The key that opened the editor, or ended another one, only does that. So does one that submits or cancels.
void TextInput::onKeyRepeated(const std::string& key) {
  // Each press or repeat sets this anew, and onTextInput reads it for the text that comes with the
  // key.
  text_is_theirs_ = held_before_.contains(key);
  const bool ends = key == "escape" || (key == "return" && enter_submits);
  if (!text_is_theirs_ && !ends) onKeyPressed(key);
}

void TextInput::onKeyReleased(const std::string& key) {
  if (held_before_.erase(key)) text_is_theirs_ = false;
}

void TextInput::onKeyPressed_(std::string key) {
  text_is_theirs_ = false;
  if (!active) return;
  flash_timer = 0;
  // The owner may keep a key to itself by answering true.
  if (pressed_callback && pressed_callback.call<bool>(key)) return;
  if (Input->ctrl() && pressWithCtrl(key)) return;
  const std::string meaning = typingKey(key);
  if (meaning == "return") pressReturn(key);
  if (meaning == "escape") pressEscape(key);
  if (key == "tab") insertString("    ");
  if (key == "backspace" || key == "delete") eraseOne(key == "delete" ? 1 : -1);
  if (key == "up" || key == "down") stepLine(key == "down" ? 1 : -1);
  if (key == "left" || key == "right") stepColumn(key == "right" ? 1 : -1);
  if (key == "home" || key == "end") jump(key == "end" ? 1 : -1);
}

bool TextInput::pressWithCtrl(const std::string& key) {
  if (key == "c" || key == "x") setClipboard(getSelectedText());
  if (key == "x") removeSelection();
  if (key == "v") insertString(getClipboard());
  if (key == "a") selectAll();
  // With Ctrl, a key of one character is used up even if it does nothing here. Longer names such
  // as "left" or "backspace" go on in onKeyPressed, where Ctrl makes them work by words.
  return key.size() == 1;
}

// A gamepad can't type, but it gets out of a line.
std::string TextInput::typingKey(const std::string& key) const {
  if (!Input::isButton(key)) return key;
  return Input->isCancel(key) ? "escape" : Input->isConfirm(key) && !multiline ? "return" : key;
}

void TextInput::pressReturn(const std::string& key) {
  if (multiline && (!enter_submits || Input->shift())) return insertString("\n");
  if (enter_submits && takesPress(key)) submit();
}

void TextInput::pressEscape(const std::string& key) {
  if (!cancel_callback) return;
  useEscape();
  if (takesPress(key)) cancel();
}

// The engine's menus shall not act on it as well. A press that has only just opened the editor does no more.
bool TextInput::takesPress(const std::string& key) {
  const bool opened_it = return_grace_timer > 0;
  Input->use(key);
  if (!opened_it) return true;
  Input->clear(key, true);
  // Its repeats are ignored as well, until it is let go.
  held_before_.insert(key);
  return false;
}

// A character, with Ctrl a word; at the line's edge its break.
void TextInput::eraseOne(int step) {
  if (selecting) return removeSelection();
  if (step < 0 && caret() > Spot{1, 0}) {
    // Worked out before erase joins the lines: from the start of a line, the caret lands at the
    // old end of the one above.
    const Spot from =
        cursor_x <= 0 ? endOf(cursor_y - 1) : Spot{cursor_y, Input->ctrl() ? std::get<0>(ctrlLeft()) : cursor_x - 1};
    erase(from, caret());
    moveTo(from);
  } else if (step > 0 && caret() < endOf(cursor_y)) {
    erase(caret(), {cursor_y, Input->ctrl() ? std::get<1>(ctrlRight()) : cursor_x + 1});
  } else if (step > 0 && cursor_y < lineCount()) {
    erase(caret(), {cursor_y + 1, 0});
  }
}

// To the column that it had before shorter lines, as far as the new line reaches.
void TextInput::stepLine(int step) {
  const bool anchor_ahead = step > 0 ? cursor_select_y > cursor_y : cursor_select_y < cursor_y;
  if (checkSelecting() == Selecting::stopped && anchor_ahead) moveTo(anchor());
  if (step > 0 ? cursor_y < lineCount() : cursor_y > 1) {
    cursor_y += step;
    // The aim isn't changed by a short line: from column 8 through a line of 3 characters into a
    // longer one, the caret comes back to 8.
    cursor_x = std::min(cursor_x_tallest, endOf(cursor_y).column);
    return;
  }
  if (step > 0) sendCursorToEndOfLine();
  if (const Function at_limit = step > 0 ? *down_limit_callback : *up_limit_callback) at_limit();
}

// Without Shift, the arrow that ends a selection only goes to its end on that side.
void TextInput::stepColumn(int step) {
  if (checkSelecting() == Selecting::stopped) {
    if (step > 0 ? anchor() > caret() : anchor() < caret()) moveTo(anchor());
    return;
  }
  const bool by_word = Input->ctrl();
  if (step > 0 ? caret() < endOf(cursor_y) : cursor_x > 0) {
    if (!by_word) return moveTo({cursor_y, cursor_x + step});
  } else if (step > 0 ? cursor_y < lineCount() : cursor_y > 1) {
    // By word, the step over the break is followed by one within the new line: from {2, 0} under
    // "one" back to {1, 3}, then to where ctrlLeft leads from there.
    moveTo(step > 0 ? Spot{cursor_y + 1, 0} : endOf(cursor_y - 1));
    if (!by_word) return;
  } else {
    if (!by_word) moveTo(caret());
    return;
  }
  moveTo({cursor_y, step > 0 ? std::get<1>(ctrlRight()) : std::get<0>(ctrlLeft())});
}

void TextInput::jump(int step) {
  // Comes first, so that a new selection begins at the caret's old place.
  checkSelecting();
  if (Input->ctrl())
    step > 0 ? sendCursorToEnd() : sendCursorToStart();
  else
    step > 0 ? sendCursorToEndOfLine() : sendCursorToStartOfLine(true);
}

// --- drawing

TextInput::Place TextInput::getPlace_(int number, int count) {
  if (count == 1) return Place::single;
  return number == 1 ? Place::start : number == count ? Place::end : Place::middle;
}

void TextInput::draw_(DrawOptions options) {
  Font& font = Any(options.font() ? options.font() : Assets->getFont("main_mono", 16)).need<Font>();
  const Function print = options.print() ? options.print() : Any(Graphics)["print"].to<Function>();
  const double height = font.getHeight(), text_x = options.x() + options.prefix_width();
  const auto topOf = [&](int line) { return options.y() + (line - 1.0) * height; };
  const auto leftOf = [&](Spot spot) { return text_x + font.getWidth(before(spot)); };

  if (selecting) {
    Draw->setColor(0, 0.5, 0.5, 1);
    const auto [from, to] = std::minmax({caret(), anchor()});
    for (int line = from.line; line <= to.line; ++line) {
      const double left = line == from.line ? leftOf(from) : text_x;
      // At least 1 wide, so that an empty line within the selection can be seen.
      const double right = line == to.line ? leftOf(to) : std::max(leftOf(endOf(line)), left + 1);
      Graphics->rectangle("fill", left, topOf(line), right - left, height);
    }
  }

  Draw->setColor(1, 1, 1, 1);
  for (int line = 1; line <= lineCount(); ++line) {
    if (const Function prefix = options.get_prefix())
      print(prefix(getPlace(line, lineCount())), options.x(), topOf(line));
    print(input[line], text_x, topOf(line));
  }

  Draw->setColor(1, 0, 1, 1);
  // Shown for the first half of each second. Keys and insertions set the timer to 0, so the caret
  // is visible right after them.
  if (active && flash_timer < 0.5) print(caret() == endOf(cursor_y) ? "_" : "|", leftOf(caret()), topOf(cursor_y));
}

SCRIPT_CLASS(TextInput) {}
