/*
 * Builds, chains and inverts affine transforms of six numbers. The single steps are each written
 * as a transform of their own and go through `apply`, which multiplies on the right, so their
 * order matters: after translate(10, 0) and scale(2, 2), the point (1, 0) lands on (12, 0).
 */
#include "platform/transform.hpp"

#include <cmath>

namespace platform {

Transform Transform::placed(double x, double y, double angle, double scale_x, double scale_y, double origin_x,
                            double origin_y, double shear_x, double shear_y) {
  const double cos = angle == 0 ? 1 : std::cos(angle), sin = angle == 0 ? 0 : std::sin(angle);
  Transform result;
  // Multiplied out from translate, rotate, scale, shear and a shift by minus the origin. A point
  // therefore loses the origin first, then is sheared, scaled, turned and placed, and the origin
  // itself lands on x, y.
  result.a = cos * scale_x - shear_y * sin * scale_y;
  result.b = sin * scale_x + shear_y * cos * scale_y;
  result.c = shear_x * cos * scale_x - sin * scale_y;
  result.d = shear_x * sin * scale_x + cos * scale_y;
  result.e = x - origin_x * result.a - origin_y * result.c;
  result.f = y - origin_x * result.b - origin_y * result.d;
  return result;
}

Transform& Transform::translate(double x, double y) { return apply({1, 0, 0, 1, x, y}); }

Transform& Transform::rotate(double radians) {
  const double cos = std::cos(radians), sin = std::sin(radians);
  return apply({cos, sin, -sin, cos, 0, 0});
}

Transform& Transform::scale(double x, double y) { return apply({x, 0, 0, y, 0, 0}); }

Transform& Transform::shear(double x, double y) { return apply({1, y, x, 1, 0, 0}); }

Transform& Transform::apply(const Transform& step) {
  const Point origin = map({step.e, step.f});
  return *this = {a * step.a + c * step.b,
                  b * step.a + d * step.b,
                  a * step.c + c * step.d,
                  b * step.c + d * step.d,
                  origin.x,
                  origin.y};
}

Transform Transform::inverse() const {
  // The determinant. It is 0 when, say, a scale of 0 flattens the plane, and the divisions below
  // would then give no usable numbers.
  const double area = a * d - b * c;
  if (area == 0) return {0, 0, 0, 0, 0, 0};
  return {d / area, -b / area, -c / area, a / area, (c * f - d * e) / area, (b * e - a * f) / area};
}

}  // namespace platform
