/*
 * Keeps the tree of objects and walks it once to update and once to draw. Adding and removing
 * change a child's parent and stage at once, but a removed child stays in the list until
 * updateChildList, which the next walk runs when update_child_list is set. fullUpdate and fullDraw
 * wrap an object in its own timescale and then reach its children through updateChildren and
 * drawChildren.
 */
#include "engine/object.hpp"

#include <unordered_set>

#include "engine/camera.hpp"
#include "engine/colliders/collider.hpp"
#include "engine/draw.hpp"
#include "engine/drawfx/fxbase.hpp"
#include "engine/graphics.hpp"
#include "engine/objects/stage.hpp"
#include "engine/state.hpp"

using script::Any;

namespace {

// Time as a subtree sees it, for the length of its update or draw.
class Timescale {
 public:
  // DT is already scaled by the objects above, so nested scales multiply. The offset gathers what
  // the subtree's clock has lost or gained: at scale 0.5 and a DT of 0.04 it falls by 0.02 a
  // frame. It is still applied once the scale is 1 again, or RUNTIME would jump for the subtree.
  Timescale(double scale, std::optional<double>& offset) : dt_(DT), dtmult_(DTMULT), runtime_(RUNTIME) {
    if (scale != 1) {
      offset = offset.value_or(0) + (scale - 1) * DT;
      DT *= scale, DTMULT *= scale;
    }
    if (offset) RUNTIME += *offset;
    changed_ = scale != 1 || offset;
  }
  ~Timescale() {
    if (changed_) DT = dt_, DTMULT = dtmult_, RUNTIME = runtime_;
  }

 private:
  double dt_, dtmult_, runtime_;
  bool changed_;
};

}  // namespace

void Object::init_(Number at_x, Number at_y, Number wide, Number high) {
  x = init_x = last_x = at_x.value_or(0);
  y = init_y = last_y = at_y.value_or(0);
  width = wide.value_or(0), height = high.value_or(0);
  resetPhysics();
  resetGraphics();
}

// --- the tree

Object* Object::addChild_(Object& child) {
  child.parent = this;
  if (stage && child.stage != stage) stage->addToStage(child);
  children.add(&child);
  child.onAdd(this);
  update_child_list = true;
  return &child;
}

Object* Object::removeChild_(Object& child) {
  if (child.parent == this) child.parent = nullptr;
  // A child that already has a new parent on a stage stays on it; this is how setParent moves an
  // object without taking it off the stage.
  if (stage && (!child.parent || !child.parent->stage)) stage->removeFromStage(child);
  Any::of(children_to_remove).set(child, true);
  update_child_list = true;
  return &child;
}

void Object::remove_() {
  if (parent) parent->removeChild(*this);
}

void Object::setParent_(Object* next) {
  Object* before = parent;
  if (next == before) return;
  // Added before it is removed, so that removeChild finds the new parent and leaves it alone.
  if (next) next->addChild(*this);
  if (before) before->removeChild(*this);
}

bool Object::isRemoved_() { return !stage; }

Object* Object::getStage_() {
  const std::vector<Object*> hierarchy = getHierarchy();
  return hierarchy.size() > 1 ? hierarchy.back() : nullptr;
}

double Object::getLayer_() { return layer; }

void Object::setLayer_(double next) {
  if (layer == next) return;
  layer = next;
  // The order is only marked as stale here; the parent sorts at its next walk.
  if (parent) parent->update_child_list = true;
}

void Object::onAdd_(Object*) {}
void Object::onRemove_(Object*) {}
void Object::onAddToStage_(Stage*) {}
void Object::onRemoveFromStage_(Stage*) {}

void Object::updateChildList_() {
  std::unordered_set<Object*> leaving, left;
  Any::of(children_to_remove).each([&](const Any& child, const Any&) { leaving.insert(child.object<Object>()); });
  if (!leaving.empty()) {
    children_to_remove.clear();
    children.each([&](Object* child) {
      // Each leaving child hears of it once, even if it stands in the list twice. Removals that an
      // onRemove asks for wait for the next pass, since the queue was emptied before.
      if (leaving.contains(child) && left.insert(child).second) child->onRemove(this);
    });
    // erase succeeds only once for a child: with A leaving, the list A, B, A becomes B, A.
    children.removeIf([&](Object* child) { return left.erase(child); });  // the first place: it may have come back
  }
  sortChildren();
}

void Object::sortChildren_() {
  children.sort([](Object* a, Object* b) { return a->LAYER_SORT(*b); });
}

bool Object::LAYER_SORT_(Object& other) { return layer < other.layer; }

bool Object::isFullyActive_() {
  const script::Level level("a tree that holds itself");
  if (!stage || !parent) return false;
  // The climb ends just below the stage, whose own flag isn't asked.
  return active && (parent == stage || parent->isFullyActive());
}

bool Object::isFullyVisible_() {
  const script::Level level("a tree that holds itself");
  if (!stage || !parent) return false;
  return visible && (parent == stage || parent->isFullyVisible());
}

// --- the update walk

void Object::fullUpdate_() {
  const Timescale time(timescale, _runtime_update_offset);
  last_x = x, last_y = y;
  update();
}

void Object::update_() {
  updatePhysicsTransform();
  updateGraphicsTransform();
  updateChildren();
  // After the children, so that the camera follows the positions they reached in this frame.
  if (camera) camera->update();
}

void Object::updateChildren_() {
  if (update_child_list) {
    update_child_list = false;  // first: an onRemove may take out more
    updateChildList();
  }
  draw_fx.each([](FXBase* fx) { fx->update(); });
  children.each([this](Object* child) {
    // A child that was removed or moved during this walk is still in the list, but its parent is
    // another by now.
    if (child->active && child->parent == this) child->fullUpdate();
  });
}

// --- the draw walk

void Object::fullDraw_(bool no_children, bool dont_transform) {
  const Timescale time(timescale, _runtime_draw_offset);
  if (std::get<0>(shouldProcessDrawFX())) drawThroughFX(no_children, dont_transform);
  else drawSelf(no_children, dont_transform);
}

void Object::drawSelf_(bool no_children, bool dont_transform) {
  const Restore children_drawn(_dont_draw_children);
  if (no_children) _dont_draw_children = true;
  Graphics& graphics = *script::only<Graphics>;
  graphics.push();
  preDraw(dont_transform);
  // The limits split the children into three groups. With 0 below and 10 above, layers under 0
  // come first, those from 0 up to but not including 10 within draw, and those from 10 on last.
  if (draw_children_below) drawChildren(Number(), draw_children_below);
  draw();
  if (draw_children_above) drawChildren(draw_children_above, Number());
  postDraw();
  graphics.pop();
}

void Object::draw_() { drawChildren(); }

void Object::drawChildren_(Number min_layer, Number max_layer) {
  if (update_child_list) {
    update_child_list = false;
    updateChildList();
  }
  if (_dont_draw_children) return;
  if (!min_layer && !max_layer) min_layer = draw_children_below, max_layer = draw_children_above;
  const platform::Color color = graphics.color();
  children.each([&](Object* child) {
    if (!child->visible || (min_layer && child->layer < *min_layer) || (max_layer && child->layer >= *max_layer)) return;
    child->fullDraw();
  });
  graphics.setColor(color);
}
