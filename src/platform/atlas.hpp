// Small pictures side by side on large textures, so that thousands of them are drawn in one go.
#pragma once

#include <bitset>
#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <utility>

#include "platform/context.hpp"

namespace platform {

class AtlasPage {
 public:
  static constexpr int size = 2048;
  static constexpr int largest = 256;  // wider and higher pictures stay on their own

  AtlasPage();
  ~AtlasPage();
  AtlasPage(const AtlasPage&) = delete;
  AtlasPage& operator=(const AtlasPage&) = delete;

  // A page ends when the last picture on it does; nothing is moved. The place is taken as long as a copy of its
  // `page` lives, and is then given to another picture of about that size.
  struct Place {
    std::shared_ptr<AtlasPage> page;
    int x = 0, y = 0;
  };
  static Place add(const uint8_t* rgba, int width, int height);

  // The page that new pictures go to. Every page is white in its upper left corner: plain shapes are drawn from there.
  static const std::shared_ptr<AtlasPage>& newest();
  static void forget();  // before the window closes

  unsigned id() const { return id_; }
  void write(int x, int y, const uint8_t* rgba, int width, int height);

  // Whether nothing shines through at the corners of a rectangle of pixels, which mostly is a single one.
  bool isOpaque(int x, int y, int other_x, int other_y) const {
    if (x == other_x && y == other_y) return opaque_[y][x];
    return opaque_[y][x] && opaque_[y][other_x] && opaque_[other_y][x] && opaque_[other_y][other_x];
  }

 private:
  struct Room {  // for a picture with its frame
    int x, y, width, height;
  };
  static Place lease(const std::shared_ptr<AtlasPage>& page, Room room);
  std::optional<Room> takeVacancy(int width, int height);
  bool fit(int width, int height, int& x, int& y);

  std::multimap<std::pair<int, int>, Room> vacancies_;  // by height and width
  Context context_;
  unsigned id_ = 0;
  int row_x_ = 0, row_y_ = 0, row_height_ = 0;
  std::bitset<size> opaque_[size];
};

}  // namespace platform
