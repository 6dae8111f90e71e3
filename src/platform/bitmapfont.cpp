/*
 * Turns a text descriptor into a font whose glyphs are cut from page pictures. The constructor
 * reads it line by line through `Entry`, takes the line's measures and fetches each named page at
 * once through the callback. Characters are only stored as text values; `make` converts their
 * numbers and cuts out the picture when a glyph is asked for.
 */
#include <algorithm>
#include <cstdlib>
#include <map>
#include <sstream>
#include <stdexcept>

#include "platform/font.hpp"

namespace platform {

// One line of a descriptor: a word, then name=value, the value perhaps in quotes.
struct Entry {
  std::string kind;
  std::map<std::string, std::string> values;

  explicit Entry(const std::string& line) {
    constexpr const char* blanks = " \t\r";
    std::istringstream(line) >> kind;
    // With `char id=65 x=3`, the text before the first sign is `char id`, whose last word is the
    // name; the search resumes after 65, so the next name is `x`.
    for (size_t from = 0, sign; (sign = line.find('=', from)) != line.npos;) {
      const std::string_view before = std::string_view(line).substr(from, sign - from);
      // If the line ends with the sign, this reads the string's terminating null, and the value is
      // empty.
      const bool quoted = line[sign + 1] == '"';
      const size_t start = sign + 1 + quoted;
      // A quoted value may contain blanks. Without a closing quote it runs to the end of the line.
      from = std::min(line.find_first_of(quoted ? "\"" : blanks, start), line.size());
      values[std::string(before.substr(before.find_last_of(blanks) + 1))] = line.substr(start, from - start);
    }
  }
  // A missing name and a value that isn't a number both count as 0.
  int number(const std::string& name) const {
    constexpr long long largest = 1 << 24;  // beyond every character, and such numbers can still be added
    const auto found = values.find(name);
    if (found == values.end()) return 0;
    return int(std::clamp(std::strtoll(found->second.c_str(), nullptr, 10), -largest, largest));
  }
};

class BitmapFont : public Font {
 public:
  BitmapFont(std::string_view descriptor, const std::function<Pixels(const std::string& file)>& page) {
    std::istringstream lines{std::string(descriptor)};
    for (std::string line; std::getline(lines, line);) {
      const Entry entry(line);
      if (entry.kind == "common") {
        height_ = entry.number("lineHeight");
        ascent_ = entry.number("base");
      }
      if (entry.kind == "page") {
        const auto file = entry.values.find("file");
        if (file == entry.values.end()) throw std::runtime_error("A page of this bitmap font names no file");
        pages_[entry.number("id")] = page(file->second);
      }
      // Of two entries with the same id the first stays, whereas a later page replaces an earlier
      // one.
      if (entry.kind == "char") characters_.emplace(char32_t(entry.number("id")), entry);
    }
    if (height_ == 0 || pages_.empty()) throw std::runtime_error("This file is no bitmap font in text form");
  }

 protected:
  bool holds(char32_t character) const override { return characters_.contains(character); }

  Glyph make(char32_t character) override {
    Glyph glyph;
    const auto found = characters_.find(character);
    if (found == characters_.end()) return glyph;
    const Entry& entry = found->second;
    glyph.advance = entry.number("xadvance");
    glyph.left = entry.number("xoffset");
    // The offset counts down from the line's top: base 26 and yoffset 5 put the glyph's top 21
    // above the baseline.
    glyph.top = ascent_ - entry.number("yoffset");
    const auto page = pages_.find(entry.number("page"));
    // Without its page the glyph still advances, but shows nothing.
    if (page == pages_.end()) return glyph;
    glyph.show(page->second.part(entry.number("x"), entry.number("y"), entry.number("width"), entry.number("height")));
    return glyph;
  }

 private:
  std::map<int, Pixels> pages_;
  std::unordered_map<char32_t, Entry> characters_;
};

FontRef Font::bitmap(std::string_view descriptor, const std::function<Pixels(const std::string& file)>& page) {
  return std::make_shared<BitmapFont>(descriptor, page);
}

}  // namespace platform
