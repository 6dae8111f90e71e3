// A shape with which objects collide. It lies in the space of its parent, and moves, turns and grows with it; without a
// parent, on the screen.
//
// A test brings the other's shape into this collider's space. An inverted collider collides with what it doesn't
// overlap, one that is `inside` with what lies wholly within it.
#pragma once

#include <span>

#include "engine/colliders/bounds.hpp"
#include "engine/colliders/shape.hpp"
#include "engine/colliders/target.hpp"
#include "engine/drawing/transform.hpp"
#include "engine/objects/object.hpp"
#include "utils/geometry.hpp"

class Collider : public script::Instance {
  SCRIPT_MEMBERS(Collider)

 public:
  using Pair = std::tuple<double, double>;
  using Shape = collision::Shape;

  FIELD(script::Ref<Object>, parent){this};
  FIELD(double, x) = 0;
  FIELD(double, y) = 0;
  FIELD(bool, invert) = false;
  FIELD(bool, inside) = false;
  FIELD(bool, collidable) = true;

  METHOD(init) void init_(Object* parent = nullptr, Number x = {}, Number y = {}, Any mode = {});  // {invert, inside}

  METHOD(collidesWith) virtual bool collidesWith_(Target other);
  METHOD(collidableCheck) bool collidableCheck_(Collider* other);
  METHOD(insideCheck) bool insideCheck_(Collider& other);
  METHOD(applyInvert) bool applyInvert_(Collider& other, bool value);
  METHOD(getOtherCollider) Collider* getOtherCollider_(Target other);

  // From the other's space into this one's. Points are a list, or x1, y1, x2, y2... and come back as they were given.
  METHOD(getTransform) Transform* getTransform_();
  METHOD(getTransformsWith) std::tuple<Transform*, Transform*> getTransformsWith_(Collider& other);
  METHOD(getPointFor) Pair getPointFor_(Collider& other, double x, double y);  // from where the other lies
  METHOD(getLocalPointsWith) script::Rest getLocalPointsWith_(Collider& other, script::Rest points);
  METHOD(getLocalPoints) script::Rest getLocalPoints_(Transform* own, Transform* others, script::Rest points);
  void bring(Collider& other, std::span<platform::Point> points);  // getLocalPointsWith for native code, in place

  // Where it can collide at all, in the space of its parent or of that one's parent. Everywhere, where that can't be
  // told: in any other space, when it is inverted or distorted, or when a script has a say in its tests.
  virtual collision::Bounds boundsIn(const Object& space);

  METHOD(clicked) std::tuple<bool, double> clicked_(Number button = {});  // in this tick, and with which button

  // For the developer tools. drawFor draws from inside the draw of any object.
  METHOD(drawFor)
  virtual void drawFor_(Object* object, Number r = {}, Number g = {}, Number b = {}, Number a = {});
  METHOD(drawFillFor)
  virtual void drawFillFor_(Object* object, Number r = {}, Number g = {}, Number b = {}, Number a = {});
  METHOD(draw) virtual void draw_(Number r = {}, Number g = {}, Number b = {}, Number a = {});
  METHOD(drawFill) virtual void drawFill_(Number r = {}, Number g = {}, Number b = {}, Number a = {});

  METHOD(canDeepCopy) bool canDeepCopy_();
  METHOD(canDeepCopyKey) bool canDeepCopyKey_(Any key);

 protected:
  // What a kind of collider is made of: its shape here and in another's space, and how it shows.
  virtual Shape shape() { return {}; }
  virtual Shape shapeFor(Collider&) { return {}; }
  virtual void paint(bool) {}

 private:
  bool isMappedByScripts(Collider& other) const;
  void show(bool fill, Number r, Number g, Number b, Number a);
};
