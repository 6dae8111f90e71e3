// Stands at a part of its parent's size: Anchor(0.5, 1) in the middle of its lower edge.
#pragma once

#include "engine/objects/object.hpp"

class Anchor : public Object {
  SCRIPT_MEMBERS(Anchor)

 public:
  FIELD(double, ox) = 0;
  FIELD(double, oy) = 0;

  METHOD(init) void init_(Number ox = {}, Number oy = {});
  METHOD(setAnchor) virtual void setAnchor_(double ox, double oy);
  METHOD(getAnchor) virtual Pair getAnchor_();
  void applyTransformTo_(Transform& transform, Number floor_x, Number floor_y) override;
};
