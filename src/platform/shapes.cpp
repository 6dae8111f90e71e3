/*
 * Makes outlines of arcs and rectangles, and turns outlines into quads to draw. A stroke gets one
 * quad for each segment, with neighbours joined at the corners. A fill is a fan of quads where the
 * outline is convex, and otherwise goes through triangulate, which cuts off corners one by one. A
 * triangle is passed as a quad with one corner given twice. The functions share no state.
 */
#include "platform/shapes.hpp"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <numeric>

namespace platform {

static Point operator+(Point a, Point b) { return {a.x + b.x, a.y + b.y}; }
static Point operator-(Point a, Point b) { return {a.x - b.x, a.y - b.y}; }
static Point operator*(Point a, double factor) { return {a.x * factor, a.y * factor}; }
static double cross(Point a, Point b) { return a.x * b.y - a.y * b.x; }
static double dot(Point a, Point b) { return a.x * b.x + a.y * b.y; }

// Positive when the way from a by b to c turns from the x axis towards the y axis.
static double turn(Point a, Point b, Point c) { return cross(b - a, c - b); }

// Both ends are included, hence one point more than segments: from 0 to pi in 2 segments gives 0,
// pi / 2 and pi. The angle is divided by `segments`, which must be at least 1.
Points arcPoints(Point center, double radius_x, double radius_y, double from, double to, int segments) {
  Points points(segments + 1);
  for (int i = 0; i <= segments; i++) {
    const double angle = from + (to - from) * i / segments;
    points[i] = center + Point{std::cos(angle) * radius_x, std::sin(angle) * radius_y};
  }
  return points;
}

Points rectanglePoints(const Rect& rect, double corner_x, double corner_y, int segments) {
  const double right = rect.x + rect.width, bottom = rect.y + rect.height;
  if (corner_x <= 0 || corner_y <= 0) return {{rect.x, rect.y}, {right, rect.y}, {right, bottom}, {rect.x, bottom}};
  // Half a side is the most a corner can take without overlapping its neighbour: 100 x 20 with
  // corners of 30 gives 30 and 10.
  const double rx = std::min(corner_x, std::abs(rect.width) / 2), ry = std::min(corner_y, std::abs(rect.height) / 2);
  const Point centers[] = {
      {rect.x + rx, rect.y + ry}, {right - rx, rect.y + ry}, {right - rx, bottom - ry}, {rect.x + rx, bottom - ry}};
  Points points;
  for (int corner = 0; corner < 4; corner++) {
    // The first arc starts at pi, pointing left, and turns to the top. Each further one starts a
    // quarter later, in the order of `centers`, so that the arcs join into one outline.
    const double from = std::numbers::pi * (1 + corner / 2.);
    const Points arc = arcPoints(centers[corner], rx, ry, from, from + std::numbers::pi / 2, segments);
    points.insert(points.end(), arc.begin(), arc.end());
  }
  return points;
}

// To the left of the way from a to b, half a line's width away.
static Point sideways(Point a, Point b, double half) {
  const Point way = b - a;
  const double length = std::hypot(way.x, way.y);
  // The way (10, 0) with half = 2 gives (0, -2). The points must differ, or the length is 0.
  return {way.y / length * half, -way.x / length * half};
}

std::vector<Quad> strokeQuads(std::span<const Point> given, bool closed, double width) {
  Points points;
  for (Point point : given) {
    // A repeated point would make a segment without a direction, which sideways can't handle.
    if (points.empty() || point != points.back()) points.push_back(point);
  }
  if (closed && points.size() > 1 && points.front() == points.back()) points.pop_back();
  const int count = int(points.size());
  if (count < 2 || width <= 0) return {};
  if (count == 2) closed = false;

  const double half = width / 2;
  const int segments = closed ? count : count - 1;
  std::vector<Quad> quads, joints;
  for (int i = 0; i < segments; i++) {
    const Point a = points[i], b = points[(i + 1) % count], side = sideways(a, b, half);
    // Corners 0 and 1 lie left of the way, 2 and 3 right of it. The joints below rely on this
    // order.
    quads.push_back({a + side, b + side, b - side, a - side});
  }
  // A closed line is joined at its first point too; an open one keeps both ends cut straight.
  for (int i = closed ? 0 : 1; i < segments; i++) {
    Quad& before = quads[(i + segments - 1) % segments];
    Quad& after = quads[i];
    const Point corner = points[i];
    const Point side = before[1] - corner, next = after[0] - corner;
    // One plus the cosine of the bend: 2 straight on, 1 at a right angle, 0 on turning back.
    const double together = 1 + dot(side, next) / (half * half);
    if (together > 0.15) {
      // Sides of (0, -1) and (1, 0) give together = 1 and a miter of (1, -1), where the two outer
      // edges meet. At the limit of 0.15 it reaches about 3.7 times half the width.
      const Point miter = (side + next) * (1 / together);
      before[1] = after[0] = corner + miter;
      before[2] = after[3] = corner - miter;
    } else {  // a corner this sharp would reach far out: cut it off
      // The gap opens on the outside of the bend, which is the left when the line turns right.
      const bool left = cross(side, next) > 0;
      joints.push_back({corner, left ? before[1] : before[2], left ? after[0] : after[3], corner});
    }
  }
  // Kept apart until now, so that quads[i] stays segment i and the references above stay valid.
  quads.insert(quads.end(), joints.begin(), joints.end());
  return quads;
}

static bool convex(std::span<const Point> polygon) {
  const size_t count = polygon.size();
  bool left = false, right = false;
  for (size_t i = 0; i < count; i++) {
    const double bend = turn(polygon[i], polygon[(i + 1) % count], polygon[(i + 2) % count]);
    left |= bend < 0;
    right |= bend > 0;
  }
  return !(left && right);
}

Points triangulate(std::span<const Point> polygon) {
  Points triangles;
  std::vector<int> rest(polygon.size());
  std::iota(rest.begin(), rest.end(), 0);
  double area = 0;
  for (size_t i = 0; i < polygon.size(); i++) area += cross(polygon[i], polygon[(i + 1) % polygon.size()]);
  // The sum is twice the signed area. Reversing a negative one makes corners that point outwards
  // turn positively, as isEar expects.
  if (area < 0) std::reverse(rest.begin(), rest.end());

  // Cut off one corner after another that holds no other point.
  const auto isEar = [&](Point a, Point b, Point c) {
    if (turn(a, b, c) <= 0) return false;
    return std::none_of(rest.begin(), rest.end(), [&](int index) {
      const Point p = polygon[index];
      // Points on an edge don't count as inside, so the ear's own corners don't rule it out.
      return turn(a, b, p) > 0 && turn(b, c, p) > 0 && turn(c, a, p) > 0;
    });
  };
  while (rest.size() >= 3) {
    const size_t count = rest.size();
    size_t ear = 0;
    const auto corner = [&](size_t i) { return polygon[rest[i % count]]; };
    while (ear < count && !isEar(corner(ear), corner(ear + 1), corner(ear + 2))) ear++;
    if (ear == count) ear = 0;  // only flat or crossing edges are left: any corner will do
    triangles.insert(triangles.end(), {corner(ear), corner(ear + 1), corner(ear + 2)});
    // The middle corner goes. One point less each round ends the loop, and 5 points give 3
    // triangles.
    rest.erase(rest.begin() + (ear + 1) % count);
  }
  return triangles;
}

std::vector<Quad> fillQuads(std::span<const Point> polygon) {
  std::vector<Quad> quads;
  if (convex(polygon)) {  // each quad covers two triangles of the fan around the first corner
    for (size_t i = 1; i + 1 < polygon.size(); i += 2) {
      // Five points give 0 1 2 3 and then 0 3 4 4: the minimum repeats the last point where a
      // triangle is left over.
      quads.push_back({polygon[0], polygon[i], polygon[i + 1], polygon[std::min(i + 2, polygon.size() - 1)]});
    }
    return quads;
  }
  const Points corners = triangulate(polygon);
  for (size_t i = 0; i < corners.size(); i += 3) {
    quads.push_back({corners[i], corners[i + 1], corners[i + 2], corners[i + 2]});
  }
  return quads;
}

}  // namespace platform
