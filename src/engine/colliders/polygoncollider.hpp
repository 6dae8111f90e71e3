// A shape of any number of corners.
#pragma once

#include "engine/colliders/collider.hpp"

class PolygonCollider : public Collider {
  SCRIPT_MEMBERS(PolygonCollider)

 public:
  FIELD(script::Value, points){this};  // the list {{x, y}...} that it was given, which may change

  METHOD(init) void init_(Object* parent, Any points, Any mode = {});
  METHOD(getShapeFor) platform::Points getShapeFor_(Collider& other);

 protected:
  Shape shape() override { return corners(); }
  Shape shapeFor(Collider& other) override { return getShapeFor(other); }
  void paint(bool fill) override;

 private:
  platform::Points corners() const;
};
