/*
 * Finds characters in UTF-8 by their first bytes. startsCharacter is the one test behind length,
 * placeOf and characters, and slice uses placeOf to turn places counted in characters into bytes
 * for sub_. split_, trim_ and titleCase_ go by bytes; the last two look for ASCII alone and leave
 * other bytes as they are.
 */
#include "utils/texts.hpp"

#include <utf8.h>

#include <cmath>

namespace utils {

constexpr std::string_view blanks = " \t\n\v\f\r";

// The later bytes of a character have the form 10xxxxxx, so of the two bytes of "é" only the first
// passes.
static bool startsCharacter(char byte) { return (byte & 0xC0) != 0x80; }

// The place in bytes where a character starts, counted from 1: the end of the text for those behind it.
static size_t placeOf(std::string_view text, double character) {
  size_t place = 0;
  for (double passed = 0; place < text.size(); ++place)
    if (startsCharacter(text[place]) && ++passed >= character) break;
  return place;
}

std::string valid(std::string_view text) {
  std::string result;
  utf8::replace_invalid(text.begin(), text.end(), std::back_inserter(result));
  return result;
}

size_t length(std::string_view text) {
  if (!utf8::is_valid(text.begin(), text.end())) script::fail("Invalid UTF-8 string.");
  return std::count_if(text.begin(), text.end(), startsCharacter);
}

std::string_view slice(std::string_view text, Number start, Number end) {
  double first = std::floor(start.value_or(1)), last = std::floor(end.value_or(-1));
  // Counting, which also refuses invalid UTF-8, is needed only for places from the end: -3 in
  // "heart" becomes 3.
  if (first < 1 || last < 1) {
    const double count = length(text);
    if (first < 0) first += count + 1;
    if (last < 0) last += count + 1;
  }
  first = std::max(first, 1.0);
  if (last < first) return {};
  text.remove_prefix(placeOf(text, first));
  // The text now begins at first, so the character behind the last one is number last - first + 2:
  // 2 to 3 in "heart" cuts "eart" before its third and gives "ea".
  return text.substr(0, placeOf(text, last - first + 2));
}

std::vector<std::string> characters(std::string_view text) {
  std::vector<std::string> all;
  for (const char byte : text) {
    if (all.empty() || startsCharacter(byte)) all.emplace_back();
    all.back() += byte;
  }
  return all;
}

std::string sub_(std::string_view text, Number start, Number end) { return std::string(slice(text, start, end)); }

std::vector<std::string> split_(std::string_view text, std::string_view separator, bool remove_empty) {
  // An empty separator would be found at 0 again and again, and the loop below would not end.
  if (separator.empty()) refuse("the separator is empty");
  std::vector<std::string> pieces;
  const auto finish = [&](std::string_view piece) {
    if (!remove_empty || !piece.empty()) pieces.emplace_back(piece);
  };
  size_t at;
  while ((at = text.find(separator)) != text.npos) {
    finish(text.substr(0, at));
    text.remove_prefix(at + separator.size());
  }
  // What follows the last separator is a piece too, so an empty text gives one empty piece unless
  // those are dropped.
  finish(text);
  return pieces;
}

std::string numberText(double number) { return script::Any(number).to<std::string>(); }

std::string trim_(std::string_view text) {
  const size_t start = text.find_first_not_of(blanks);
  if (start == text.npos) return {};
  return std::string(text.substr(start, text.find_last_not_of(blanks) + 1 - start));
}

std::string titleCase_(std::string_view text) {
  const auto is = [](char byte, char first, char last) { return byte >= first && byte <= last; };
  std::string title;
  bool inside = false;
  for (const char byte : text) {
    if (blanks.find(byte) != blanks.npos) {
      inside = false;
      continue;
    }
    // The space waits for the next word, so "  red FOX " becomes "Red Fox", without blanks at the
    // ends.
    if (!inside && !title.empty()) title += ' ';
    if (!inside && is(byte, 'a', 'z'))
      title += char(byte - 'a' + 'A');
    else if (inside && is(byte, 'A', 'Z'))
      title += char(byte - 'A' + 'a');
    else
      title += byte;
    inside = true;
  }
  return title;
}

}  // namespace utils
