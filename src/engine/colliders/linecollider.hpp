// A line from its x and y to another point.
#pragma once

#include "engine/colliders/collider.hpp"

class LineCollider : public Collider {
  SCRIPT_MEMBERS(LineCollider)

 public:
  FIELD(double, x2) = 0;
  FIELD(double, y2) = 0;

  METHOD(init) void init_(Object* parent, Number x1, Number y1, double x2, double y2, Any mode = {});
  METHOD(getShapeFor) std::tuple<double, double, double, double> getShapeFor_(Collider& other);  // x1, y1, x2, y2

 protected:
  Shape shape() override { return collision::Segment{x, y, x2, y2}; }
  Shape shapeFor(Collider& other) override { return std::make_from_tuple<collision::Segment>(getShapeFor(other)); }
  void paint(bool fill) override;
};
