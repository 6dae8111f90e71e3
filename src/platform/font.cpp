/*
 * Turns UTF-8 text into measured lines of characters and finds the glyph for each one.
 * eachCharacter() decodes; glyph() asks this font, then its fallbacks, and keeps the answer in
 * glyphs_, from which widths are summed and wrapping is decided. lines() serves both wrap() and
 * the printing in Graphics, so both break alike.
 */
#include "platform/font.hpp"

#include <utf8.h>

#include <algorithm>

#include "platform/atlas.hpp"

namespace platform {

// Broken UTF-8 is mended into a copy first, so the unchecked decoder below can't run past the end.
template <class Use>
static void eachCharacter(std::string_view text, const Use& use) {
  std::string mended;
  if (!utf8::is_valid(text.begin(), text.end())) {
    utf8::replace_invalid(text.begin(), text.end(), std::back_inserter(mended));
    text = mended;
  }
  for (auto at = text.begin(); at != text.end();) {
    const char32_t character = utf8::unchecked::next(at);
    // Dropped so that "\r\n" counts as one line break.
    if (character != '\r') use(character);
  }
}

// Glyphs larger than half an atlas page each way are cut. An empty picture leaves `page` null,
// which printing takes as nothing to draw.
void Font::Glyph::show(const Pixels& whole) {
  const Pixels picture = whole.part(0, 0, AtlasPage::size / 2, AtlasPage::size / 2);
  width = picture.width();
  height = picture.height();
  if (width == 0 || height == 0) return;
  AtlasPage::Place place = AtlasPage::add(picture.row(0), width, height);
  page = std::move(place.page);
  page_x = place.x;
  page_y = place.y;
}

// Kept glyphs may come from the old fallbacks, so they go. This ends the references that glyph()
// gave out.
void Font::setFallbacks(std::vector<FontRef> fonts) {
  fallbacks_ = std::move(fonts);
  glyphs_.clear();
}

// Asks fallbacks with holds(), not has(): their own fallbacks aren't searched, so fonts that name
// each other can't loop.
Font* Font::holder(char32_t character) {
  if (holds(character)) return this;
  for (const FontRef& font : fallbacks_) {
    if (font->holds(character)) return font.get();
  }
  return nullptr;
}

bool Font::has(char32_t character) { return holder(character) != nullptr; }

const Font::Glyph& Font::glyph(char32_t character) {
  const auto found = glyphs_.find(character);
  if (found != glyphs_.end()) return found->second;
  Glyph glyph;
  if (character == '\t') {
    // A tab is a fixed gap, not a stop: with spaces 5 wide it adds 20 wherever it stands.
    glyph.advance = 4 * this->glyph(' ').advance;
  } else {
    Font* font = holder(character);
    glyph = font && font != this ? font->glyph(character) : make(character);
  }
  // The map doesn't move its elements, so the reference survives later additions.
  return glyphs_[character] = glyph;
}

double Font::width(std::string_view text) {
  double widest = 0, width = 0;
  eachCharacter(text, [&](char32_t character) {
    width = character == '\n' ? 0 : width + glyph(character).advance;
    widest = std::max(widest, width);
  });
  return widest;
}

void Font::measure(Line& line) {
  line.width = 0;
  line.spaces = 0;
  for (const auto& [character, color] : line.characters) {
    line.width += glyph(character).advance;
    line.spaces += character == ' ';
  }
}

// Chinese and Japanese have no spaces: a line may end after any of their characters.
static bool mayEndAfter(char32_t character) { return character == ' ' || character >= 0x2e80; }

// Moves what no longer fits to a new line. False: a single character is as short as it gets.
bool Font::wrapLast(std::vector<Line>& lines, double limit) {
  // Ends the loop in lines(): one character wider than the limit stays as it is.
  if (lines.back().width <= limit || lines.back().characters.size() < 2) return false;
  // Comes before the references below, which a growing vector would leave dangling.
  lines.emplace_back();
  auto& full = lines[lines.size() - 2].characters;
  auto& next = lines.back().characters;
  // Skips the last character, the one that overflowed: a cut after it would move nothing. With
  // room for four, "ab cd" is cut after the space into "ab" and "cd".
  const auto end = std::find_if(full.rbegin() + 1, full.rend(), [](const auto& c) { return mayEndAfter(c.first); });
  const auto cut = end == full.rend() ? full.end() - 1 : end.base();
  next.assign(cut, full.end());
  full.erase(cut, full.end());
  while (!full.empty() && full.back().first == ' ') full.pop_back();
  // Tells justified printing that this line may be stretched.
  lines[lines.size() - 2].ends_paragraph = false;
  measure(lines[lines.size() - 2]);
  measure(lines.back());
  return true;
}

std::vector<Font::Line> Font::lines(const TextRuns& text, double limit) {
  std::vector<Line> lines(1);
  for (const TextRun& run : text) {
    eachCharacter(run.text, [&](char32_t character) {
      if (character == '\n') {
        lines.emplace_back();
        return;
      }
      Line& line = lines.back();
      line.characters.emplace_back(character, run.color);
      line.width += glyph(character).advance;
      line.spaces += character == ' ';
      // Spaces may hang over the limit. One pass may not do: at limit 10, a space of 1, eight
      // letters of 1 and one of 5 first leave 13 after the space, then break before the wide
      // letter.
      while (character != ' ' && wrapLast(lines, limit)) {
      }
    });
  }
  return lines;
}

std::vector<std::string> Font::wrap(std::string_view text, double limit) {
  std::vector<std::string> result;
  for (const Line& line : lines({{std::string(text), {}}}, limit)) {
    std::string& out = result.emplace_back();
    for (const auto& [character, color] : line.characters) utf8::append(character, std::back_inserter(out));
  }
  return result;
}

}  // namespace platform
