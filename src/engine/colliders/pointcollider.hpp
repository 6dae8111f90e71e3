// A single point.
#pragma once

#include "engine/colliders/collider.hpp"

// Adds no fields: the place is the collider's own x and y, and getShapeFor gives scripts the
// mapped pair from which shapeFor makes a Point.
class PointCollider : public Collider {
  SCRIPT_MEMBERS(PointCollider)

 public:
  METHOD(getShapeFor) Pair getShapeFor_(Collider& other);

 protected:
  Shape shape() override { return platform::Point{x, y}; }
  Shape shapeFor(Collider& other) override { return std::make_from_tuple<platform::Point>(getShapeFor(other)); }
  void paint(bool fill) override;
};
