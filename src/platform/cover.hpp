// Without a graphics card, filling pixels is what drawing costs, and in a crowd nearly all of them are painted over.
// A cover goes through what is about to be drawn from the last to the first, knows which pixels are settled, and keeps
// of each quad only the pieces that can still be seen. The picture stays the same.
#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "platform/image.hpp"
#include "platform/vertex.hpp"

namespace platform {

class AtlasPage;

class Cover {
 public:
  // Whether so much is stacked on the area that a cover saves more than it costs.
  static bool pays(std::span<const Corners> quads, const Area& area);

  Cover(int width, int height, size_t spare);  // at most `spare` more pieces are kept than quads were laid

  // Lays a quad, which is drawn only within `reach`, beneath all so far. What is opaque in it hides from now on, if it
  // comes from a page: only pages know.
  void layBeneath(const Corners& quad, const Area& reach, const AtlasPage* page);

  const std::vector<Corners>& kept() const { return kept_; }  // the uppermost first

 private:
  using Word = uint64_t;
  struct Texels {  // those that a pixel may show: two, if its centre lies on the edge between them
    int first, last;
    bool operator==(const Texels&) const = default;
  };
  static Texels texelsAt(int pixel, double from, double to, double texture_from, double texture_to);

  Area openPart(const Area& cell) const;
  void findOpenParts(const Area& box);
  void settle(const Corners& piece, const Area& part, const AtlasPage& page);

  size_t spare_;
  size_t words_;               // in a row
  std::vector<Word> settled_;  // a bit for each pixel, counted from (0, 0)
  std::vector<Corners> kept_;

  // Of the quad at hand.
  std::vector<Area> open_;
  std::vector<Texels> columns_;
  std::vector<Word> row_;
};

}  // namespace platform
