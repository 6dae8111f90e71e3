#include "platform/atlas.hpp"

#include <algorithm>
#include <cstring>
#include <vector>

#include "platform/gl.hpp"

namespace platform {

static std::shared_ptr<AtlasPage> current;

AtlasPage::AtlasPage() : id_(gl::makeTexture(size, size, nullptr)) {
  const uint8_t white[4] = {255, 255, 255, 255};
  int x = 0, y = 0;
  fit(3, 3, x, y);
  write(x + 1, y + 1, white, 1, 1);
}

AtlasPage::~AtlasPage() {
  if (context_.lives()) glDeleteTextures(1, &id_);
}

const std::shared_ptr<AtlasPage>& AtlasPage::newest() {
  if (!current) current = std::make_shared<AtlasPage>();
  return current;
}

void AtlasPage::forget() { current = nullptr; }

// Rows from the top down, each as high as its highest picture.
bool AtlasPage::fit(int width, int height, int& x, int& y) {
  if (row_x_ + width > size) {
    row_y_ += row_height_;
    row_x_ = row_height_ = 0;
  }
  if (row_y_ + height > size) return false;
  x = row_x_;
  y = row_y_;
  row_x_ += width;
  row_height_ = std::max(row_height_, height);
  return true;
}

AtlasPage::Place AtlasPage::add(const uint8_t* rgba, int width, int height) {
  Place place{newest()};
  if (!place.page->fit(width + 2, height + 2, place.x, place.y)) {
    current = nullptr;
    place.page = newest();
    place.page->fit(width + 2, height + 2, place.x, place.y);
  }
  place.x++;
  place.y++;
  place.page->write(place.x, place.y, rgba, width, height);
  return place;
}

// The picture's own edge goes around it once more: a turned sprite reads up to half a pixel beyond.
void AtlasPage::write(int x, int y, const uint8_t* rgba, int width, int height) {
  std::vector<uint8_t> framed(size_t(width + 2) * (height + 2) * 4);
  for (int row = 0; row < height + 2; row++) {
    const uint8_t* from = rgba + size_t(std::clamp(row - 1, 0, height - 1)) * width * 4;
    uint8_t* to = framed.data() + size_t(row) * (width + 2) * 4;
    std::memcpy(to, from, 4);
    std::memcpy(to + 4, from, size_t(width) * 4);
    std::memcpy(to + 4 + size_t(width) * 4, from + size_t(width - 1) * 4, 4);
    for (int column = 0; column < width + 2; column++) opaque_[y - 1 + row][x - 1 + column] = to[column * 4 + 3] == 255;
  }
  glBindTexture(GL_TEXTURE_2D, id_);
  glTexSubImage2D(GL_TEXTURE_2D, 0, x - 1, y - 1, width + 2, height + 2, GL_RGBA, GL_UNSIGNED_BYTE, framed.data());
}

}  // namespace platform
