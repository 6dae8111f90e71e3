// What a text's markup is read into, and what the letters read so far leave behind for the next one.
#pragma once

#include "engine/drawing/colorlist.hpp"
#include "script/script.hpp"

// A character or a command. To scripts {type = "character", character = "a"} or {type = "modifier", command = "color",
// arguments = {"red"}}; `table` is that, once there is one.
struct TextNode {
  std::string character;
  std::string command = {};  // of a command, which has no character
  std::vector<std::string> arguments = {};
  mutable script::Any table = {};

  bool isCommand() const { return character.empty(); }
  std::optional<std::string> argument(size_t place) const;  // from 1
  std::optional<double> number(size_t place) const;         // that argument, if it is a number
  char32_t code() const;                                    // of its character
  void push() const;
};
template <>
struct script::Convert<TextNode> {
  static bool is(int index) { return lua_istable(L, index); }
  static TextNode get(int index);
  static std::string kind() { return "a node of a text"; }
};

// How one letter is drawn, but for its colour. The pen is the left end of its upper edge.
struct TextLook {
  std::string font;
  std::optional<double> font_size;
  std::optional<std::string> style;
  double current_x = 0, current_y = 0;
  double typed_characters = 0;
  double shake = 0, last_shake = 0;
  double wave_distance = 0, wave_offset = 0, wave_speed = 0, wave_direction = 0;
  double offset_x = 0, offset_y = 0;  // by which the effects move it
};

// Everything else that measuring may have to take back.
struct TextProgress : TextLook {
  std::string typed_string;
  double progress = 1;      // how many characters should be there; typed_characters are
  double current_node = 1;  // the next one
  bool typing = true, talk_anim = true, skipping = false, noskip = false;
  double speed = 1;    // 1 is 30 characters a second
  double waiting = 0;  // seconds
  std::optional<std::string> typing_sound;
  std::string indent_string;
  bool indent_mode = false;  // later lines start where the text after the marker does
  double indent_length = 0;
  double line_start = 0;  // of the lines that begin with the marker
  bool escaping = false, newline = false;
  double spacing = 0;
  double max_width = 0, max_height = 0;
  double current_line = 1;
};

// What a text measures by line, and changes with every letter: plain numbers until a script first asks for the list,
// which then holds them.
class NumberList : script::Kept {
 public:
  explicit NumberList(script::Instance* owner, std::vector<double> numbers = {})
      : Kept(owner), numbers_(std::move(numbers)) {}
  std::vector<double> get() const;
  void set(std::vector<double> numbers);
  template <class F>
  void edit(F&& change) {
    if (!listed_) return change(numbers_);
    std::vector<double> numbers = get();
    change(numbers);
    set(std::move(numbers));
  }

  void push() const;
  bool take(int index);
  static std::string kind() { return "a list of numbers"; }

 private:
  mutable bool listed_ = false;
  std::vector<double> numbers_;
};

ColorList::Parts partsOf(const script::Any& color);  // a list of numbers; white for nothing

// text.state: commands of mods read and change it, and may keep fields of their own in it.
class TextState : public script::Instance, public TextProgress {
  SCRIPT_MEMBERS(TextState)

 public:
  static constexpr bool record = true;
  FIELD(ColorList, color){this};
  FIELD(NumberList, line_lengths){this, {0}};

  TextState* copy() const;  // with the fields of mods
  bool hasOwnFields() const;
};
