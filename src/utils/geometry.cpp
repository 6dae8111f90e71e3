/*
 * Reads and writes points for scripts and answers questions about lines, polygons and paths.
 * Polygons are lists of points whose last one joins the first, and getPolygonEdges gives that
 * closed outline to the winding test, the offset, the triangulation check and the script function.
 * The lua_State functions at the top handle the stack themselves, while the others take converted
 * values or walk a script's list.
 */
#include "utils/geometry.hpp"

#include <cmath>
#include <numbers>

using script::Any;
using script::L;

void script::Convert<platform::Point>::push(platform::Point point) {
  lua_createtable(L, 2, 0);
  pushValue(point.x);
  lua_rawseti(L, -2, 1);
  pushValue(point.y);
  lua_rawseti(L, -2, 2);
}
platform::Point script::Convert<platform::Point>::get(int index) {
  // Each coordinate is looked up by name first and by position after that, so {x = 3, y = 4} and
  // {3, 4} are the same point. The index is made absolute because the lookups push values.
  const auto part = [index = lua_absindex(L, index)](const char* name, int position) {
    if (lua_getfield(L, index, name) == LUA_TNIL) {
      // The nil must go before the second lookup, so that one value is left for the check and the
      // final pop.
      lua_pop(L, 1);
      lua_geti(L, index, position);
    }
    if (!lua_isnumber(L, -1)) fail(std::string("a point's ") + name + " must be a number, not " + kindAt(-1));
    const double value = lua_tonumber(L, -1);
    lua_pop(L, 1);
    return value;
  };
  const double x = part("x", 1);
  return {x, part("y", 2)};
}

namespace utils {
namespace {

// Twice the signed area of the triangle from, a, b. The sign tells on which side of the line
// from-a the point b lies, and 0 means that it lies on the line.
double cross(Point from, Point a, Point b) { return (a.x - from.x) * (b.y - from.y) - (b.x - from.x) * (a.y - from.y); }

// Whether a point on a line lies between two others of that line, but for what rounding does.
bool within(Point point, Point a, Point b) {
  // Grows with the coordinates: around 1000 it is 1e-9. Without it an upright line, whose least
  // and greatest x are equal, would refuse a meeting point that is off by the last digit.
  const double slack = 1e-12 * std::max({std::abs(a.x), std::abs(a.y), std::abs(b.x), std::abs(b.y)});
  return point.x >= std::min(a.x, b.x) - slack && point.x <= std::max(a.x, b.x) + slack &&
         point.y >= std::min(a.y, b.y) - slack && point.y <= std::max(a.y, b.y) + slack;
}

// Why two lines don't meet, or null when they do.
const char* meet(Point a1, Point a2, Point b1, Point b2, bool a_ends, bool b_ends, Point& point) {
  // Each line becomes ax * x + ay * y = a, and the two equations are solved together. For
  // (0,0)-(2,2) and (0,2)-(2,0), det is -8 and the point is (1, 1).
  const double ax = a2.y - a1.y, ay = a1.x - a2.x, a = ax * a1.x + ay * a1.y;
  const double bx = b2.y - b1.y, by = b1.x - b2.x, b = bx * b1.x + by * b1.y;
  const double det = ax * by - bx * ay;
  // Must come before the division. A line whose two points are the same has ax = ay = 0 and ends
  // here too.
  if (det == 0) return "The lines are parallel.";
  point = {(by * a - ay * b) / det, (ax * b - bx * a) / det};
  if ((a_ends && !within(point, a1, a2)) || (b_ends && !within(point, b1, b2))) return "The lines don't intersect.";
  return nullptr;
}

int lineIntersect(lua_State* thread) {
  const Running running(thread);
  const auto at = [](int index) { return Point{take<double>(index), take<double>(index + 1)}; };
  Point point;
  // Arguments 9 and 10 tell whether the first and the second line stop at their ends; without them
  // both run on endlessly.
  const char* problem = meet(at(1), at(3), at(5), at(7), lua_toboolean(L, 9), lua_toboolean(L, 10), point);
  if (problem) {
    lua_pushboolean(L, false);
    lua_pushstring(L, problem);
    return 2;
  }
  script::pushValue(point.x);
  script::pushValue(point.y);
  return 2;
}

int polygonEdges(lua_State* thread) {  // their ends are the polygon's own points
  const Running running(thread);
  const Points points = take<Points>(1);
  // Leaves the polygon at 1 and brings the result to 2, the fixed indices used below.
  lua_settop(L, 1);
  lua_createtable(L, int(points.size()), 0);
  lua_Integer i = 0;
  for (const Edge& edge : getPolygonEdges(points)) {
    lua_createtable(L, 2, 1);
    // Stores the script's own point table, not a copy, so a change to a point through its edge
    // changes the polygon too.
    lua_geti(L, 1, ++i);
    lua_rawseti(L, -2, 1);
    // The end is the next point, and after the last the first: with 4 points, i = 3 gives 4 and i
    // = 4 gives 1.
    lua_geti(L, 1, i % lua_Integer(points.size()) + 1);
    lua_rawseti(L, -2, 2);
    script::pushValue(edge.angle);
    lua_setfield(L, -2, "angle");
    lua_rawseti(L, 2, i);
  }
  return 1;
}

int unpackPolygon(lua_State* thread) {
  const Running running(thread);
  Points points = take<Points>(1);
  // Repeats the first point to close the outline, so 3 points give 8 numbers; an empty polygon
  // gives none.
  if (!points.empty()) points.push_back(points.front());
  luaL_checkstack(L, int(points.size()) * 2 + LUA_MINSTACK, "too many points");
  for (const Point& point : points) {
    script::pushValue(point.x);
    script::pushValue(point.y);
  }
  return int(points.size()) * 2;
}

}  // namespace

std::vector<Edge> getPolygonEdges(const Points& polygon) {
  std::vector<Edge> edges;
  for (size_t i = 0; i < polygon.size(); ++i) {
    // Edge i starts at point i, and the remainder leads the last edge back to the first point.
    const Point from = polygon[i], to = polygon[(i + 1) % polygon.size()];
    edges.push_back({from, to, std::atan2(to.y - from.y, to.x - from.x)});
  }
  return edges;
}

bool isPolygonClockwise_(const Points& polygon) {
  double sum = 0;
  // Sums twice the signed area under each edge. The square (0,0), (1,0), (1,1), (0,1) gives -2, so
  // it isn't clockwise; that is meant with y growing upwards, and looks reversed where y grows
  // downwards.
  for (const auto& [from, to, angle] : getPolygonEdges(polygon)) sum += (to.x - from.x) * (to.y + from.y);
  return sum > 0;
}

Points getPolygonOffset_(const Points& polygon, double distance) {
  // A quarter turn from an edge's direction points out of the polygon, and to which side depends
  // on the winding. A positive distance therefore grows the polygon either way round.
  const double outward = (isPolygonClockwise_(polygon) ? 1 : -1) * std::numbers::pi / 2;
  std::vector<Edge> edges = getPolygonEdges(polygon);
  // An edge without length has no direction; its angle of 0 would move it sideways and make a
  // false corner.
  std::erase_if(edges, [](const Edge& edge) { return edge.from.x == edge.to.x && edge.from.y == edge.to.y; });
  for (Edge& edge : edges)
    for (Point* end : {&edge.from, &edge.to}) {
      end->x += std::cos(edge.angle + outward) * distance;
      end->y += std::sin(edge.angle + outward) * distance;
    }
  Points corners;
  for (size_t i = 0; i < edges.size(); ++i) {
    const Edge &edge = edges[i], &next = edges[(i + 1) % edges.size()];
    // Lines that differ only by rounding would meet anywhere.
    if (std::abs(std::sin(next.angle - edge.angle)) < 1e-9) continue;
    // The moved edges are treated as endless lines, since those of a growing polygon meet beyond
    // their old ends.
    Point corner;
    if (!meet(edge.from, edge.to, next.from, next.to, false, false, corner)) corners.push_back(corner);
  }
  // Edges i and i + 1 meet at point i + 1, so the corner for the first point was added last.
  // Moving it to the front restores the polygon's order.
  if (!corners.empty()) std::rotate(corners.begin(), corners.end() - 1, corners.end());
  return corners;
}

std::tuple<double, double, double, double> getPolygonBounds_(const Points& polygon) {
  if (polygon.empty()) refuse("there are no points");
  // Starts from a real point and not from 0, which would pull the origin into the bounds.
  Point least = polygon[0], greatest = least;
  for (const Point& point : polygon) {
    least = {std::min(least.x, point.x), std::min(least.y, point.y)};
    greatest = {std::max(greatest.x, point.x), std::max(greatest.y, point.y)};
  }
  return {least.x, least.y, greatest.x - least.x, greatest.y - least.y};
}

Pair unpackPoint(const Any& point) {
  if (!point) return {0, 0};
  if (!point.isTable()) script::fail("a point is a list {x, y}, not " + point.kind());
  const auto [x, y] = *point.as<Point>();
  return {x, y};
}

Pair getPointOnPath_(const Any& path, double distance) {
  if (!path.isTable()) refuse("the path must be a list of points, not " + path.kind());
  const script::Balance balance;
  luaL_checkstack(L, LUA_MINSTACK, nullptr);
  path.push();
  const int list = lua_gettop(L);
  Point point;
  double travelled = 0;
  // Converts points only as far as the distance needs, and stops at the first entry that is no
  // table. On (0,0), (3,4), (3,10) a distance of 7 passes 5 and goes 2/6 along the second stretch,
  // to (3, 6).
  for (lua_Integer i = 1; lua_geti(L, list, i) == LUA_TTABLE; ++i) {
    const Point from = point;
    point = script::Convert<Point>::get(-1);
    lua_pop(L, 1);
    if (i == 1) continue;
    const double length = dist_(from.x, from.y, point.x, point.y);
    // For distances from 0 on, travelled never exceeds distance here, so a stretch of length 0
    // can't pass this test and reach the division.
    if (travelled + length > distance)
      return lerpPoint_(from.x, from.y, point.x, point.y, (distance - travelled) / length);
    travelled += length;
  }
  // A distance at or past the end gives the last point.
  return {point.x, point.y};
}

Points triangulate(const Points& polygon, const std::string& name) {
  Points corners;
  for (const Point& point : polygon)
    if (corners.empty() || point.x != corners.back().x || point.y != corners.back().y) corners.push_back(point);
  // An outline may repeat its first point to close itself; the loop above only compares
  // neighbours.
  if (corners.size() > 1 && corners[0].x == corners.back().x && corners[0].y == corners.back().y) corners.pop_back();

  const std::string problem = name + " can't be filled: ";
  if (corners.size() < 3) script::fail(problem + "it has " + std::to_string(corners.size()) + " corners, and needs 3");
  double area = 0;
  // Adds up signed triangles fanned out from the first corner, which makes twice the polygon's
  // area.
  for (size_t i = 2; i < corners.size(); ++i) area += cross(corners[0], corners[i - 1], corners[i]);
  const std::vector<Edge> edges = getPolygonEdges(corners);
  for (size_t i = 0; i < edges.size(); ++i)
    for (size_t j = i + 2; j < edges.size(); ++j) {
      // Neighbouring edges share a corner and are skipped by i + 2. The first and last edge are
      // still compared, but their shared corner makes a product 0, which is not below 0.
      const Point a = edges[i].from, b = edges[i].to, c = edges[j].from, d = edges[j].to;
      if (cross(a, b, c) * cross(a, b, d) < 0 && cross(c, d, a) * cross(c, d, b) < 0)
        script::fail(problem + "its edges " + std::to_string(i + 1) + " and " + std::to_string(j + 1) + " cross");
    }
  // Comes after the crossing test, because a figure of eight can also sum to 0: (0,0), (2,2),
  // (2,0), (0,2) is reported for its edges 1 and 3.
  if (area == 0) script::fail(problem + "all its corners lie on one line");
  return platform::triangulate(corners);
}

void openGeometry() {
  add({{"getLineIntersect", lineIntersect}, {"getPolygonEdges", polygonEdges}, {"unpackPolygon", unpackPolygon}});
}

}  // namespace utils
