// An affine transform as scripts hold it. Each step acts on a point before the steps that were added earlier.
#pragma once

#include <array>
#include <utility>

#include "platform/transform.hpp"
#include "script/script.hpp"

class Transform : public script::Instance {
  SCRIPT_MEMBERS(Transform)

 public:
  using Pair = std::tuple<double, double>;

  platform::Transform value;

  // Nothing, or what `Graphics.draw` takes: a place, a rotation, scales, an origin and shears.
  METHOD(init)
  void init_(Number x = {}, Number y = {}, Number r = {}, Number sx = {}, Number sy = {}, Number ox = {},
             Number oy = {}, Number kx = {}, Number ky = {});

  // These change the transform and answer it.
  METHOD(translate) Transform* translate_(double x, double y);
  METHOD(rotate) Transform* rotate_(double angle);
  METHOD(scale) Transform* scale_(double sx, Number sy = {});
  METHOD(shear) Transform* shear_(double kx, double ky);
  METHOD(apply) Transform* apply_(Transform& step);
  METHOD(reset) Transform* reset_();

  METHOD(multiply) Transform* multiply_(Transform& step);  // a new one: this, then the step
  METHOD(inverse) Transform* inverse_();                   // a new one
  METHOD(transformPoint) Pair transformPoint_(double x, double y);
  METHOD(inverseTransformPoint) Pair inverseTransformPoint_(double x, double y);
  METHOD(onClone) void onClone_(Transform& source) { value = source.value; }
};

// For native code: a new one with that value.
Transform* makeTransform(const platform::Transform& value);

// The corners of the upright box that just holds a rectangle at the origin once it is mapped.
std::pair<platform::Point, platform::Point> boxAround(const platform::Transform& place, double width, double height);

// A place, and what may follow it in scripts' calls: r, sx, sy, ox, oy, kx, ky. Without sy it is sx.
platform::Transform placed(double x, double y, const std::array<std::optional<double>, 7>& rest);
