/*
 * Decides whether two shapes hit one another, wherever their parents are in the tree of objects.
 * collidesWith_ finds the other's collider, checks the flags, settles which of the two runs the
 * test, and compares its own shape with the other's as shapeFor gives it in this one's space.
 * bring is the native shortcut for getLocalPointsWith_, so the two must agree. boundsIn gives a
 * rough box with which pairs can be ruled out beforehand: it may be too large, but not too small.
 */
#include "engine/colliders/collider.hpp"

#include <limits>

#include "engine/colliders/collidergroup.hpp"
#include "engine/colliders/hitbox.hpp"
#include "engine/colliders/pointcollider.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/input/input.hpp"

using platform::Point;
using platform::Points;
using script::Any;
using script::Rest;
using Pair = Collider::Pair;

void Collider::init_(Object* of, Number at_x, Number at_y, Any mode) {
  parent = of;
  x = at_x.value_or(0);
  y = at_y.value_or(0);
  invert = mode && mode["invert"];
  inside = mode && mode["inside"];
}

// --- the test

bool Collider::collidesWith_(Target target) {
  Collider* other = getOtherCollider(target);
  // These refusals come before applyInvert, so a collider that is switched off hits nothing even
  // when it is inverted.
  if (!collidableCheck(other) || !other || !insideCheck(*other)) return false;
  // A container runs the test, else a group, else a hitbox.
  const bool is_box = script::castTo<Hitbox>(other) && !script::castTo<Hitbox>(this);
  // The swap can't go on for ever: insideCheck has ruled out two containers, and two hitboxes
  // aren't swapped for being boxes.
  if (other->inside || script::castTo<ColliderGroup>(other) || (is_box && !inside)) return other->collidesWith(*this);
  return applyInvert(*other, (inside ? collision::contains : collision::overlap)(shape(), other->shapeFor(*this)));
}

bool Collider::collidableCheck_(Collider* other) {
  // The parent's flag counts as well as the collider's own.
  const auto can = [](const Collider& one) { return one.collidable && (!one.parent || one.parent->collidable); };
  return other && can(*this) && can(*other);
}

bool Collider::insideCheck_(Collider& other) { return !inside || !other.inside; }

// Two inverted colliders cancel each other out, and the plain answer stands; with one inverted it
// is turned round.
bool Collider::applyInvert_(Collider& other, bool value) { return value != (invert != other.invert); }

Collider* Collider::getOtherCollider_(Target other) {
  Object* object = other.as<Object>();
  if (object && object->collidable) return object->collider;
  return other.as<Collider>();  // nothing for an object
}

namespace {

// Visits a shape and gathers its box. With no shape the box stays the empty one, which lies apart
// from every finite box.
struct BoundsOfShape {
  collision::Bounds bounds;

  void operator()(std::monostate) {}
  void operator()(Point point) { bounds.add(point); }
  // Two opposite corners are enough, and as add takes the least and the greatest, a negative width
  // or height does no harm.
  void operator()(const platform::Rect& box) {
    (*this)(collision::Segment{box.x, box.y, box.x + box.width, box.y + box.height});
  }
  void operator()(const collision::Segment& line) {
    bounds.add(Point{line.x1, line.y1});
    bounds.add(Point{line.x2, line.y2});
  }
  void operator()(const collision::Circle& circle) {
    bounds.add(Point{circle.x, circle.y});
    // This widens the whole box, not just the circle's part, so it relies on the box having been
    // empty before. A negative radius would shrink it without abs.
    bounds = bounds.grown(std::abs(circle.radius));
  }
  void operator()(const Points& corners) {
    for (const Point corner : corners) bounds.add(corner);
  }
};

// Only then does a circle stay one, and inside its box.
bool keepsShapes(const platform::Transform& t) {
  // The vectors (a, b) and (c, d) must be equally long and at right angles. (0, 2) and (-2, 0)
  // pass; (2, 0) and (0, 1) don't, as their lengths differ.
  constexpr double rounding = 1e-9;
  return std::abs(std::hypot(t.a, t.b) - std::hypot(t.c, t.d)) < rounding && std::abs(t.a * t.c + t.b * t.d) < rounding;
}

}  // namespace

collision::Bounds Collider::boundsIn(const Object& space) {
  constexpr double margin = 1;  // for rounding
  // An inverted collider hits what lies outside its box, so the box would rule out the very things
  // it collides with.
  if (invert || !parent || replaced || type->replaced) return collision::Bounds::everywhere();
  BoundsOfShape own;
  // The visitor goes in as a variable because the result gathers in it.
  std::visit(own, shape());
  if (parent == &space) return own.bounds.grown(margin);

  // One step up the tree is all that is worked out here. A parent whose full transform comes from
  // a script can't be foretold from its own transform.
  if (parent->parent != &space || script::isReplaced(*parent, Object::getFullTransform_number))
    return collision::Bounds::everywhere();
  const platform::Transform outwards = parent->transform();
  if (!keepsShapes(outwards)) return collision::Bounds::everywhere();
  collision::Bounds moved;
  // All four corners are mapped, since after a turn each may be the outermost: a box of 2 by 2
  // turned by 45 degrees is about 2.83 wide.
  for (const double corner_x : {own.bounds.left, own.bounds.right})
    for (const double corner_y : {own.bounds.top, own.bounds.bottom}) moved.add(outwards.map({corner_x, corner_y}));
  return moved.grown(margin);
}

// --- from one space into the other

Transform* Collider::getTransform_() { return parent ? parent->getFullTransform() : nullptr; }

static bool areSiblings(const Collider& a, const Collider& b) {
  // Parents that both have no parent count too, as null equals null.
  return a.parent && b.parent && a.parent->parent == b.parent->parent;
}

std::tuple<Transform*, Transform*> Collider::getTransformsWith_(Collider& other) {
  // Both transforms then lead into the same space, so what lies further up would cancel out.
  if (areSiblings(*this, other)) return {parent->getTransform(), other.parent->getTransform()};
  return {getTransform(), other.getTransform()};
}

// Out of the other's space and into this one, where nothing has a place if its parent is flat.
static void map(const platform::Transform& own, const platform::Transform& others, std::span<Point> points) {
  // Comparisons such as < and <= are false for NaN, so such a point doesn't pass them.
  constexpr double nowhere = std::numeric_limits<double>::quiet_NaN();
  // The determinant is 0, as under a scale of 0 in x, and then there is no way back. The inverse
  // is still asked for, but its result isn't used.
  const bool flat = own.a * own.d == own.b * own.c;
  const platform::Transform back = own.inverse();
  // First outwards, then inwards: with this parent moved by 10 and the other by 30, a point at 5
  // goes to 35 and then to 25.
  for (Point& point : points) point = flat ? Point{nowhere, nowhere} : back.map(others.map(point));
}

Rest Collider::getLocalPointsWith_(Collider& other, Rest points) {
  const auto [own, others] = getTransformsWith(other);
  return getLocalPoints(own, others, points);
}

Rest Collider::getLocalPoints_(Transform* own, Transform* others, Rest given) {
  const auto mapAll = [&](std::span<Point> points) {
    // A missing transform leaves points as they are, which puts a collider without a parent on the
    // screen.
    map(own ? own->value : platform::Transform(), others ? others->value : platform::Transform(), points);
  };
  if (given.first().isTable()) {
    auto points = *given.first().as<Points>();
    mapAll(points);
    return {Any::of(points)};
  }
  Rest result;
  // Takes numbers in pairs; a last one without a partner is dropped.
  for (size_t i = 0; i + 1 < given.size(); i += 2) {
    Point point{given[i].as<double>(0), given[i + 1].as<double>(0)};
    mapAll({&point, 1});
    result.push_back(point.x);
    result.push_back(point.y);
  }
  return result;
}

bool Collider::isMappedByScripts(Collider& other) const {
  using script::isReplaced;
  // These are the methods that the scripted way calls on either collider. If one is replaced, the
  // native shortcuts in bring would pass the script by. A new method on that way belongs in this
  // list.
  return isReplaced(*this, getLocalPointsWith_number) || isReplaced(*this, getTransformsWith_number) ||
         isReplaced(*this, getLocalPoints_number) || isReplaced(*this, getTransform_number) ||
         isReplaced(other, getTransform_number);
}

void Collider::bring(Collider& other, std::span<Point> points) {
  if (isMappedByScripts(other)) {
    const Rest mapped = getLocalPointsWith(other, Rest{Any::of(Points(points.begin(), points.end()))});
    const auto list = mapped.first().as<Points>(Points());
    // A shorter list would leave some points unmapped, and a longer one would be copied past the
    // end of the span.
    if (list.size() != points.size()) script::fail("getLocalPointsWith must answer as many points as it gets");
    std::copy(list.begin(), list.end(), points.begin());
  } else if (areSiblings(*this, other)) {
    map(parent->transform(), other.parent->transform(), points);
  } else {
    const auto space = [](Object* parent) { return parent ? parent->fullTransform() : platform::Transform(); };
    map(space(parent), space(other.parent), points);
  }
}

// The offsets count from the other's x and y. With a parent missing on one side, that side is the
// screen; with both missing, the point is there already.
Pair Collider::getPointFor_(Collider& other, double right, double down) {
  const double from_x = other.x + right, from_y = other.y + down;
  if (other.parent && parent) return other.parent->getRelativePos(from_x, from_y, parent);
  if (other.parent) return other.parent->localToScreenPos(from_x, from_y);
  if (parent) return parent->screenToLocalPos(from_x, from_y);
  return {from_x, from_y};
}

// --- the mouse

std::tuple<bool, double> Collider::clicked_(Number button) {
  return Input->clickOn(button, [this](double at_x, double at_y) {
    // The mouse's place is a point without a parent, thus on the screen, and it goes through the
    // full test with its flags and inversion.
    return collidesWith(*script::make<PointCollider>(nullptr, at_x, at_y));
  });
}

// --- drawing

void Collider::show(bool fill, Number r, Number g, Number b, Number a) {
  // Line width and point size are put back afterwards. The colour isn't remembered: it ends as
  // opaque white.
  const double line_width = Graphics->getLineWidth(), point_size = Graphics->getPointSize();
  Draw->setColor(r.value_or(1), g.value_or(1), b.value_or(1), a.value_or(1));
  Graphics->setLineWidth(1);
  paint(fill);
  Draw->setColor(1, 1, 1, 1);
  Graphics->setLineWidth(line_width);
  Graphics->setPointSize(point_size);
}

void Collider::draw_(Number r, Number g, Number b, Number a) { show(false, r, g, b, a); }
void Collider::drawFill_(Number r, Number g, Number b, Number a) { show(true, r, g, b, a); }

// Draws in the space of the parent, wherever the current transform is.
template <class F>
static void drawIn(Object* parent, const Object* object, F&& draw) {
  // Inside the parent's own draw the transform already fits.
  if (!parent || parent == object) return draw();
  const SavedTransform saved;
  Graphics->setTransform(parent->fullTransform());
  draw();
}

void Collider::drawFor_(Object* object, Number r, Number g, Number b, Number a) {
  drawIn(parent, object, [&] { draw(r, g, b, a); });
}
void Collider::drawFillFor_(Object* object, Number r, Number g, Number b, Number a) {
  drawIn(parent, object, [&] { drawFill(r, g, b, a); });
}

bool Collider::canDeepCopy_() { return true; }
// Following the parent would lead a copy from the shape to the object that holds it.
bool Collider::canDeepCopyKey_(Any key) { return !(key == "parent"); }

SCRIPT_CLASS(Collider) {}
