/*
 * Carries both ends of a line into another collider's space, changing them in place, and draws it.
 * A line has no inside to fill, so fill sets a line width of 5 instead.
 */
#include "engine/colliders/linecollider.hpp"

#include "engine/drawing/graphics.hpp"

void LineCollider::init_(Object* of, Number x1, Number y1, double to_x, double to_y, Any mode) {
  BASE(Collider, init)(of, x1, y1, mode);
  x2 = to_x;
  y2 = to_y;
}

std::tuple<double, double, double, double> LineCollider::getShapeFor_(Collider& other) {
  std::array<platform::Point, 2> ends{{{x, y}, {x2, y2}}};
  other.bring(*this, ends);
  return {ends[0].x, ends[0].y, ends[1].x, ends[1].y};
}

void LineCollider::paint(bool fill) {
  if (fill) Graphics->setLineWidth(5);
  Graphics->line(script::Rest{x, y, x2, y2});
}

SCRIPT_CLASS(LineCollider, Collider) {}
