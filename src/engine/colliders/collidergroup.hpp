// Several colliders as one: it collides where any of them does.
#pragma once

#include "engine/colliders/collider.hpp"

class ColliderGroup : public Collider {
  SCRIPT_MEMBERS(ColliderGroup)

 public:
  FIELD(script::List<Collider>, colliders){this};

  METHOD(init) void init_(Object* parent = nullptr, Any colliders = {}, Any mode = {});
  METHOD(addCollider) void addCollider_(Collider& collider);  // one without a parent takes the group's

  bool collidesWith_(Target other) override;
  collision::Bounds boundsIn(const Object& space) override;
  void drawFor_(Object* object, Number r, Number g, Number b, Number a) override;
  void drawFillFor_(Object* object, Number r, Number g, Number b, Number a) override;
  void draw_(Number r, Number g, Number b, Number a) override;
  void drawFill_(Number r, Number g, Number b, Number a) override;
};
