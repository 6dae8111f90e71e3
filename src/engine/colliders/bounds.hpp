// An upright box around shapes. Two things whose boxes lie apart can't touch, which is far cheaper to know than
// whether they do.
#pragma once

#include <algorithm>
#include <limits>

#include "platform/transform.hpp"

namespace collision {

struct Bounds {
  static constexpr double far = std::numeric_limits<double>::infinity();
  double left = far, top = far, right = -far, bottom = -far;  // around nothing

  static constexpr Bounds everywhere() { return {-far, -far, far, far}; }

  void add(const Bounds& other) {
    *this = {std::min(left, other.left), std::min(top, other.top), std::max(right, other.right),
             std::max(bottom, other.bottom)};
  }
  void add(platform::Point point) { add({point.x, point.y, point.x, point.y}); }
  Bounds grown(double by) const { return {left - by, top - by, right + by, bottom + by}; }

  bool apartFrom(const Bounds& other) const {
    return left > other.right || right < other.left || top > other.bottom || bottom < other.top;
  }
};

}  // namespace collision
