/*
 * Reads the corners from the script's list anew for each use, so a change to the list counts from
 * the next test on, and a list that was spoilt later fails there.
 */
#include "engine/colliders/polygoncollider.hpp"

#include "engine/drawing/graphics.hpp"

using platform::Points;

void PolygonCollider::init_(Object* of, Any list, Any mode) {
  BASE(Collider, init)(of, 0, 0, mode);
  points = list;
  corners();  // a list that is none shows here, and not at the first test
}

Points PolygonCollider::corners() const {
  // Puts the stack back when the function ends, which is why the pushed list has no pop of its
  // own.
  const script::Balance balance;
  points.push();
  if (!lua_istable(script::L, -1))
    script::fail("the points of a PolygonCollider must be a list, not " + script::kindAt(-1));
  return script::Convert<Points>::get(-1);
}

Points PolygonCollider::getShapeFor_(Collider& other) {
  Points mapped = corners();
  other.bring(*this, mapped);
  return mapped;
}

void PolygonCollider::paint(bool fill) { Graphics->polygon(fill ? "fill" : "line", script::Rest{points}); }

SCRIPT_CLASS(PolygonCollider, Collider) {}
