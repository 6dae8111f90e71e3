/*
 * Turns the due frame of a video from brightness and colour planes into RGBA on the processor and
 * gives it out as a texture. While the frame's number stays the same, the texture is returned as
 * it is.
 */
#include "platform/videotexture.hpp"

#include <algorithm>

namespace platform {

// The colours of television: brightness from 16 to 235, and how far blue and red lie from it.
static void convertRow(const uint8_t* y, const uint8_t* cb, const uint8_t* cr, int width, bool half, uint8_t* rgba) {
  const auto byte = [](int value) { return uint8_t(std::clamp(value >> 8, 0, 255)); };
  for (int x = 0; x < width; x++, rgba += 4) {
    // Fixed point with 8 fraction bits, where 128 rounds: brightness 235 gives 298 * 219 + 128 =
    // 65390, and 65390 >> 8 is 255.
    const int bright = 298 * (y[x] - 16) + 128, blue = cb[half ? x / 2 : x] - 128, red = cr[half ? x / 2 : x] - 128;
    rgba[0] = byte(bright + 409 * red);
    rgba[1] = byte(bright - 100 * blue - 208 * red);
    rgba[2] = byte(bright + 516 * blue);
    rgba[3] = 255;
  }
}

const TextureRef& VideoTexture::show(Video& video) {
  const Video::Frame& frame = video.frame();
  // A number alone isn't enough: shown_ starts at 0 before there is a texture.
  if (texture_ && frame.number == shown_) return texture_;
  Pixels pixels(video.width(), video.height());
  const bool half_rows = frame.cb.height < frame.y.height;
  for (int row = 0; row < pixels.height(); row++) {
    const ptrdiff_t color_row = half_rows ? row / 2 : row;
    convertRow(frame.y.bytes + ptrdiff_t(row) * frame.y.stride, frame.cb.bytes + color_row * frame.cb.stride,
               frame.cr.bytes + color_row * frame.cr.stride, pixels.width(), frame.cb.width < frame.y.width,
               pixels.row(row));
  }
  // Replaced in place, so whoever holds the reference sees the new picture.
  if (texture_)
    std::static_pointer_cast<Image>(texture_)->replace(pixels);
  else
    texture_ = std::make_shared<Image>(pixels);
  shown_ = frame.number;
  return texture_;
}

}  // namespace platform
