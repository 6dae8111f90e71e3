// A circle around its x and y. Under an uneven scale it stays one, as wide as its parent's x axis makes it.
#pragma once

#include "engine/colliders/collider.hpp"

class CircleCollider : public Collider {
  SCRIPT_MEMBERS(CircleCollider)

 public:
  FIELD(double, radius) = 0;

  METHOD(init) void init_(Object* parent, Number x, Number y, double radius, Any mode = {});
  METHOD(getShapeFor) std::tuple<double, double, double> getShapeFor_(Collider& other);  // its centre and radius

 protected:
  Shape shape() override { return collision::Circle{x, y, radius}; }
  Shape shapeFor(Collider& other) override { return std::make_from_tuple<collision::Circle>(getShapeFor(other)); }
  void paint(bool fill) override;
};
