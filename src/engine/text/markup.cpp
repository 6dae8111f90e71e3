/*
 * Recognises a bracketed command at a given place in a text and splits it into its name, arguments
 * and length. commandAt finds the closing bracket and parts the inside at its colons, then
 * argumentsOf splits the second piece at its commas. A length of 0 tells the caller to treat the
 * place as ordinary text.
 */
#include "engine/text/markup.hpp"

#include <algorithm>
#include <utility>

// Commas part arguments; a backslash makes the next character an ordinary one.
static std::vector<std::string> argumentsOf(std::string_view text) {
  std::vector<std::string> arguments;
  std::string argument;
  // False after a comma, so a closing comma adds no empty argument: "a," gives just "a", while
  // ",a" gives an empty one and "a".
  bool open = !text.empty();
  for (size_t i = 0; i < text.size(); ++i) {
    open = true;
    if (text[i] == '\\') {
      if (++i < text.size()) argument += text[i];
    } else if (text[i] == ',') {
      arguments.push_back(std::exchange(argument, {}));
      open = false;
    } else {
      argument += text[i];
    }
  }
  if (open) arguments.push_back(argument);
  return arguments;
}

Command commandAt(std::string_view text, size_t place) {
  // A backslash right before the bracket makes it an ordinary character.
  if (text[place] != '[' || (place > 0 && text[place - 1] == '\\')) return {};
  const size_t end = text.find(']', place);
  if (end == text.npos) return {};
  std::vector<std::string_view> pieces;
  for (size_t at = place + 1; at < end;) {
    const size_t colon = std::min(text.find(':', at), end);
    // Empty pieces are dropped: "[a::b]" reads like "[a:b]", and "[]" is no command. Pieces after
    // the second are ignored, so a colon ends the arguments.
    if (colon > at) pieces.push_back(text.substr(at, colon - at));
    at = colon + 1;
  }
  if (pieces.empty()) return {};
  return {std::string(pieces[0]), pieces.size() > 1 ? argumentsOf(pieces[1]) : std::vector<std::string>(),
          end + 1 - place};
}
