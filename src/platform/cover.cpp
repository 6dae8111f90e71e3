#include "platform/cover.hpp"

#include <algorithm>
#include <bit>
#include <cmath>

#include "platform/atlas.hpp"

namespace platform {

// Drivers round differently. Within this part of a pixel from an edge, either side may win.
static constexpr double doubt = 1. / 64;

static constexpr int cell_width = 32, cell_height = 16;  // a quad falls into at most one piece for each cell
static constexpr double piece_cost = 100;                // a piece more takes the driver as long as so many pixels

static constexpr size_t least_quads = 64;
static constexpr double least_layers = 2;
static constexpr float farthest = 1e5f;  // beyond it, a float no longer holds what lies within the doubt

// The first pixel whose centre lies at or after the place.
static int pixelFrom(double place, int first, int end) {
  return int(std::min(std::max(double(first), std::ceil(place - 0.5)), double(end)));
}

// The pixels of the area whose centres lie in the quad's box, once that has grown by `margin`.
static Area pixelsOf(const Corners& quad, double margin, const Area& area) {
  const auto [left, right] = std::minmax({quad[0].x, quad[1].x, quad[2].x, quad[3].x});
  const auto [top, bottom] = std::minmax({quad[0].y, quad[1].y, quad[2].y, quad[3].y});
  return {pixelFrom(left - margin, area.left, area.right), pixelFrom(top - margin, area.top, area.bottom),
          pixelFrom(right + margin, area.left, area.right), pixelFrom(bottom + margin, area.top, area.bottom)};
}

// A rectangle that isn't turned, in one colour. Others are left out when they are hidden whole, and hide nothing.
static bool isPlain(const Corners& quad) {
  const auto& [a, b, c, d] = quad;
  const auto isNear = [](const Vertex& corner) { return std::abs(corner.x) + std::abs(corner.y) < farthest; };
  return a.y == b.y && b.x == c.x && c.y == d.y && d.x == a.x && a.x != c.x && a.y != c.y && isNear(a) && isNear(c) &&
         a.color == b.color && a.color == c.color && a.color == d.color;
}

static bool isOpaque(const Corners& quad) { return quad[0].color[3] == 255; }

static double along(double place, double from, double to, double texture_from, double texture_to) {
  return texture_from + (place - from) / (to - from) * (texture_to - texture_from);
}

static Corners cut(Corners quad, const Area& part) {
  const Vertex from = quad[0], to = quad[2];
  for (Vertex& corner : quad) {
    corner.x = std::clamp(corner.x, float(part.left), float(part.right));
    corner.y = std::clamp(corner.y, float(part.top), float(part.bottom));
    corner.u = float(along(corner.x, from.x, to.x, from.u, to.u));
    corner.v = float(along(corner.y, from.y, to.y, from.v, to.v));
  }
  return quad;
}

bool Cover::pays(std::span<const Corners> quads, const Area& area) {
  if (quads.size() < least_quads || area.empty()) return false;
  double stacked = 0;
  for (const Corners& quad : quads) {
    if (isOpaque(quad) && isPlain(quad)) stacked += pixelsOf(quad, 0, area).size();
    if (stacked > least_layers * area.size()) return true;
  }
  return false;
}

Cover::Cover(int width, int height, size_t spare)
    : spare_(spare), words_(size_t(width + 63) / 64), settled_(words_ * height), row_(words_) {}

void Cover::layBeneath(const Corners& quad, const Area& reach, const AtlasPage* page) {
  findOpenParts(pixelsOf(quad, doubt, reach));
  if (open_.empty()) return;
  if (!isPlain(quad)) return kept_.push_back(quad);

  Area whole;
  double in_pieces = 0;
  for (const Area& part : open_) {
    whole = whole.with(part);
    in_pieces += part.size() + piece_cost;
  }
  if (in_pieces >= whole.size() + piece_cost || open_.size() - 1 > spare_) open_ = {whole};
  spare_ -= open_.size() - 1;
  for (const Area& part : open_) {
    kept_.push_back(cut(quad, part));
    if (page && isOpaque(quad)) settle(kept_.back(), part, *page);
  }
}

// The least rectangle around the pixels that aren't settled, in a cell that lies within one column of words.
Area Cover::openPart(const Area& cell) const {
  const int word = cell.left / 64, start = word * 64;
  const Word inside = ~Word(0) << (cell.left - start) & ~Word(0) >> (start + 64 - cell.right);
  Word columns = 0;
  int top = cell.bottom, bottom = cell.top;
  for (int y = cell.top; y < cell.bottom; y++) {
    const Word unsettled = inside & ~settled_[y * words_ + word];
    if (!unsettled) continue;
    columns |= unsettled;
    top = std::min(top, y);
    bottom = y + 1;
  }
  return {start + std::countr_zero(columns), top, start + int(std::bit_width(columns)), bottom};
}

void Cover::findOpenParts(const Area& box) {
  open_.clear();
  if (box.empty()) return;
  for (int top = box.top / cell_height * cell_height; top < box.bottom; top += cell_height) {
    for (int left = box.left / cell_width * cell_width; left < box.right; left += cell_width) {
      const Area part = openPart(box.inside({left, top, left + cell_width, top + cell_height}));
      if (!part.empty()) open_.push_back(part);
    }
  }
}

Cover::Texels Cover::texelsAt(int pixel, double from, double to, double texture_from, double texture_to) {
  const auto texel = [&](double place) {
    return int(
        std::clamp(along(place, from, to, texture_from, texture_to) * AtlasPage::size, 0., AtlasPage::size - 1.));
  };
  return {texel(pixel + 0.5 - doubt), texel(pixel + 0.5 + doubt)};
}

void Cover::settle(const Corners& piece, const Area& part, const AtlasPage& page) {
  const Area box = pixelsOf(piece, -doubt, part);
  if (box.empty()) return;
  const Vertex &from = piece[0], &to = piece[2];
  columns_.clear();
  for (int x = box.left; x < box.right; x++) columns_.push_back(texelsAt(x, from.x, to.x, from.u, to.u));

  Texels last_rows{-1, -1};
  for (int y = box.top; y < box.bottom; y++) {
    const Texels rows = texelsAt(y, from.y, to.y, from.v, to.v);
    if (rows != last_rows) {  // enlarged pictures repeat theirs
      last_rows = rows;
      std::ranges::fill(row_, 0);
      for (int x = box.left; x < box.right; x++) {
        const Texels columns = columns_[x - box.left];
        row_[x / 64] |= Word(page.isOpaque(columns.first, rows.first, columns.last, rows.last)) << x % 64;
      }
    }
    for (int word = box.left / 64; word * 64 < box.right; word++) settled_[y * words_ + word] |= row_[word];
  }
}

}  // namespace platform
