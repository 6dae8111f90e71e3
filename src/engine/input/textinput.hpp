// The line editor. Whoever attaches it owns `input`, a list of lines that it edits in place, and sets callbacks:
//
//   TextInput.attachInput(self.lines, {multiline = false, enter_submits = true})
//   TextInput.submit_callback = function() self:finish() end
//
// Columns count characters, from 0 before the first one of a line; lines count from 1.
#pragma once

#include <set>

#include "script/script.hpp"

class Font;

class TextInput : public script::Instance {
  SCRIPT_MEMBERS(TextInput)

 public:
  static constexpr bool service = true;
  ENUM(Selecting, selecting, stopped, not_selecting)
  ENUM(Place, single, start, middle, end)  // of a line among others

  struct Options : Table {
    KEY(bool, multiline, true)
    KEY(bool, enter_submits)
    KEY(bool, clear_after_submit, true)
    KEY(Function, text_restriction)
  };
  struct DrawOptions : Table {
    KEY(double, x, 0)
    KEY(double, y, 0)
    KEY(Font*, font)
    KEY(Function, print)       // (text, x, y), in place of Graphics.print
    KEY(Function, get_prefix)  // (place): what stands before a line
    KEY(double, prefix_width, 0)
  };

  FIELD(bool, active) = false;  // somebody types
  FIELD(List<std::string>, input){this};
  FIELD(bool, multiline) = true;
  FIELD(bool, enter_submits) = false;
  FIELD(bool, clear_after_submit) = true;
  FIELD(Held<Function>, text_restriction){this};  // (character): nil drops it, a text takes its place

  FIELD(Held<Function>, submit_callback){this};
  // The way out that submits nothing: Escape, or a gamepad's button for "cancel". Without it, these do nothing.
  FIELD(Held<Function>, cancel_callback){this};
  FIELD(Held<Function>, text_callback){this};     // (text)
  FIELD(Held<Function>, pressed_callback){this};  // (key): true keeps it from the editor
  FIELD(Held<Function>, up_limit_callback){this};
  FIELD(Held<Function>, down_limit_callback){this};

  FIELD(int, cursor_x) = 0;
  FIELD(int, cursor_y) = 1;
  FIELD(int, cursor_x_tallest) = 0;  // the column that Up and Down aim at
  FIELD(bool, selecting) = false;    // from the anchor to the caret
  FIELD(int, cursor_select_x) = 0;
  FIELD(int, cursor_select_y) = 0;
  FIELD(double, flash_timer) = 0;         // the caret shows in the first half of each second
  FIELD(double, return_grace_timer) = 2;  // frames in which a press may still be the one that opened the editor

  // A field of one line: Return submits, and the text stays.
  static Options oneLine() { return Options().multiline(false).enter_submits(true).clear_after_submit(false); }
  bool edits(const Array<std::string>& lines) const { return active && Any::of(input) == Any(lines); }

  void setUp() { input = {""}; }
  METHOD(attachInput) void attachInput_(Array<std::string> lines, Any options = {});
  METHOD(updateInput) void updateInput_(Array<std::string> lines);
  METHOD(endInput) void endInput_();
  METHOD(reset) void reset_(Any options = {});  // those that are missing are as by default; false keeps all of them
  METHOD(clear) void clear_();
  METHOD(submit) void submit_();
  METHOD(cancel) void cancel_();
  METHOD(update) void update_();
  METHOD(draw) void draw_(DrawOptions options = {});  // the owner sets the font, and its own colour afterwards
  METHOD(getPlace) Place getPlace_(int number, int count);

  METHOD(sendCursorToStart) void sendCursorToStart_() { moveTo({1, 0}); }
  METHOD(sendCursorToEnd) void sendCursorToEnd_() { moveTo(endOf(lineCount())); }
  METHOD(sendCursorToEndOfLine) void sendCursorToEndOfLine_() { moveTo(endOf(cursor_y)); }
  // With `special_indenting` it stops behind the spaces that the line begins with, then before them.
  METHOD(sendCursorToStartOfLine) void sendCursorToStartOfLine_(bool special_indenting = false);
  METHOD(isPartOfWord) bool isPartOfWord_(std::string character);
  METHOD(ctrlLeft) std::tuple<int, int> ctrlLeft_() { return {reach(-1), cursor_x}; }  // the columns of that word
  METHOD(ctrlRight) std::tuple<int, int> ctrlRight_() { return {cursor_x, reach(1)}; }

  // Before the caret moves: Shift begins or continues a selection, without it a selection ends.
  METHOD(checkSelecting) std::optional<Selecting> checkSelecting_();
  METHOD(selectAll) void selectAll_();
  METHOD(removeSelection) void removeSelection_();
  METHOD(getSelectedText) std::string getSelectedText_();

  METHOD(insertString) void insertString_(std::string text);
  METHOD(onTextInput) void onTextInput_(std::string text);
  METHOD(onKeyPressed) void onKeyPressed_(std::string key);
  void onKeyRepeated(const std::string& key);  // by the system, which does so while somebody types
  void onKeyReleased(const std::string& key);
  METHOD(getClipboard) std::string getClipboard_();
  METHOD(setClipboard) void setClipboard_(std::string text);

 private:
  struct Spot {
    int line, column;
    auto operator<=>(const Spot&) const = default;
  };
  Spot caret() const { return {cursor_y, cursor_x}; }
  Spot anchor() const { return {cursor_select_y, cursor_select_x}; }
  Spot endOf(int line) const;
  int lineCount() const { return int(input.size()); }
  std::string before(Spot spot) const;  // in its line
  std::string after(Spot spot) const;
  void moveTo(Spot spot);
  void setAnchor(Spot spot);
  int reach(int step);
  void erase(Spot from, Spot to);
  std::string restricted(const std::string& text);

  std::string typingKey(const std::string& key) const;
  bool pressWithCtrl(const std::string& key);
  void pressReturn(const std::string& key);
  void pressEscape(const std::string& key);
  bool takesPress(const std::string& key);
  void eraseOne(int step);
  void stepLine(int step);
  void stepColumn(int step);
  void jump(int step);

  std::set<std::string> held_before_;  // the keys that were down when it was attached: held on, they write nothing
  bool text_is_theirs_ = false;        // what the system makes of such a key comes as a text after it
};
SERVICE(TextInput)
