// A Bézier curve of any degree. It begins at its first control point and ends at its last; the others draw it to them.
#pragma once

#include "platform/shapes.hpp"

namespace platform {

struct Bezier {
  Points controls;  // at least one

  Point at(double t) const;   // from 0 to 1; outside of that the curve goes on
  Bezier derivative() const;  // its points are this curve's velocity
  void translate(double x, double y);
  Points polyline(double from, double to, int steps) const;  // steps + 1 points, at even steps of t
};

}  // namespace platform
