/*
 * Builds and changes the transforms that scripts hold as objects. Most methods change the object
 * in place and return it, so that calls can be chained, while multiply and inverse leave it alone
 * and return a new one. Nothing here tells the renderer.
 */
#include "engine/drawing/transform.hpp"

#include <algorithm>
#include <cmath>

Transform* makeTransform(const platform::Transform& value) {
  Transform* transform = script::make<Transform>();
  transform->value = value;
  return transform;
}

// All four corners are mapped because a turn can bring a different one to each edge: a 10 by 4 box
// turned a quarter comes back 4 wide and 10 high. Starting from the infinities lets the first
// corner set both ends.
std::pair<platform::Point, platform::Point> boxAround(const platform::Transform& place, double width, double height) {
  platform::Point first{INFINITY, INFINITY}, last{-INFINITY, -INFINITY};
  for (const platform::Point corner : {platform::Point{0, 0}, {width, 0}, {width, height}, {0, height}}) {
    const auto [x, y] = place.map(corner);
    first = {std::min(first.x, x), std::min(first.y, y)};
    last = {std::max(last.x, x), std::max(last.y, y)};
  }
  return {first, last};
}

// Fills in what is left out: scales are 1, the rest 0, and sy follows sx, so sx 2 alone gives 2
// and 2.
platform::Transform placed(double x, double y, const std::array<std::optional<double>, 7>& rest) {
  const auto& [r, sx, sy, ox, oy, kx, ky] = rest;
  return platform::Transform::placed(x, y, r.value_or(0), sx.value_or(1), sy.value_or(sx.value_or(1)), ox.value_or(0),
                                     oy.value_or(0), kx.value_or(0), ky.value_or(0));
}

void Transform::init_(Number x, Number y, Number r, Number sx, Number sy, Number ox, Number oy, Number kx, Number ky) {
  value = placed(x.value_or(0), y.value_or(0), {r, sx, sy, ox, oy, kx, ky});
}

Transform* Transform::translate_(double x, double y) {
  value.translate(x, y);
  return this;
}
Transform* Transform::rotate_(double angle) {
  value.rotate(angle);
  return this;
}
Transform* Transform::scale_(double sx, Number sy) {
  value.scale(sx, sy.value_or(sx));
  return this;
}
Transform* Transform::shear_(double kx, double ky) {
  value.shear(kx, ky);
  return this;
}
Transform* Transform::apply_(Transform& step) {
  value.apply(step.value);
  return this;
}
Transform* Transform::reset_() {
  value = {};
  return this;
}

Transform* Transform::multiply_(Transform& step) { return makeTransform(value * step.value); }
Transform* Transform::inverse_() { return makeTransform(value.inverse()); }

Transform::Pair Transform::transformPoint_(double x, double y) {
  const auto [to_x, to_y] = value.map({x, y});
  return {to_x, to_y};
}

Transform::Pair Transform::inverseTransformPoint_(double x, double y) {
  const auto [to_x, to_y] = value.unmap({x, y});
  return {to_x, to_y};
}

SCRIPT_CLASS(Transform) {}
