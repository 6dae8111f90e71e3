/*
 * Packs pictures into shared textures and takes their room back when they are no longer used.
 * `add` looks for a vacancy in the pages that still live, then goes on in the rows of the current
 * page, and begins another when that is full. The place it returns is a lease: it keeps its page
 * alive, and its end puts the room among the vacancies. Each room is two pixels wider and higher
 * than its picture, for the frame that `write` puts around it.
 */
#include "platform/atlas.hpp"

#include <algorithm>
#include <cstring>
#include <vector>

#include "platform/gl.hpp"
#include "platform/graphics.hpp"

namespace platform {

// Only this and the leases own a page. The list below is weak, so a page that is no longer current
// goes with its last lease.
static std::shared_ptr<AtlasPage> current;
static std::vector<std::weak_ptr<AtlasPage>> all_pages;  // of this window

AtlasPage::AtlasPage() : id_(gl::makeTexture(size, size, nullptr)) {
  const uint8_t white[4] = {255, 255, 255, 255};
  int x = 0, y = 0;
  // The first room of each page holds a white pixel with its frame. It is never leased, so nothing
  // overwrites it.
  fit(3, 3, x, y);
  write(x + 1, y + 1, white, 1, 1);
}

AtlasPage::~AtlasPage() {
  // A lease can keep a page beyond its GL context, and then there is no texture left to delete.
  if (context_.lives()) glDeleteTextures(1, &id_);
}

const std::shared_ptr<AtlasPage>& AtlasPage::newest() {
  if (!current) all_pages.push_back(current = std::make_shared<AtlasPage>());
  return current;
}

// Pages that are still leased live on, but get no new pictures.
void AtlasPage::forget() {
  current = nullptr;
  all_pages.clear();
}

// Rows from the top down, each as high as its highest picture.
bool AtlasPage::fit(int width, int height, int& x, int& y) {
  // The next row begins below the highest picture of this one; what is left at the right stays
  // unused.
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

// The one that fits best, and is at most half as large again either way.
std::optional<AtlasPage::Room> AtlasPage::takeVacancy(int width, int height) {
  // Sorted by height, then by width: this finds the first that is high enough and, at just that
  // height, wide enough.
  auto vacancy = vacancies_.lower_bound({height, width});
  while (vacancy != vacancies_.end() && vacancy->second.height <= height * 3 / 2) {
    const Room room = vacancy->second;
    if (room.width >= width && room.width <= width * 3 / 2) {
      // The room is handed out whole, and later comes back whole.
      vacancies_.erase(vacancy);
      return room;
    }
    // Looking for 10 by 20, a room 5 wide and 22 high is too narrow, so the search goes on at that
    // height from width 10. One 30 wide is too wide, as are all after it at that height, so it
    // goes on at the next height.
    vacancy = vacancies_.lower_bound({room.width < width ? room.height : room.height + 1, width});
  }
  return {};
}

AtlasPage::Place AtlasPage::lease(const std::shared_ptr<AtlasPage>& page, Room room) {
  // The deleter deletes nothing: it gives the room back, and its copy of `page` is what keeps the
  // page alive until then.
  const auto vacate = [page, room](AtlasPage*) { page->vacancies_.emplace(std::pair(room.height, room.width), room); };
  return {std::shared_ptr<AtlasPage>(page.get(), vacate), room.x + 1, room.y + 1};
}

AtlasPage::Place AtlasPage::add(const uint8_t* rgba, int width, int height) {
  const auto settle = [&](const std::shared_ptr<AtlasPage>& page, Room room) {
    page->write(room.x + 1, room.y + 1, rgba, width, height);
    return lease(page, room);
  };
  Room room{0, 0, width + 2, height + 2};
  std::erase_if(all_pages, [](const auto& page) { return page.expired(); });
  for (const auto& known : all_pages) {
    const std::shared_ptr<AtlasPage> page = known.lock();
    const std::optional<Room> vacancy = page ? page->takeVacancy(room.width, room.height) : std::nullopt;
    if (!vacancy) continue;
    Graphics::current().flush();  // the picture that was there may still wait to be drawn
    return settle(page, *vacancy);
  }
  if (!newest()->fit(room.width, room.height, room.x, room.y)) {
    // The full page is let go; its leases keep it, and vacancies in it can still be found through
    // the list.
    current = nullptr;
    newest()->fit(room.width, room.height, room.x, room.y);
  }
  return settle(newest(), room);
}

// The picture's own edge goes around it once more: a turned sprite reads up to half a pixel beyond.
void AtlasPage::write(int x, int y, const uint8_t* rgba, int width, int height) {
  std::vector<uint8_t> framed(size_t(width + 2) * (height + 2) * 4);
  for (int row = 0; row < height + 2; row++) {
    // The clamp repeats the first and the last row: for a height of 2, the four framed rows come
    // from rows 0, 0, 1 and 1.
    const uint8_t* from = rgba + size_t(std::clamp(row - 1, 0, height - 1)) * width * 4;
    uint8_t* to = framed.data() + size_t(row) * (width + 2) * 4;
    std::memcpy(to, from, 4);
    std::memcpy(to + 4, from, size_t(width) * 4);
    std::memcpy(to + 4 + size_t(width) * 4, from + size_t(width - 1) * 4, 4);
    // Noted for the frame as well, by the pixel's place on the page; only a full alpha counts as
    // opaque.
    for (int column = 0; column < width + 2; column++) opaque_[y - 1 + row][x - 1 + column] = to[column * 4 + 3] == 255;
  }
  glBindTexture(GL_TEXTURE_2D, id_);
  glTexSubImage2D(GL_TEXTURE_2D, 0, x - 1, y - 1, width + 2, height + 2, GL_RGBA, GL_UNSIGNED_BYTE, framed.data());
}

}  // namespace platform
