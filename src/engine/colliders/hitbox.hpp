// A rectangle, upright in the space of its parent.
#pragma once

#include "engine/colliders/collider.hpp"

// Shows itself as a Rect in its own space but as four corners in another collider's, because x, y,
// width and height can't express a turn that the way between the two spaces may bring.
class Hitbox : public Collider {
  SCRIPT_MEMBERS(Hitbox)

 public:
  FIELD(double, width) = 0;
  FIELD(double, height) = 0;

  METHOD(init)
  void init_(Object* parent = nullptr, Number x = {}, Number y = {}, Number width = {}, Number height = {},
             Any mode = {});
  METHOD(getShapeFor) platform::Points getShapeFor_(Collider& other);  // its corners

 protected:
  Shape shape() override { return platform::Rect{x, y, width, height}; }
  Shape shapeFor(Collider& other) override { return getShapeFor(other); }
  void paint(bool fill) override;
};
