// A decoded picture in memory: red, green, blue and alpha, a byte each, row by row from the top.
// Any thread may decode, change and encode one.
#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace platform {

struct Color {
  float r = 1, g = 1, b = 1, a = 1;
  bool operator==(const Color&) const = default;
};

std::array<uint8_t, 4> bytes(Color color);

class Pixels {
 public:
  Pixels() = default;
  Pixels(int width, int height);  // transparent black

  // A few bytes can claim any size. A larger picture is refused before it is decoded.
  struct Limit {
    int64_t side, area;
  };
  static constexpr Limit usual{16'384, 64 << 20};

  // The contents of a PNG or JPEG file. `name` is for the error that a broken file raises.
  static Pixels decode(std::string_view file, const std::string& name, Limit limit = usual);
  static Pixels read(const std::string& path);
  std::string png() const;

  int width() const { return width_; }
  int height() const { return height_; }
  Color get(int x, int y) const;
  void set(int x, int y, Color color);
  Pixels part(int x, int y, int width, int height) const;  // as far as it lies inside

  uint8_t* row(int y) { return bytes_.data() + size_t(y) * width_ * 4; }
  const uint8_t* row(int y) const { return bytes_.data() + size_t(y) * width_ * 4; }

 private:
  int width_ = 0, height_ = 0;
  std::vector<uint8_t> bytes_;
};

}  // namespace platform
