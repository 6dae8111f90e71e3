// Tests of two plane shapes in one space: CollisionUtil.circleLine(x, y, radius, x1, y1, x2, y2) tells whether they
// touch, circleLineInside(...) whether the second lies wholly in the first.
//
//   point (x, y)   circle (x, y, radius)   rect (x, y, width, height)   line (x1, y1, x2, y2)   polygon (points)
//
// What touches, overlaps, but for the right and bottom edges of a rectangle or polygon: a point there is outside.
#pragma once

#include "utils/geometry.hpp"

// Answers, for each ordered pair of five kinds of shape, whether the two overlap, and in a second
// set of methods whether the first holds the second. A call passes the numbers of the first shape
// and then those of the second, in the order that the method's name gives. The arguments carry no
// hint of a space, so both shapes must be brought into one beforehand, which the colliders do in
// getShapeFor. Test in shape.cpp then picks the method by the types of the two shapes: contains
// takes the Inside form where overlap takes the plain one.
class CollisionUtil : public script::Instance {
  SCRIPT_MEMBERS(CollisionUtil)

 public:
  using Points = platform::Points;
  static constexpr bool service = true;

  METHOD(pointPoint) bool pointPoint_(double x1, double y1, double x2, double y2);
  METHOD(pointCircle) bool pointCircle_(double px, double py, double cx, double cy, double cr);
  // For the rect (0, 0, 10, 10) the point (0, 5) is in and (10, 5) is out, so of two rects side by
  // side just one holds a point on their common edge.
  METHOD(pointRect) bool pointRect_(double px, double py, double rx, double ry, double rw, double rh);
  // A line has no thickness, and rounding alone can put a computed point beside it; precision is
  // the slack for that. Test passes just the six coordinates, so colliders are tested with the
  // default.
  METHOD(pointLine)
  bool pointLine_(double px, double py, double x1, double y1, double x2, double y2, double precision = 0.01);
  // The corners go round the outline in order, as Hitbox::getShapeFor_ lists them: (0, 0), (10,
  // 0), (10, 10), (0, 10). With two neighbours swapped the outline would cross itself and be
  // another shape.
  METHOD(pointPolygon) bool pointPolygon_(double px, double py, const Points& polygon);

  METHOD(circlePoint) bool circlePoint_(double cx, double cy, double cr, double px, double py);
  // Circles of radius 2 and 3 with their centres 5 apart just touch, which counts as an overlap.
  METHOD(circleCircle) bool circleCircle_(double x1, double y1, double r1, double x2, double y2, double r2);
  METHOD(circleRect) bool circleRect_(double cx, double cy, double cr, double rx, double ry, double rw, double rh);
  METHOD(circleLine) bool circleLine_(double cx, double cy, double cr, double x1, double y1, double x2, double y2);
  METHOD(circlePolygon) bool circlePolygon_(double cx, double cy, double cr, const Points& polygon);

  METHOD(rectPoint) bool rectPoint_(double rx, double ry, double rw, double rh, double px, double py);
  METHOD(rectCircle) bool rectCircle_(double rx, double ry, double rw, double rh, double cx, double cy, double cr);
  // Eight numbers can describe just two upright rects. Test has no case for this pair: a second
  // hitbox may be turned in the first one's space, so it comes as corners and goes to rectPolygon.
  METHOD(rectRect)
  bool rectRect_(double x1, double y1, double w1, double h1, double x2, double y2, double w2, double h2);
  METHOD(rectLine)
  bool rectLine_(double rx, double ry, double rw, double rh, double x1, double y1, double x2, double y2);
  METHOD(rectPolygon) bool rectPolygon_(double rx, double ry, double rw, double rh, const Points& polygon);

  // The question of pointLine with the shapes swapped. Test keeps the order of its caller, so it
  // needs a method for either order.
  METHOD(linePoint)
  bool linePoint_(double x1, double y1, double x2, double y2, double px, double py, double precision = 0.01);
  METHOD(lineCircle) bool lineCircle_(double x1, double y1, double x2, double y2, double cx, double cy, double cr);
  METHOD(lineRect)
  bool lineRect_(double x1, double y1, double x2, double y2, double rx, double ry, double rw, double rh);
  METHOD(lineLine)
  bool lineLine_(double x1, double y1, double x2, double y2, double x3, double y3, double x4, double y4);
  METHOD(linePolygon) bool linePolygon_(double x1, double y1, double x2, double y2, const Points& polygon);

  METHOD(polygonPoint) bool polygonPoint_(const Points& polygon, double px, double py);
  METHOD(polygonCircle) bool polygonCircle_(const Points& polygon, double cx, double cy, double cr);
  METHOD(polygonRect) bool polygonRect_(const Points& polygon, double rx, double ry, double rw, double rh);
  METHOD(polygonLine) bool polygonLine_(const Points& polygon, double x1, double y1, double x2, double y2);
  METHOD(polygonPolygon) bool polygonPolygon_(const Points& first, const Points& second);

  METHOD(pointPointInside) bool pointPointInside_(double x1, double y1, double x2, double y2);
  METHOD(pointCircleInside) bool pointCircleInside_(double px, double py, double cx, double cy, double cr);
  METHOD(pointRectInside) bool pointRectInside_(double px, double py, double rx, double ry, double rw, double rh);
  // Test hands the same parts to the plain form and to the Inside form, so both must accept the
  // same arguments. A further parameter needs a default in both, as precision has.
  METHOD(pointLineInside)
  bool pointLineInside_(double px, double py, double x1, double y1, double x2, double y2, double precision = 0.01);
  METHOD(pointPolygonInside) bool pointPolygonInside_(double px, double py, const Points& polygon);

  METHOD(circlePointInside) bool circlePointInside_(double cx, double cy, double cr, double px, double py);
  // Here the order matters, unlike in the overlap tests: the circle (0, 0, 10) holds (3, 0, 2),
  // which reaches no further than x = 5, but the smaller one can't hold the larger.
  METHOD(circleCircleInside) bool circleCircleInside_(double x1, double y1, double r1, double x2, double y2, double r2);
  METHOD(circleRectInside)
  bool circleRectInside_(double cx, double cy, double cr, double rx, double ry, double rw, double rh);
  METHOD(circleLineInside)
  bool circleLineInside_(double cx, double cy, double cr, double x1, double y1, double x2, double y2);
  METHOD(circlePolygonInside) bool circlePolygonInside_(double cx, double cy, double cr, const Points& polygon);

  METHOD(rectPointInside) bool rectPointInside_(double rx, double ry, double rw, double rh, double px, double py);
  METHOD(rectCircleInside)
  bool rectCircleInside_(double rx, double ry, double rw, double rh, double cx, double cy, double cr);
  METHOD(rectRectInside)
  bool rectRectInside_(double x1, double y1, double w1, double h1, double x2, double y2, double w2, double h2);
  METHOD(rectLineInside)
  bool rectLineInside_(double rx, double ry, double rw, double rh, double x1, double y1, double x2, double y2);
  METHOD(rectPolygonInside) bool rectPolygonInside_(double rx, double ry, double rw, double rh, const Points& polygon);

  METHOD(linePointInside)
  bool linePointInside_(double x1, double y1, double x2, double y2, double px, double py, double precision = 0.01);
  METHOD(lineCircleInside)
  bool lineCircleInside_(double x1, double y1, double x2, double y2, double cx, double cy, double cr);
  METHOD(lineRectInside)
  bool lineRectInside_(double x1, double y1, double x2, double y2, double rx, double ry, double rw, double rh);
  METHOD(lineLineInside)
  bool lineLineInside_(double x1, double y1, double x2, double y2, double x3, double y3, double x4, double y4);
  METHOD(linePolygonInside) bool linePolygonInside_(double x1, double y1, double x2, double y2, const Points& polygon);

  METHOD(polygonPointInside) bool polygonPointInside_(const Points& polygon, double px, double py);
  METHOD(polygonCircleInside) bool polygonCircleInside_(const Points& polygon, double cx, double cy, double cr);
  METHOD(polygonRectInside) bool polygonRectInside_(const Points& polygon, double rx, double ry, double rw, double rh);
  METHOD(polygonLineInside) bool polygonLineInside_(const Points& polygon, double x1, double y1, double x2, double y2);
  METHOD(polygonPolygonInside) bool polygonPolygonInside_(const Points& first, const Points& second);
};
SERVICE(CollisionUtil)
