/*
 * Gives a circle its place and size, carries it into another collider's space and paints it.
 */
#include "engine/colliders/circlecollider.hpp"

#include "engine/drawing/graphics.hpp"

void CircleCollider::init_(Object* of, Number x, Number y, double size, Any mode) {
  BASE(Collider, init)(of, x, y, mode);
  radius = size;
}

std::tuple<double, double, double> CircleCollider::getShapeFor_(Collider& other) {
  // The centre and one rim point are mapped, and their distance is the new radius: 5 becomes 10
  // where x doubles.
  std::array<platform::Point, 2> points{{{x, y}, {x + radius, y}}};
  other.bring(*this, points);
  const auto [centre, rim] = points;
  return {centre.x, centre.y, utils::dist_(centre.x, centre.y, rim.x, rim.y)};
}

void CircleCollider::paint(bool fill) { Graphics->circle(fill ? "fill" : "line", x, y, radius); }

SCRIPT_CLASS(CircleCollider, Collider) {}
