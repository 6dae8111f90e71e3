// What layouts and sizings do across, they do down in the same way.
#pragma once

#include "engine/objects/object.hpp"

enum class Axis { across, down };

// Of a size or a place; of four sides the left or the upper one.
template <class Values>
double along(Axis axis, const Values& values) {
  return axis == Axis::across ? std::get<0>(values) : std::get<1>(values);
}

inline double bothSides(Axis axis, const Object::Four& sides) {
  const auto& [left, top, right, bottom] = sides;
  return axis == Axis::across ? left + right : top + bottom;
}

inline double& placeAlong(Axis axis, Object& object) { return axis == Axis::across ? object.x : object.y; }
