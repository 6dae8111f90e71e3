/*
 * Carries the parts of a text and its running state between C++ and Lua. A TextNode is read from a
 * script's table, or builds one when it is first pushed and hands out that same table afterwards.
 * A NumberList works on plain numbers until it is pushed or takes a table, and from then on reads
 * and writes the Lua list. TextState::copy() brings both kinds of state together, along with the
 * fields that scripts have added.
 */
#include "engine/text/textstate.hpp"

#include <utf8.h>

using script::Any;
using script::L;

std::optional<std::string> TextNode::argument(size_t place) const {
  if (place > arguments.size()) return {};
  return arguments[place - 1];
}

std::optional<double> TextNode::number(size_t place) const { return script::Any(argument(place)).as<double>(); }

char32_t TextNode::code() const { return isCommand() ? U' ' : utf8::unchecked::peek_next(character.begin()); }

void TextNode::push() const {  // on the bare stack: a page has hundreds
  if (!table.absent()) return table.push();
  lua_createtable(L, 0, isCommand() ? 3 : 2);
  lua_pushstring(L, isCommand() ? "modifier" : "character");
  lua_setfield(L, -2, "type");
  script::pushValue(isCommand() ? command : character);
  lua_setfield(L, -2, isCommand() ? "command" : "character");
  if (isCommand()) {
    script::pushValue(arguments);
    lua_setfield(L, -2, "arguments");
  }
  // The table also stays on the stack as the pushed value. Remembering it lets the next push
  // return the same one, with any change a script made to it.
  table = Any::at(-1);
}

TextNode script::Convert<TextNode>::get(int index) {
  const Balance balance;
  TextNode node{.character = "", .table = Any::at(index)};
  if (lua_getfield(L, index, "character") == LUA_TSTRING) {
    node.character = Convert<std::string>::get(-1);
    // code() decodes without checks, so malformed UTF-8 must not get past this point.
    if (!utf8::is_valid(node.character.begin(), node.character.end())) node.character = "?";
  } else {
    node.command = node.table.get("command", node.command);
    node.arguments = node.table.get("arguments", node.arguments);
  }
  return node;
}

ColorList::Parts partsOf(const Any& color) {
  if (!color.isTable()) return {1, 1, 1, 1};
  return {color.get(1, 1.), color.get(2, 1.), color.get(3, 1.), color[4].as<double>()};
}

std::vector<double> NumberList::get() const { return listed_ ? Any::of(*this).to<std::vector<double>>() : numbers_; }

void NumberList::set(std::vector<double> numbers) {
  if (!listed_) return void(numbers_ = std::move(numbers));
  const Any list = Any::of(*this);  // in place: a script may hold it
  // Runs to the longer of the two, so that surplus entries are cleared: with {5, 6, 7} in the list
  // and {1, 2} given, size is 3 and the third entry becomes nil.
  const size_t size = std::max(size_t(list.size()), numbers.size());
  for (size_t i = 0; i < size; ++i) list.set(i + 1, i < numbers.size() ? Any(numbers[i]) : Any());
}

void NumberList::push() const {
  if (listed_) return script::pushKept(owner_, this);
  script::pushValue(numbers_);
  script::keep(owner_, this, -1);
  listed_ = true;
}

bool NumberList::take(int index) {
  if (!lua_istable(L, index)) return false;
  script::Convert<std::vector<double>>::get(index);  // an entry that is no number is the line's mistake
  script::keep(owner_, this, index);
  return listed_ = true;
}

// Calls visit() with a mod's field on top of the stack, above its name.
template <class F>
static void eachOwnField(const TextState& state, F&& visit) {
  const script::Balance balance;
  script::push(&state);
  const int table = lua_gettop(L);
  for (lua_pushnil(L); lua_next(L, table); lua_pop(L, 1))
    if (lua_type(L, -2) == LUA_TSTRING && !visit()) return;
}

bool TextState::hasOwnFields() const {
  bool found = false;
  // The negated assignment returns false, which ends the walk at the first field.
  eachOwnField(*this, [&] { return !(found = true); });
  return found;
}

TextState* TextState::copy() const {
  TextState* made = script::make<TextState>();
  // Assigns only the TextProgress part; the new instance keeps its own identity, and its colour
  // and list, which have an owner, are filled by value below.
  static_cast<TextProgress&>(*made) = *this;
  made->color = color.get();
  made->line_lengths.set(line_lengths.get());
  const Any fields = Any::of(made);
  eachOwnField(*this, [&] {
    fields.set(Any::at(-2), Any::at(-1));
    return true;
  });
  return made;
}

SCRIPT_CLASS(TextState) {
  FIELDS(TextState, font, font_size, style, current_x, current_y, typed_characters, typed_string, progress,
         current_node, typing, talk_anim, speed, waiting, skipping, typing_sound, noskip, indent_string, indent_mode,
         indent_length, line_start, escaping, newline, spacing, shake, last_shake, wave_distance, wave_offset,
         wave_speed, wave_direction, offset_x, offset_y, max_width, max_height, current_line)
}
