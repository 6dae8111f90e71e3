// Fonts of three kinds: TrueType at one size, bitmap fonts with a text descriptor, and pictures of glyphs in a row.
// Texts are UTF-8; a line break starts a new line. Main thread only.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "platform/image.hpp"

namespace platform {

class Font;
using FontRef = std::shared_ptr<Font>;

enum class Hinting { mono, normal, light, none };  // mono: every pixel of a glyph is either set or not
enum class Align { left, center, right, justify };

// A piece of text in a colour of its own, which is multiplied with the draw colour.
struct TextRun {
  std::string text;
  Color color;
};
using TextRuns = std::vector<TextRun>;

class Font {
 public:
  struct Glyph {
    std::shared_ptr<AtlasPage> page;  // none: nothing to see, as a space
    int page_x = 0, page_y = 0, width = 0, height = 0;
    double left = 0, top = 0;  // from the pen, and from the baseline up
    double advance = 0;

    void show(const Pixels& picture);
  };

  // `file`: the contents of a TrueType or OpenType file, which several sizes share.
  static FontRef trueType(std::shared_ptr<const std::string> file, double size, Hinting hinting = Hinting::mono);
  // `descriptor`: the text form of a bitmap font's description; `page` decodes the picture that it names.
  static FontRef bitmap(std::string_view descriptor, const std::function<Pixels(const std::string& file)>& page);
  // Glyphs in a row, parted by columns in the colour of the picture's upper left pixel.
  static FontRef image(const Pixels& picture, std::string_view glyphs, double spacing = 0);

  virtual ~Font() = default;

  double height() const { return height_; }  // from one line to the next
  double ascent() const { return ascent_; }  // from a line's top to its baseline
  double width(std::string_view text);       // of the widest line
  bool has(char32_t character);              // itself or through a fallback

  void setFallbacks(std::vector<FontRef> fonts);  // asked in order for what this font lacks

  // Lines no wider than `limit`, broken at spaces, or within a word that is wider by itself.
  std::vector<std::string> wrap(std::string_view text, double limit);

  // The glyph of this font or of the first fallback that has it.
  const Glyph& glyph(char32_t character);

 protected:
  virtual bool holds(char32_t character) const = 0;
  virtual Glyph make(char32_t character) = 0;  // for a character that the font lacks: what marks the gap

  double height_ = 0, ascent_ = 0;

 private:
  friend class Graphics;
  struct Line {
    std::vector<std::pair<char32_t, Color>> characters;
    double width = 0;
    int spaces = 0;
    bool ends_paragraph = true;
  };
  std::vector<Line> lines(const TextRuns& text, double limit);
  bool wrapLast(std::vector<Line>& lines, double limit);
  void measure(Line& line);
  Font* holder(char32_t character);

  std::vector<FontRef> fallbacks_;
  std::unordered_map<char32_t, Glyph> glyphs_;
};

}  // namespace platform
