// The part of Object that answers the mouse and the developer tools.
#include "engine/colliders/pointcollider.hpp"
#include "engine/core/vantora.hpp"
#include "engine/drawfx/fxbase.hpp"
#include "engine/input/input.hpp"
#include "engine/objects/explosion.hpp"

using script::Any;

// The rectangle is in the object's own coordinates, and without one the whole object counts. A
// script's replacement has to be invoked through the script, since the direct call would miss it.
platform::Rect Object::debugArea() {
  using Numbers = std::vector<double>;
  const std::optional<Numbers> area = script::isReplaced(*this, getDebugRectangle_number)
                                          ? script::invoke<std::optional<Numbers>>(this, "getDebugRectangle")
                                          : getDebugRectangle();
  if (!area) return {0, 0, width, height};
  // Indexing a vector past its end is undefined, so a short answer must stop here; numbers after
  // the fourth are ignored.
  if (area->size() < 4) script::fail("getDebugRectangle must answer {x, y, width, height}");
  return {(*area)[0], (*area)[1], (*area)[2], (*area)[3]};
}

// A collider decides alone where there is one, and takes the mouse position as it comes. Otherwise
// the position is made local to match debugArea.
std::tuple<bool, double> Object::clicked_(Number button) {
  return Input->clickOn(button, [this](double mouse_x, double mouse_y) {
    if (collider) return collider->collidesWith(*script::make<PointCollider>(nullptr, mouse_x, mouse_y));
    const auto [at_x, at_y] = screenToLocalPos(mouse_x, mouse_y);
    const platform::Rect area = debugArea();
    // The right and bottom edges are outside, so that a click on the border of two adjoining areas
    // hits one of them.
    return at_x >= area.x && at_x < area.x + area.width && at_y >= area.y && at_y < area.y + area.height;
  });
}

// Without a parent nothing happens and the answer is null. The explosion goes to the parent, not
// to this object, which is removed unless `dont_remove` is set.
Object* Object::explode_(Number offset_x, Number offset_y, bool dont_remove, Any options) {
  if (!parent) return nullptr;
  const auto [at_x, at_y] = getRelativePos(width / 2 + offset_x.value_or(0), height / 2 + offset_y.value_or(0));
  Explosion* explosion = script::make<Explosion>(at_x, at_y);
  explosion->layer = layer + 0.001;
  // Only an explicit false silences it: a missing option is not equal to false.
  explosion->play_sound = !options || options["play_sound"] != false;  // it sounds when it is added
  parent->addChild(*explosion);
  if (!dont_remove) remove();
  return explosion;
}

static Any debugTools() { return Vantora->field("DebugSystem"); }

// Adds this object's entries to the menu and hands the same menu back. The actions look up the
// debug tools when they are chosen, but whether to offer Paste Into, Hide or Show is settled here,
// as the menu is built.
Any Object::getDebugOptions_(Any context) {
  const auto add = [&](const char* name, const char* description, auto action) {
    script::invoke(context, "addMenuItem", name, description, closure(action));
  };
  add("Delete", "Delete this object", [this] {
    remove();
    callState(debugTools(), "unselectObject");
  });
  add("Clone", "Clone this object", [this] {
    Object& copy = script::invoke<Any>(this, "clone").need<Object>();
    copy.removeFX("debug_flash");
    parent->addChild(copy);
    const auto [mouse_x, mouse_y] = Input->getMousePosition();
    copy.setScreenPos(mouse_x, mouse_y);
    callState(debugTools(), "selectObject", copy);
  });
  add("Copy", "Copy this object to paste it later", [this] { callState(debugTools(), "copyObject", this); });
  add("Cut", "Cut this object to paste it later", [this] { callState(debugTools(), "cutObject", this); });
  if (debugTools() && debugTools()["copied_object"])
    add("Paste Into", "Paste the copied object into this one",
        [this] { callState(debugTools(), "pasteObject", this); });
  if (visible)
    add("Hide", "Hide this object.", [this] { visible = false; });
  else
    add("Show", "Show this object.", [this] { visible = true; });
  add("Explode", "'cuz it's funny", [this] { explode(); });
  return context;
}
