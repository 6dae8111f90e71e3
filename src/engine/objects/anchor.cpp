/*
 * Works out its position from the parent's size whenever a transform is applied, so it follows a
 * parent that is resized.
 */
#include "engine/objects/anchor.hpp"

#include "engine/core/meanwhile.hpp"
#include "engine/drawing/transform.hpp"

void Anchor::init_(Number x, Number y) {
  BASE(Object, init)();
  setAnchor(x.value_or(0), y.value_or(0));
}

void Anchor::setAnchor_(double x, double y) {
  ox = x;
  oy = y;
}
Object::Pair Anchor::getAnchor_() { return {ox, oy}; }

void Anchor::applyTransformTo_(Transform& transform, Number, Number) {
  // In a parent 200 wide, an ox of 0.5 gives x = 100.
  const Meanwhile left(x, parent->width * ox), top(y, parent->height * oy);
  BASE(Object, applyTransformTo)(transform);
}

SCRIPT_CLASS(Anchor, Object) {}
