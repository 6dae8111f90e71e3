// A shape with which objects collide.
#pragma once

#include "engine/object.hpp"

class Collider : public script::Instance {
 public:
  script::Ref<Object> parent{this};  // the object in whose space the shape lies
  double x = 0, y = 0;

  METHOD(collidesWith) virtual bool collidesWith_(script::Any other);
};

class Hitbox : public Collider {
 public:
  double width = 0, height = 0;
};
