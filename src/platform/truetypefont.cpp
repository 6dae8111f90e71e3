/*
 * Renders characters of TrueType and OpenType fonts into glyphs with FreeType. One library handle,
 * made on first use, serves every face; each font owns one face and shares the file's bytes. Size
 * and line measures are settled in the constructor, and each glyph is then loaded and copied out
 * of the face's single slot, which the next load overwrites.
 */
#include <ft2build.h>
#include FT_FREETYPE_H

#include <cmath>
#include <stdexcept>

#include "platform/font.hpp"

namespace platform {

static FT_Library library() {
  // C++ lets one thread run this while others wait; if it throws, the next call tries again.
  static const FT_Library opened = [] {
    FT_Library made = nullptr;
    if (FT_Init_FreeType(&made) != 0) throw std::runtime_error("FreeType doesn't start");
    return made;
  }();
  return opened;
}

// Left to itself, FreeType reshapes fonts that carry no instructions, as pixel fonts do.
static int loadFlags(Hinting hinting) {
  switch (hinting) {
    case Hinting::mono:
      return FT_LOAD_TARGET_MONO | FT_LOAD_NO_AUTOHINT;
    case Hinting::normal:
      return FT_LOAD_TARGET_NORMAL;
    case Hinting::light:
      return FT_LOAD_TARGET_LIGHT;
    default:
      return FT_LOAD_NO_HINTING;
  }
}

class TrueTypeFont : public Font {
 public:
  TrueTypeFont(std::shared_ptr<const std::string> file, double size, Hinting hinting)
      : file_(std::move(file)), flags_(FT_LOAD_RENDER | loadFlags(hinting)) {
    // Written as a negation so that NaN, which fails both comparisons, is refused too.
    if (!(size > 0 && size <= 1000)) throw std::runtime_error("A font's size must lie between 0 and 1000");
    const auto* bytes = reinterpret_cast<const FT_Byte*>(file_->data());
    // FreeType reads from these bytes without copying them, so file_ must live as long as the
    // face. The destructor's body ends the face before the members go.
    if (FT_New_Memory_Face(library(), bytes, FT_Long(file_->size()), 0, &face_) != 0) {
      throw std::runtime_error("This file is no TrueType or OpenType font");
    }
    // Sizes and measures are in 64ths: 12.5 becomes 800. At 72 dots per inch a point is one pixel.
    if (FT_Set_Char_Size(face_, 0, FT_F26Dot6(std::lround(size * 64)), 72, 72) != 0) {
      // The destructor doesn't run for a constructor that throws.
      FT_Done_Face(face_);
      throw std::runtime_error("This font has no size " + std::to_string(size));
    }
    height_ = std::round(face_->size->metrics.height / 64.);
    ascent_ = std::round(face_->size->metrics.ascender / 64.);
  }
  ~TrueTypeFont() override { FT_Done_Face(face_); }

 protected:
  bool holds(char32_t character) const override { return FT_Get_Char_Index(face_, character) != 0; }

  Glyph make(char32_t character) override {
    Glyph glyph;
    if (FT_Load_Char(face_, character, flags_) != 0) return glyph;
    const FT_GlyphSlot slot = face_->glyph;
    glyph.advance = std::round(slot->advance.x / 64.);
    const FT_Bitmap& bitmap = slot->bitmap;
    // A space, for one, has an advance but no pixels.
    if (bitmap.width == 0 || bitmap.rows == 0) return glyph;

    Pixels pixels(int(bitmap.width), int(bitmap.rows));
    for (int y = 0; y < pixels.height(); y++) {
      // The pitch is the step in bytes between rows, which may differ from the width.
      const uint8_t* from = bitmap.buffer + ptrdiff_t(y) * bitmap.pitch;
      uint8_t* to = pixels.row(y);
      for (int x = 0; x < pixels.width(); x++, to += 4) {
        to[0] = to[1] = to[2] = 255;
        // Mono bitmaps pack eight pixels into a byte, the highest bit first: x = 10 is bit 5 of
        // byte 1. Otherwise each byte is already the coverage. The shape lies in alpha alone.
        to[3] = bitmap.pixel_mode == FT_PIXEL_MODE_MONO ? (from[x / 8] >> (7 - x % 8) & 1) * 255 : from[x];
      }
    }
    glyph.show(pixels);
    glyph.left = slot->bitmap_left;
    glyph.top = slot->bitmap_top;
    return glyph;
  }

 private:
  std::shared_ptr<const std::string> file_;
  int flags_;
  FT_Face face_ = nullptr;
};

FontRef Font::trueType(std::shared_ptr<const std::string> file, double size, Hinting hinting) {
  return std::make_shared<TrueTypeFont>(std::move(file), size, hinting);
}

}  // namespace platform
