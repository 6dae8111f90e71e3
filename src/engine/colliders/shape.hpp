// The shapes that CollisionUtil tests, as one value.
#pragma once

#include <variant>

#include "platform/shapes.hpp"

namespace collision {

struct Segment {
  double x1 = 0, y1 = 0, x2 = 0, y2 = 0;
};

struct Circle {
  double x = 0, y = 0, radius = 0;
};

using Shape = std::variant<std::monostate, platform::Rect, Segment, Circle, platform::Point, platform::Points>;

// Whether two shapes overlap, or the second lies wholly inside the first. What has no shape does neither.
bool overlap(const Shape& first, const Shape& second);
bool contains(const Shape& first, const Shape& second);

}  // namespace collision
