/*
 * Turns PNG and JPEG files into rows of RGBA bytes and back. Decoding first reads the claimed size
 * from the raw header and refuses one over the limit, before memory for the picture is taken. Then
 * grey PNG files go to libpng and the others to SDL_image, and either way a new Pixels is filled.
 * What these steps throw gets the picture's name in decode. Encoding lends the bytes to an SDL
 * surface and gathers the file in a string.
 */
#include "platform/pixels.hpp"

#include <SDL_image.h>
#include <fmt/format.h>
#include <png.h>

#include <algorithm>
#include <cstring>
#include <memory>
#include <stdexcept>

#include "platform/files.hpp"

namespace platform {

std::array<uint8_t, 4> bytes(Color color) {
  // Rounds to the nearest step: 0.5 gives 127.5 + 0.5, so 128. The limits come first, as a float
  // beyond the range of a byte has no defined conversion. With 0 as the first argument of max, NaN
  // becomes 0 too.
  const auto byte = [](float part) { return uint8_t(std::min(std::max(0.f, part), 1.f) * 255 + 0.5f); };
  return {byte(color.r), byte(color.g), byte(color.b), byte(color.a)};
}

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

Pixels::Pixels(int width, int height) : width_(width), height_(height), bytes_(size_t(width) * height * 4) {}

namespace {

struct Claim {
  int64_t width, height;
};

int64_t bigEndian(std::string_view file, size_t at, size_t length) {
  if (at + length > file.size()) throw std::runtime_error("it ends too early");
  int64_t number = 0;
  for (const unsigned char byte : file.substr(at, length)) number = number << 8 | byte;
  return number;
}

Claim sizeOfPng(std::string_view file) {
  // Eight bytes of signature and four of length precede the name of the first chunk. Its width
  // follows at 16, its height at 20.
  if (file.find("IHDR") != 12) throw std::runtime_error("it has no header");
  return {bigEndian(file, 16, 4), bigEndian(file, 20, 4)};
}

// A row of segments, each 0xff, its kind and its length. That of the frame holds the size.
Claim sizeOfJpeg(std::string_view file) {
  for (size_t at = 2; (at = file.find('\xff', at)) != file.npos;) {
    const int64_t kind = bigEndian(file, at + 1, 1);
    const bool is_frame = kind >> 4 == 0xc && kind != 0xc4 && kind != 0xc8 && kind != 0xcc;
    if (is_frame) return {bigEndian(file, at + 7, 2), bigEndian(file, at + 5, 2)};
    const bool has_length = kind > 1 && kind != 0xff && (kind < 0xd0 || kind > 0xd9);
    // A length counts its own two bytes but not the marker's, hence the 2: a segment at 2 with
    // length 16 leads to 20. Jumping over the contents keeps the frame of an embedded thumbnail
    // from being found. Without a length the search moves on by one byte.
    at += has_length ? 2 + size_t(bigEndian(file, at + 2, 2)) : 1;
  }
  throw std::runtime_error("it has no header");
}

void checkSize(std::string_view file, Pixels::Limit limit) {
  const bool is_png = file.starts_with("\x89PNG");
  if (!is_png && !file.starts_with("\xff\xd8")) throw std::runtime_error("it is neither a PNG nor a JPEG file");
  const auto [width, height] = is_png ? sizeOfPng(file) : sizeOfJpeg(file);
  // The sides are tested first: the product of two 32-bit sides could overflow, but it is computed
  // only once both are within the limit.
  if (std::max(width, height) > limit.side || width * height > limit.area) {
    throw std::runtime_error(fmt::format("{} x {} pixels are too many: there is room for {} on a side and {} in all",
                                         width, height, limit.side, limit.area));
  }
}

}  // namespace

// SDL_image gives greys with a transparent one among them wrong colours.
static bool isGreyPng(std::string_view file) {
  // The colour type lies behind width, height and bit depth: 16 + 4 + 4 + 1 = 25. checkSize has
  // read no further than byte 23, hence the test of the size.
  return file.size() > 25 && file.starts_with("\x89PNG") && file[25] == PNG_COLOR_TYPE_GRAY;
}
static Pixels decodeGreyPng(std::string_view file) {
  png_image image{};
  image.version = PNG_IMAGE_VERSION;
  if (!png_image_begin_read_from_memory(&image, file.data(), file.size())) throw std::runtime_error(image.message);
  image.format = PNG_FORMAT_RGBA;
  image.flags |= PNG_IMAGE_FLAG_16BIT_sRGB;
  Pixels result(int(image.width), int(image.height));
  // A stride of 0 means rows without gaps, as Pixels keeps them. The call also releases what the
  // first one allocated, even when it fails.
  if (!png_image_finish_read(&image, nullptr, result.row(0), 0, nullptr)) throw std::runtime_error(image.message);
  return result;
}

static Pixels decodeUsual(std::string_view file) {
  static const int formats = IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG);
  (void)formats;
  SDL_RWops* source = SDL_RWFromConstMem(file.data(), int(file.size()));
  Surface decoded(source ? IMG_Load_RW(source, 1) : nullptr, SDL_FreeSurface);
  Surface surface(decoded ? SDL_ConvertSurfaceFormat(decoded.get(), SDL_PIXELFORMAT_RGBA32, 0) : nullptr,
                  SDL_FreeSurface);
  if (!surface) throw std::runtime_error(SDL_GetError());

  Pixels result(surface->w, surface->h);
  for (int y = 0; y < surface->h; y++) {
    // Goes row by row, as the pitch of a surface may exceed its width times 4.
    std::memcpy(result.row(y), static_cast<uint8_t*>(surface->pixels) + size_t(y) * surface->pitch, surface->w * 4);
  }
  return result;
}

Pixels Pixels::decode(std::string_view file, const std::string& name, Limit limit) {
  try {
    checkSize(file, limit);
    return isGreyPng(file) ? decodeGreyPng(file) : decodeUsual(file);
  } catch (const std::exception& problem) {
    throw std::runtime_error("Could not read the picture \"" + name + "\": " + problem.what());
  }
}

Pixels Pixels::read(const std::string& path) { return decode(files::read(path), path); }

std::string Pixels::png() const {
  std::string file;
  Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(const_cast<uint8_t*>(bytes_.data()), width_, height_, 32,
                                                     width_ * 4, SDL_PIXELFORMAT_RGBA32),
                  SDL_FreeSurface);
  SDL_RWops* target = SDL_AllocRW();
  if (!surface || !target) throw std::runtime_error(std::string("Could not write a picture: ") + SDL_GetError());
  *target = {};
  target->hidden.unknown.data1 = &file;
  target->size = [](SDL_RWops* rw) { return Sint64(static_cast<std::string*>(rw->hidden.unknown.data1)->size()); };
  target->seek = [](SDL_RWops* rw, Sint64, int) { return rw->size(rw); };  // it is only written to its end
  target->write = [](SDL_RWops* rw, const void* bytes, size_t size, size_t count) {
    static_cast<std::string*>(rw->hidden.unknown.data1)->append(static_cast<const char*>(bytes), size * count);
    return count;
  };
  // The 1 given to IMG_SavePNG_RW has SDL call this when it is done, so nothing else frees the
  // target.
  target->close = [](SDL_RWops* rw) {
    SDL_FreeRW(rw);
    return 0;
  };
  if (IMG_SavePNG_RW(surface.get(), target, 1) != 0) {
    throw std::runtime_error(std::string("Could not write a picture: ") + SDL_GetError());
  }
  return file;
}

Color Pixels::get(int x, int y) const {
  if (x < 0 || y < 0 || x >= width_ || y >= height_) throw std::out_of_range("This pixel lies outside the picture");
  const uint8_t* at = row(y) + x * 4;
  return {at[0] / 255.f, at[1] / 255.f, at[2] / 255.f, at[3] / 255.f};
}

void Pixels::set(int x, int y, Color color) {
  if (x < 0 || y < 0 || x >= width_ || y >= height_) throw std::out_of_range("This pixel lies outside the picture");
  std::ranges::copy(bytes(color), row(y) + x * 4);
}
Pixels Pixels::part(int x, int y, int width, int height) const {
  // Added in 64 bits, as x + width may overflow an int. In a picture 10 wide, x = -3 and width = 5
  // give 0 to 2. Since right is at least left, a part that lies outside or has a negative width
  // comes out empty.
  const int left = std::clamp(x, 0, width_), right = int(std::clamp<int64_t>(int64_t(x) + width, left, width_));
  const int top = std::clamp(y, 0, height_), bottom = int(std::clamp<int64_t>(int64_t(y) + height, top, height_));
  Pixels result(right - left, bottom - top);
  for (int i = top; i < bottom; i++) std::copy_n(row(i) + left * 4, result.width() * 4, result.row(i - top));
  return result;
}

}  // namespace platform
