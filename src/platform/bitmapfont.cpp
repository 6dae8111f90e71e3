#include <map>
#include <regex>
#include <sstream>
#include <stdexcept>

#include "platform/font.hpp"

namespace platform {

// One line of a descriptor: a word, then name=value, the value perhaps in quotes.
struct Entry {
  std::string kind;
  std::map<std::string, std::string> values;

  explicit Entry(const std::string& line) {
    static const std::regex pair(R"re((\w+)=("[^"]*"|\S*))re");
    std::istringstream(line) >> kind;
    for (std::sregex_iterator found(line.begin(), line.end(), pair), end; found != end; ++found) {
      std::string value = (*found)[2];
      std::erase(value, '"');
      values[(*found)[1]] = value;
    }
  }
  int number(const std::string& name) const {
    const auto found = values.find(name);
    return found == values.end() ? 0 : std::atoi(found->second.c_str());
  }
};

class BitmapFont : public Font {
 public:
  BitmapFont(std::string_view descriptor, const std::function<Pixels(const std::string& file)>& page) {
    std::istringstream lines{std::string(descriptor)};
    for (std::string line; std::getline(lines, line);) {
      const Entry entry(line);
      if (entry.kind == "common") height_ = entry.number("lineHeight"), ascent_ = entry.number("base");
      if (entry.kind == "page") {
        const auto file = entry.values.find("file");
        if (file == entry.values.end()) throw std::runtime_error("A page of this bitmap font names no file");
        pages_[entry.number("id")] = page(file->second);
      }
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
    glyph.left = entry.number("xoffset"), glyph.top = ascent_ - entry.number("yoffset");
    const auto page = pages_.find(entry.number("page"));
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
