/*
 * Tests pairs of plain shapes, given as numbers or lists of corners that must all lie in one
 * space. Each pair of kinds is worked out in one method, and the one with the kinds the other way
 * round just swaps the arguments. The polygon tests are built from the line tests, and those from
 * points and distances, so a change to lineLine_ or pointRect_ reaches far. The methods ending in
 * Inside_ ask whether the second shape lies wholly within the first. Nothing is kept between
 * calls.
 */
#include "engine/colliders/collisionutil.hpp"

using platform::Point;
using platform::Points;
using utils::dist_;

// Whether the test holds for an edge of the polygon. The last point joins the first.
template <class F>
static bool anyEdge(const Points& polygon, F&& test) {
  // Three corners give the edges 0-1, 1-2 and 2-0. A single corner gives an edge from itself to
  // itself, and an empty polygon gives none.
  for (size_t i = 0; i < polygon.size(); ++i)
    if (test(polygon[i], polygon[i + 1 == polygon.size() ? 0 : i + 1])) return true;
  return false;
}

template <class F>
static bool all(const Points& polygon, F&& test) {
  // True for an empty polygon.
  return std::all_of(polygon.begin(), polygon.end(), test);
}

// Most pairs that a game tests are: this is quicker than to look at every edge.
static bool isFarFrom(const Points& polygon, double rx, double ry, double rw, double rh) {
  // Sorted, so that a negative size works too: x 10 with width -4 spans 6 to 10.
  const auto [left, right] = std::minmax({rx, rx + rw});
  const auto [top, bottom] = std::minmax({ry, ry + rh});
  // All corners must lie beyond the same side; a polygon around the rectangle passes none of the
  // four. As the comparisons are strict, one that just touches goes on to the exact test.
  return all(polygon, [&](Point point) { return point.x < left; }) ||
         all(polygon, [&](Point point) { return point.x > right; }) ||
         all(polygon, [&](Point point) { return point.y < top; }) ||
         all(polygon, [&](Point point) { return point.y > bottom; });
}

// --- a point

bool CollisionUtil::pointPoint_(double x1, double y1, double x2, double y2) { return x1 == x2 && y1 == y2; }

bool CollisionUtil::pointCircle_(double px, double py, double cx, double cy, double cr) {
  // A point on the rim counts.
  return dist_(px, py, cx, cy) <= cr;
}

bool CollisionUtil::pointRect_(double px, double py, double rx, double ry, double rw, double rh) {
  // The left and top sides belong to the rectangle, the right and bottom ones don't, so of two
  // that lie side by side just one holds a point on their border. A width or height of 0 or less
  // holds nothing.
  return px >= rx && px < rx + rw && py >= ry && py < ry + rh;
}

bool CollisionUtil::pointLine_(double px, double py, double x1, double y1, double x2, double y2, double precision) {
  return linePoint(x1, y1, x2, y2, px, py, precision);
}

bool CollisionUtil::pointPolygon_(double px, double py, const Points& polygon) { return polygonPoint(polygon, px, py); }

// --- a circle

bool CollisionUtil::circlePoint_(double cx, double cy, double cr, double px, double py) {
  return pointCircle(px, py, cx, cy, cr);
}

bool CollisionUtil::circleCircle_(double x1, double y1, double r1, double x2, double y2, double r2) {
  return dist_(x1, y1, x2, y2) <= r1 + r2;
}

bool CollisionUtil::circleRect_(double cx, double cy, double cr, double rx, double ry, double rw, double rh) {
  return rectCircle(rx, ry, rw, rh, cx, cy, cr);
}

bool CollisionUtil::circleLine_(double cx, double cy, double cr, double x1, double y1, double x2, double y2) {
  return lineCircle(x1, y1, x2, y2, cx, cy, cr);
}

bool CollisionUtil::circlePolygon_(double cx, double cy, double cr, const Points& polygon) {
  return polygonCircle(polygon, cx, cy, cr);
}

// --- a rectangle

bool CollisionUtil::rectPoint_(double rx, double ry, double rw, double rh, double px, double py) {
  return pointRect(px, py, rx, ry, rw, rh);
}

bool CollisionUtil::rectCircle_(double rx, double ry, double rw, double rh, double cx, double cy, double cr) {
  // Clamping gives the rectangle's point nearest to the centre, or the centre itself if it is
  // inside. For a rectangle from 0 to 10 both ways and a centre at (13, 14), that is (10, 10), 5
  // away: a radius of 5 just touches.
  return dist_(cx, cy, utils::clamp_(cx, rx, rx + rw), utils::clamp_(cy, ry, ry + rh)) <= cr;
}

bool CollisionUtil::rectRect_(double x1, double y1, double w1, double h1, double x2, double y2, double w2, double h2) {
  // Rectangles that merely touch do collide here, unlike a point on the right or bottom side in
  // pointRect_.
  return x1 + w1 >= x2 && x1 <= x2 + w2 && y1 + h1 >= y2 && y1 <= y2 + h2;
}

bool CollisionUtil::rectLine_(double rx, double ry, double rw, double rh, double x1, double y1, double x2, double y2) {
  return lineRect(x1, y1, x2, y2, rx, ry, rw, rh);
}

bool CollisionUtil::rectPolygon_(double rx, double ry, double rw, double rh, const Points& polygon) {
  return polygonRect(polygon, rx, ry, rw, rh);
}

// --- a line

bool CollisionUtil::linePoint_(double x1, double y1, double x2, double y2, double px, double py, double precision) {
  // On the line, the ways to both ends add up to its length; beside it they are longer. From (0,
  // 0) to (10, 0), the point (5, 1) gives about 10.2, so a precision of 0.1 refuses it and one of
  // 0.3 takes it.
  const double length = dist_(x1, y1, x2, y2), around = dist_(px, py, x1, y1) + dist_(px, py, x2, y2);
  return around >= length - precision && around <= length + precision;
}

bool CollisionUtil::lineCircle_(double x1, double y1, double x2, double y2, double cx, double cy, double cr) {
  // Settles a line whose end is in the circle, and with it a line of no length, for which the
  // division below would have no meaning.
  if (pointCircle(x1, y1, cx, cy, cr) || pointCircle(x2, y2, cx, cy, cr)) return true;
  const double length = dist_(x1, y1, x2, y2);
  if (length == 0) return false;
  // How far along the line the centre's projection lies, from 0 at the start to 1 at the end. It
  // isn't clamped: linePoint refuses what lies beyond the ends. From (0, 0) to (10, 0) with the
  // centre at (4, 3), t is 40 / 100, the point is (4, 0), and a radius of 3 touches it.
  const double t = ((cx - x1) * (x2 - x1) + (cy - y1) * (y2 - y1)) / (length * length);
  const double x = x1 + t * (x2 - x1), y = y1 + t * (y2 - y1);  // nearest to the centre
  return linePoint(x1, y1, x2, y2, x, y) && pointCircle(x, y, cx, cy, cr);
}

bool CollisionUtil::lineRect_(double x1, double y1, double x2, double y2, double rx, double ry, double rw, double rh) {
  const double right = rx + rw, bottom = ry + rh;
  // A line that crosses none of the four sides is wholly inside or outside, so testing its start
  // is enough.
  return lineLine(x1, y1, x2, y2, rx, ry, rx, bottom) || lineLine(x1, y1, x2, y2, right, ry, right, bottom) ||
         lineLine(x1, y1, x2, y2, rx, ry, right, ry) || lineLine(x1, y1, x2, y2, rx, bottom, right, bottom) ||
         pointRect(x1, y1, rx, ry, rw, rh);
}

bool CollisionUtil::lineLine_(double x1, double y1, double x2, double y2, double x3, double y3, double x4, double y4) {
  const double d = (y4 - y3) * (x2 - x1) - (x4 - x3) * (y2 - y1);
  // Also the case when either line has no length. It must come before the divisions by d.
  if (d == 0) return false;  // parallel, or one on the other
  // The places where the lines would cross, as parts of the first and the second. From (0, 0) to
  // (10, 0) and from (5, -5) to (5, 5), d is 100 and both are 0.5. Beyond 0 to 1 they would meet
  // outside of a line's ends; the ends themselves count.
  const double a = ((x4 - x3) * (y1 - y3) - (y4 - y3) * (x1 - x3)) / d;
  const double b = ((x2 - x1) * (y1 - y3) - (y2 - y1) * (x1 - x3)) / d;
  return a >= 0 && a <= 1 && b >= 0 && b <= 1;
}

bool CollisionUtil::linePolygon_(double x1, double y1, double x2, double y2, const Points& polygon) {
  return polygonLine(polygon, x1, y1, x2, y2);
}

// --- a polygon: what crosses no edge lies wholly inside or outside, so one point of it decides

bool CollisionUtil::polygonPoint_(const Points& polygon, double px, double py) {
  bool inside = false;  // and the other way round at each edge to the right of the point
  anyEdge(polygon, [&](Point a, Point b) {
    // The first half takes edges with one end above the point's height and one not, so a level
    // edge is left out and b.y - a.y can't be 0. A corner at that very height counts as not
    // greater for both its edges alike. In a square from 0 to 10, the point (5, 5) flips at the
    // right edge but not at the left one, and is inside.
    if ((a.y > py) != (b.y > py) && px < (b.x - a.x) * (py - a.y) / (b.y - a.y) + a.x) inside = !inside;
    // Keeps anyEdge going, since every edge has to be counted.
    return false;
  });
  return inside;
}

bool CollisionUtil::polygonCircle_(const Points& polygon, double cx, double cy, double cr) {
  // The edges also catch a polygon within the circle, as their ends lie in it. The centre is for a
  // circle within the polygon that reaches no edge.
  return anyEdge(polygon, [&](Point a, Point b) { return lineCircle(a.x, a.y, b.x, b.y, cx, cy, cr); }) ||
         polygonPoint(polygon, cx, cy);
}

bool CollisionUtil::polygonRect_(const Points& polygon, double rx, double ry, double rw, double rh) {
  if (isFarFrom(polygon, rx, ry, rw, rh)) return false;
  // A polygon within the rectangle is found by the start of an edge, in lineRect; a rectangle
  // within the polygon, by its corner.
  return anyEdge(polygon, [&](Point a, Point b) { return lineRect(a.x, a.y, b.x, b.y, rx, ry, rw, rh); }) ||
         polygonPoint(polygon, rx, ry);
}

bool CollisionUtil::polygonLine_(const Points& polygon, double x1, double y1, double x2, double y2) {
  return anyEdge(polygon, [&](Point a, Point b) { return lineLine(a.x, a.y, b.x, b.y, x1, y1, x2, y2); }) ||
         polygonPoint(polygon, x1, y1);
}

bool CollisionUtil::polygonPolygon_(const Points& first, const Points& second) {
  // polygonLine also asks whether the edge starts in the second polygon, which covers the first
  // lying within it. What is left is the second within the first, where the check for empty must
  // precede second[0].
  return anyEdge(first, [&](Point a, Point b) { return polygonLine(second, a.x, a.y, b.x, b.y); }) ||
         (!second.empty() && polygonPoint(first, second[0].x, second[0].y));
}

// --- inside a point: nothing but the same point

bool CollisionUtil::pointPointInside_(double x1, double y1, double x2, double y2) { return pointPoint(x1, y1, x2, y2); }
// No extent is looked at, so even a circle of radius 0 at the same place isn't inside.
bool CollisionUtil::pointCircleInside_(double, double, double, double, double) { return false; }
bool CollisionUtil::pointRectInside_(double, double, double, double, double, double) { return false; }
bool CollisionUtil::pointLineInside_(double, double, double, double, double, double, double) { return false; }
bool CollisionUtil::pointPolygonInside_(double, double, const Points&) { return false; }

// --- inside a circle

bool CollisionUtil::circlePointInside_(double cx, double cy, double cr, double px, double py) {
  return pointCircle(px, py, cx, cy, cr);
}

bool CollisionUtil::circleCircleInside_(double x1, double y1, double r1, double x2, double y2, double r2) {
  // The far side of the second circle must not pass the rim: at a distance of 4, a radius of 6
  // still fits into one of 10.
  return dist_(x1, y1, x2, y2) + r2 <= r1;
}

bool CollisionUtil::circleRectInside_(double cx, double cy, double cr, double rx, double ry, double rw, double rh) {
  // The top and bottom sides have all four corners as their ends. A circle has no dents, so what
  // lies between corners within it is within it too.
  return circleLineInside(cx, cy, cr, rx, ry, rx + rw, ry) &&
         circleLineInside(cx, cy, cr, rx, ry + rh, rx + rw, ry + rh);
}

bool CollisionUtil::circleLineInside_(double cx, double cy, double cr, double x1, double y1, double x2, double y2) {
  return pointCircle(x1, y1, cx, cy, cr) && pointCircle(x2, y2, cx, cy, cr);
}

bool CollisionUtil::circlePolygonInside_(double cx, double cy, double cr, const Points& polygon) {
  // Corners suffice for the same reason. A polygon without any counts as inside.
  return all(polygon, [&](Point point) { return pointCircle(point.x, point.y, cx, cy, cr); });
}

// --- inside a rectangle

bool CollisionUtil::rectPointInside_(double rx, double ry, double rw, double rh, double px, double py) {
  return pointRect(px, py, rx, ry, rw, rh);
}

bool CollisionUtil::rectCircleInside_(double rx, double ry, double rw, double rh, double cx, double cy, double cr) {
  // The centre must lie in the rectangle made smaller by the radius on each side. In one of 10 by
  // 10 at 0, a radius of 3 allows centres from 3 up to, but not including, 7; from a radius of 5
  // on, nothing fits.
  return pointRect(cx, cy, rx + cr, ry + cr, rw - 2 * cr, rh - 2 * cr);
}

bool CollisionUtil::rectRectInside_(double x1, double y1, double w1, double h1, double x2, double y2, double w2,
                                    double h2) {
  // Shared sides are allowed, so a rectangle is inside itself.
  return x2 >= x1 && y2 >= y1 && x2 + w2 <= x1 + w1 && y2 + h2 <= y1 + h1;
}

bool CollisionUtil::rectLineInside_(double rx, double ry, double rw, double rh, double x1, double y1, double x2,
                                    double y2) {
  // By pointRect_, an end on the right or bottom side is outside.
  return pointRect(x1, y1, rx, ry, rw, rh) && pointRect(x2, y2, rx, ry, rw, rh);
}

bool CollisionUtil::rectPolygonInside_(double rx, double ry, double rw, double rh, const Points& polygon) {
  return all(polygon, [&](Point point) { return pointRect(point.x, point.y, rx, ry, rw, rh); });
}

// --- inside a line: a point on it, or the same line

bool CollisionUtil::linePointInside_(double x1, double y1, double x2, double y2, double px, double py,
                                     double precision) {
  return linePoint(x1, y1, x2, y2, px, py, precision);
}
bool CollisionUtil::lineCircleInside_(double, double, double, double, double, double, double) { return false; }
bool CollisionUtil::lineRectInside_(double, double, double, double, double, double, double, double) { return false; }

bool CollisionUtil::lineLineInside_(double x1, double y1, double x2, double y2, double x3, double y3, double x4,
                                    double y4) {
  // The same ends in either order, compared exactly and without a precision.
  return (pointPoint(x1, y1, x3, y3) && pointPoint(x2, y2, x4, y4)) ||
         (pointPoint(x1, y1, x4, y4) && pointPoint(x2, y2, x3, y3));
}

bool CollisionUtil::linePolygonInside_(double, double, double, double, const Points&) { return false; }

// --- inside a polygon

bool CollisionUtil::polygonPointInside_(const Points& polygon, double px, double py) {
  return polygonPoint(polygon, px, py);
}

bool CollisionUtil::polygonCircleInside_(const Points& polygon, double cx, double cy, double cr) {
  // A circle that touches an edge from within isn't inside, since lineCircle counts the rim.
  return !anyEdge(polygon, [&](Point a, Point b) { return lineCircle(a.x, a.y, b.x, b.y, cx, cy, cr); }) &&
         polygonPoint(polygon, cx, cy);
}

bool CollisionUtil::polygonRectInside_(const Points& polygon, double rx, double ry, double rw, double rh) {
  // Corners alone wouldn't do here: a polygon may have a dent that reaches in between them. So no
  // edge may touch the rectangle, and then one corner speaks for all.
  return !anyEdge(polygon, [&](Point a, Point b) { return lineRect(a.x, a.y, b.x, b.y, rx, ry, rw, rh); }) &&
         polygonPoint(polygon, rx, ry);
}

bool CollisionUtil::polygonLineInside_(const Points& polygon, double x1, double y1, double x2, double y2) {
  // A line that ends on an edge meets it, and so isn't inside.
  return !anyEdge(polygon, [&](Point a, Point b) { return lineLine(a.x, a.y, b.x, b.y, x1, y1, x2, y2); }) &&
         polygonPoint(polygon, x1, y1);
}

bool CollisionUtil::polygonPolygonInside_(const Points& first, const Points& second) {
  // This also refuses a second polygon that holds a corner of the first. An empty second one is
  // never inside, unlike in the circle's and the rectangle's tests.
  return !anyEdge(first, [&](Point a, Point b) { return polygonLine(second, a.x, a.y, b.x, b.y); }) &&
         !second.empty() && polygonPoint(first, second[0].x, second[0].y);
}

SCRIPT_CLASS(CollisionUtil) {}
