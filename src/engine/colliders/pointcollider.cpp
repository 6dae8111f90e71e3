/*
 * Carries the point into another collider's space as a span of one, and draws it with size 5 or 3.
 */
#include "engine/colliders/pointcollider.hpp"

#include "engine/drawing/graphics.hpp"

Collider::Pair PointCollider::getShapeFor_(Collider& other) {
  platform::Point point{x, y};
  other.bring(*this, {&point, 1});
  return {point.x, point.y};
}

void PointCollider::paint(bool fill) {
  Graphics->setPointSize(fill ? 5 : 3);
  Graphics->points(script::Rest{x, y});
}

SCRIPT_CLASS(PointCollider, Collider) {}
