/*
 * Shows the referenced object by running that object's own drawing under the clone's transform.
 * Drawing, transform and debug rectangle each pass through a Level, which bounds clones that refer
 * to each other in a circle.
 */
#include "engine/objects/fakeclone.hpp"

#include "engine/core/meanwhile.hpp"
#include "engine/drawing/transform.hpp"

constexpr const char* endless = "FakeClones that show themselves or each other";

void FakeClone::init_(Object& other, Number x, Number y, std::optional<bool> with_transform) {
  BASE(Object, init)(x, y, other.width, other.height);
  ref = &other;
  copy_transform = with_transform.value_or(true);
}

std::vector<double> FakeClone::getDebugRectangle_() {
  const script::Level level(endless);
  const platform::Rect area = ref->debugArea();
  return {area.x, area.y, area.width, area.height};
}

void FakeClone::update_() {
  // Returns before the other is read any further or the base update runs.
  if (auto_remove && !ref->stage) return remove();
  visible = ref->visible;
  BASE(Object, update)();
}

void FakeClone::applyTransformTo_(Transform& transform, Number, Number) {
  BASE(Object, applyTransformTo)(transform);
  if (!copy_transform) return;
  const script::Level level(endless);
  // With its place at zero, the other adds its scale and rotation but not its position, so the
  // picture stays where the clone is.
  const Meanwhile left(ref->x, 0.0), top(ref->y, 0.0);
  ref->applyTransformTo(transform);
}

void FakeClone::draw_() {
  {
    const script::Level level(endless);
    const Meanwhile hidden(visible, false);  // it may lie inside the other
    ref->fullDraw(false, true);
  }
  BASE(Object, draw)();
}

// A deep copy leaves ref out, in addition to what the base class excludes.
bool FakeClone::canDeepCopyKey_(Any key) { return BASE(Object, canDeepCopyKey)(key) && !(key == "ref"); }

SCRIPT_CLASS(FakeClone, Object) {}
