/*
 * Keeps the tree of objects, walks it on each update and mends the copies made of it. Leaving goes
 * in two steps: removeChild cuts parent and stage at once but only marks the child, and
 * updateChildList later calls onRemove and takes it out of the list. Until then the walk passes
 * over it by comparing parent and stage. Whatever changes the list or its order sets
 * update_child_list, without which neither the removal nor the sorting happens.
 */
#include "engine/objects/object.hpp"

#include <algorithm>
#include <unordered_map>

#include "engine/colliders/collider.hpp"
#include "engine/core/meanwhile.hpp"
#include "engine/drawfx/fxbase.hpp"
#include "engine/drawing/graphics.hpp"
#include "engine/input/input.hpp"
#include "engine/objects/camera.hpp"
#include "engine/objects/stage.hpp"
#include "engine/objects/timescale.hpp"

using script::Any;

void Object::init_(Number at_x, Number at_y, Number wide, Number high) {
  x = init_x = last_x = at_x.value_or(0);
  y = init_y = last_y = at_y.value_or(0);
  width = wide.value_or(0);
  height = high.value_or(0);
  resetPhysics();
  resetGraphics();
}

// --- the tree

Object* Object::addChild_(Object& child) {
  if (&child == this) script::fail("an object can't be its own child");
  // Only an object with children can be above this one, so the way up to the root is spared for
  // all others.
  if (!child.children.empty() && std::ranges::count(getHierarchy(), &child))
    script::fail("an object can't be the child of one that it holds");
  child.parent = this;
  if (stage && child.stage != stage) stage->addToStage(child);
  children.add(&child);
  child.onAdd(this);
  update_child_list = true;
  return &child;
}

Object* Object::removeChild_(Object& child) {
  if (child.parent == this) child.parent = nullptr;
  // A child that setParent has already given to a parent on a stage stays on the stage; here it
  // only leaves the list.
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
  // Adding comes before removing: the child then has its new parent when removeChild looks, and
  // isn't taken off a stage that both parents share.
  if (next) next->addChild(*this);
  if (before) before->removeChild(*this);
}

// Also true for an object that has never been on a stage.
bool Object::isRemoved_() { return !stage; }

Object* Object::getStage_() {
  const std::vector<Object*> hierarchy = getHierarchy();
  // An object without a parent is alone in its hierarchy and has no root but itself, hence null.
  return hierarchy.size() > 1 ? hierarchy.back() : nullptr;
}

double Object::getLayer_() { return layer; }

void Object::setLayer_(double next) {
  if (layer == next) return;
  layer = next;
  if (parent) parent->update_child_list = true;
}

void Object::onAdd_(Object*) {}
void Object::onRemove_(Object*) {}
void Object::onAddToStage_(Stage*) {}
void Object::onRemoveFromStage_(Stage*) {}

void Object::updateChildList_() {
  std::unordered_map<Object*, int> leaving;  // and how many places of the list they leave
  Any::of(children_to_remove).each([&](const Any& child, const Any&) { leaving[child.object<Object>()] = 0; });
  if (!leaving.empty()) {
    // Cleared before any onRemove runs, so that what is removed in there is marked for the next
    // time and not lost.
    children_to_remove.clear();
    children.each([&](Object* child) {
      if (!leaving.contains(child)) return;
      const bool first = ++leaving[child] == 1;
      if (first) child->onRemove(this);
    });
    // A child that was removed and added again before this stands in the list twice. It counts 2
    // places, gives up 1 and so loses the older one, while a child that is really gone loses all
    // of them.
    for (auto& [child, places] : leaving)
      if (child && child->parent == this) --places;  // it came back, and keeps the last one
    children.removeIf([&](Object* child) { return leaving.contains(child) && leaving[child]-- > 0; });
  }
  sortChildren();
}

void Object::sortChildren_() {
  children.sort([](Object* a, Object* b) { return a->LAYER_SORT(*b); });
}

// Strictly less, as a sort needs: of two equal layers neither comes before the other.
bool Object::LAYER_SORT_(Object& other) { return layer < other.layer; }

bool Object::isFullyActive_() {
  const script::Level level("a tree that holds itself");
  if (!stage || !parent) return false;
  // The stage's own flag isn't asked. The stage itself has no parent and answers false.
  return active && (parent == stage || parent->isFullyActive());
}

bool Object::isFullyVisible_() {
  const script::Level level("a tree that holds itself");
  if (!stage || !parent) return false;
  return visible && (parent == stage || parent->isFullyVisible());
}

// --- the update walk

void Object::fullUpdate_() {
  // Both hold until the end of this function and thus for the whole subtree, which update() walks.
  const Timescale time(timescale, _runtime_update_offset);
  const Meanwhile keys(Input->sight, Input->sightOf(*this, joined_in));
  // Taken before anything moves, so x - last_x is the way made in this update.
  last_x = x;
  last_y = y;
  update();
}

void Object::update_() {
  updatePhysicsTransform();
  updateGraphicsTransform();
  updateChildren();
  // Last, when the object and its children are where they will be drawn.
  if (camera) camera->update();
}

void Object::updateChildren_() {
  if (update_child_list) {
    update_child_list = false;  // first: an onRemove may take out more
    updateChildList();
  }
  draw_fx.each([](FXBase* fx) { fx->update(); });
  const Stage* const home = stage;  // a child may end the game, and the others' stage with it
  children.each([&](Object* child) {
    // Parent and stage are asked anew for each child, as the one before it may have removed or
    // moved it. Off any stage home is null, and children without a stage are still updated.
    if (child->active && child->parent == this && child->stage == home) child->fullUpdate();
  });
}

// --- colour

void Object::setColor_(Any r, Number g, Number b, Number a) {
  if (r.isText()) script::fail("a colour is made of numbers from 0 to 1, not " + r.kind());
  if (r.isTable()) {
    // Missing parts count as 1, but a missing alpha stays as it was: {1, 0.5} gives 1, 0.5, 1 and
    // the old alpha.
    color = {r.get(1, 1.0), r.get(2, 1.0), r.get(3, 1.0)};
    alpha = r.get(4, alpha);
    return;
  }
  color = {r.as<double>(1), g.value_or(1), b.value_or(1)};
  if (a) alpha = *a;
}

Color Object::getColor_() {
  const ColorList::Parts parts = color.get();
  return {parts.r, parts.g, parts.b, alpha};
}

// The chain goes up through parents as long as each inherits, and ends with the first that
// doesn't, whose own colour is the last factor.
Color Object::getDrawColor_() {
  const ColorList::Parts own = color.get();
  if (!inherit_color || !parent) return {own.r, own.g, own.b, alpha};
  const script::Level level("a tree that holds itself");
  return Color{own.r, own.g, own.b, alpha} * parent->getDrawColor();
}

// --- the developer tools

bool Object::canDebugSelect_() { return debug_select; }

std::vector<double> Object::getDebugRectangle_() {
  return debug_rect.get().as<std::vector<double>>({0, 0, width, height});
}

std::vector<std::string> Object::getDebugInfo_() { return {}; }

// --- copies

bool Object::canDeepCopy_() { return true; }
// Following the parent would draw the whole tree above into the copy; onClone sets the parents of
// copied children instead.
bool Object::canDeepCopyKey_(Any key) { return !(key == "parent"); }

void Object::onClone_(Object& source) {
  if (parent == source.parent) parent = nullptr;  // in a copied tree it is the parent's copy
  // A copy joins a stage only when it is added. With the source's stage left in it, addChild would
  // take it for present and skip addToStage.
  stage = nullptr;
  children_to_remove.clear();
  lua_Integer place = 0;
  children.removeIf([&](Object* child) {
    // Both lists run side by side, so the place must go up for every child, before any of the
    // returns.
    const Object* original = source.children[++place];
    if (!original || !child || original == child) return false;  // one that isn't copied belongs to both
    if (original->parent != &source) return true;                // it was about to leave
    child->parent = this;                                        // it has none yet if something led to it before this
    return false;
  });
}

// Functions of the class, not of its objects: scripts call them with a dot or a colon.
template <auto Function>
static void addClassFunction(const char* name) {
  using script::L;
  script::push(*script::native<Object>);
  lua_pushcfunction(L, [](lua_State* thread) {
    return script::enter(thread, [](int given) {
      if constexpr (std::is_member_function_pointer_v<decltype(Function)>) {
        // Called with a dot and no argument, a method has no object to work on; the static
        // functions ignore what they are given.
        if (given == 0) script::fail("which object?");
        (script::argument<Object&>(-1, 1).*Function)();
      } else
        Function();
      return 0;
    });
  });
  // This takes the function off the Lua stack, and the pop after it the class, which leaves the
  // stack as it was.
  lua_setfield(L, -2, name);
  lua_pop(L, 1);
}

template <>
std::string script::wordFor<Object>() {
  return "an object";
}

SCRIPT_CLASS(Object) {
  addClassFunction<&Object::startCache>("startCache");
  addClassFunction<&Object::endCache>("endCache");
  addClassFunction<&Object::clearCache>("_clearCache");
  addClassFunction<&Object::uncache>("uncache");
  addClassFunction<&Object::uncacheFull>("uncacheFull");
}
