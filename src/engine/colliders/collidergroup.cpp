/*
 * Passes each question on to the members and joins their answers: one hit is enough, and the boxes
 * add up to one around them all. Each member keeps its own parent and so its own space; the
 * group's is just lent to those without one.
 */
#include "engine/colliders/collidergroup.hpp"

void ColliderGroup::init_(Object* of, Any members, Any mode) {
  BASE(Collider, init)(of, 0, 0, mode);
  // Set through the script side, since the members come as a script value; it must happen before
  // the loop below.
  if (members) Any::of(this).set("colliders", members);
  colliders.each([this](Collider* member) {
    if (!member->parent) member->parent = parent;
  });
}

void ColliderGroup::addCollider_(Collider& collider) {
  if (!collider.parent) collider.parent = parent;
  colliders.add(&collider);
}

bool ColliderGroup::collidesWith_(Target target) {
  Collider* other = getOtherCollider(target);
  if (!collidableCheck(other) || !other) return false;
  bool hit = false;
  // After the first hit the remaining members are no longer tested.
  colliders.each([&](Collider* member) { hit = hit || member->collidesWith(*other); });
  return applyInvert(*other, hit);
}

collision::Bounds ColliderGroup::boundsIn(const Object& space) {
  if (invert || replaced || type->replaced) return collision::Bounds::everywhere();
  collision::Bounds all;
  // One member that answers everywhere makes the whole group's box boundless, while a group
  // without members keeps the empty box.
  colliders.each([&](Collider* member) { all.add(member->boundsIn(space)); });
  return all;
}

void ColliderGroup::drawFor_(Object* object, Number r, Number g, Number b, Number a) {
  colliders.each([&](Collider* member) { member->drawFor(object, r, g, b, a); });
}
void ColliderGroup::drawFillFor_(Object* object, Number r, Number g, Number b, Number a) {
  colliders.each([&](Collider* member) { member->drawFillFor(object, r, g, b, a); });
}
void ColliderGroup::draw_(Number r, Number g, Number b, Number a) {
  colliders.each([&](Collider* member) { member->draw(r, g, b, a); });
}
void ColliderGroup::drawFill_(Number r, Number g, Number b, Number a) {
  colliders.each([&](Collider* member) { member->drawFill(r, g, b, a); });
}

SCRIPT_CLASS(ColliderGroup, Collider) {}
