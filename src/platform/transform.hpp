// Where things are drawn: points, rectangles, and the affine transform that maps one space into another.
#pragma once

namespace platform {

struct Point {
  double x = 0, y = 0;
  bool operator==(const Point&) const = default;
};

struct Rect {
  double x = 0, y = 0, width = 0, height = 0;
  bool operator==(const Rect&) const = default;
};

// x' = a x + c y + e,  y' = b x + d y + f. Each step is added on the right: the newest acts first on a point.
struct Transform {
  double a = 1, b = 0, c = 0, d = 1, e = 0, f = 0;

  // What `draw` and `print` take: a place, a turn and a scale about an origin, and a shear.
  static Transform placed(double x, double y, double angle = 0, double scale_x = 1, double scale_y = 1,
                          double origin_x = 0, double origin_y = 0, double shear_x = 0, double shear_y = 0);

  Transform& translate(double x, double y);
  Transform& rotate(double radians);
  Transform& scale(double x, double y);
  Transform& shear(double x, double y);
  Transform& apply(const Transform& step);

  Point map(Point point) const { return {a * point.x + c * point.y + e, b * point.x + d * point.y + f}; }
  Transform inverse() const;  // of a flattened transform: one that maps everything to the origin
  Point unmap(Point point) const { return inverse().map(point); }
};

inline Transform operator*(Transform outer, const Transform& inner) { return outer.apply(inner); }

}  // namespace platform
