/*
 * Makes a font from one picture, in whose top row the colour of the leftmost pixel marks the gaps
 * between characters. The constructor walks along that row once and notes the columns of each
 * character; the glyphs are cut out later, from a copy of the picture.
 */
#include <utf8.h>

#include "platform/font.hpp"

namespace platform {

class ImageFont : public Font {
 public:
  ImageFont(const Pixels& picture, std::string_view glyphs, double spacing) : picture_(picture), spacing_(spacing) {
    height_ = ascent_ = picture.height();
    // With g for a gap, a top row of g g x x x g x x and the glyphs "ab" give a column 2 and width
    // 3, b column 6 and width 2.
    const auto parts = [&](int x) { return picture.get(x, 0) == picture.get(0, 0); };
    int x = 0;
    for (char32_t character : utf8::utf8to32(glyphs)) {
      while (x < picture.width() && parts(x)) x++;
      const int start = x;
      while (x < picture.width() && !parts(x)) x++;
      // Characters left over when the picture ends get no entry, so holds() denies them. One that
      // is listed twice keeps its first columns.
      if (x > start) columns_.emplace(character, std::pair(start, x - start));
    }
  }

 protected:
  bool holds(char32_t character) const override { return columns_.contains(character); }

  Glyph make(char32_t character) override {
    Glyph glyph;
    const auto found = columns_.find(character);
    if (found == columns_.end()) return glyph;
    const auto [x, width] = found->second;
    glyph.advance = width + spacing_;
    glyph.top = ascent_;
    glyph.show(picture_.part(x, 0, width, picture_.height()));
    return glyph;
  }

 private:
  Pixels picture_;
  double spacing_;
  std::unordered_map<char32_t, std::pair<int, int>> columns_;
};

FontRef Font::image(const Pixels& picture, std::string_view glyphs, double spacing) {
  return std::make_shared<ImageFont>(picture, glyphs, spacing);
}

}  // namespace platform
