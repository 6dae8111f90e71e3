/*
 * Evaluates a curve from its control points by repeated interpolation; `polyline` samples it
 * through `at`, and `derivative` returns another curve to evaluate the same way.
 */
#include "platform/bezier.hpp"

#include <cmath>

namespace platform {

// Each round puts points between the neighbours of the one before, until a single one is left.
Point Bezier::at(double t) const {
  // A copy, since the rounds overwrite it. As i rises, points[i + 1] still holds the previous
  // round's value.
  Points points = controls;
  for (size_t left = points.size(); left > 1; left--) {
    for (size_t i = 0; i + 1 < left; i++)
      points[i] = {std::lerp(points[i].x, points[i + 1].x, t), std::lerp(points[i].y, points[i + 1].y, t)};
  }
  return points.empty() ? Point{} : points.front();
}

// Controls (0,0), (1,2), (4,0) have degree 2 and give (2,4), (6,-4): one point fewer.
Bezier Bezier::derivative() const {
  // A single point stands still.
  if (controls.size() < 2) return {{Point{}}};
  const double degree = double(controls.size() - 1);
  Bezier velocity;
  for (size_t i = 0; i + 1 < controls.size(); i++) {
    const Point &from = controls[i], &to = controls[i + 1];
    velocity.controls.push_back({(to.x - from.x) * degree, (to.y - from.y) * degree});
  }
  return velocity;
}

void Bezier::translate(double x, double y) {
  for (Point& point : controls) point = {point.x + x, point.y + y};
}

Points Bezier::polyline(double from, double to, int steps) const {
  Points points;
  for (int step = 0; step <= steps; step++) points.push_back(at(std::lerp(from, to, double(step) / steps)));
  return points;
}

}  // namespace platform
