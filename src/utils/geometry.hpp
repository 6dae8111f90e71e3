// Polygons and paths. To scripts a point is a list {x, y}, a polygon a list of points whose last joins the first.
#pragma once

#include "platform/shapes.hpp"
#include "utils/maths.hpp"

namespace utils {

using platform::Point;
using platform::Points;

struct Edge {
  Point from, to;
  double angle;
};

std::vector<Edge> getPolygonEdges(const Points& polygon);
bool isPolygonClockwise_(const Points& polygon);
Points getPolygonOffset_(const Points& polygon, double distance);                     // outward, corners kept sharp
std::tuple<double, double, double, double> getPolygonBounds_(const Points& polygon);  // x, y, width, height
UTILITY(isPolygonClockwise)
UTILITY(getPolygonOffset)
UTILITY(getPolygonBounds)

Pair unpackPoint(const script::Any& point);  // 0, 0 where there is none

// The place after a distance along a list of points, which may also be records with x and y.
Pair getPointOnPath_(const script::Any& path, double distance);
UTILITY(getPointOnPath)

// The inside of a polygon, three points for each triangle. An error says why a shape can't be filled.
Points triangulate(const Points& polygon, const std::string& name = "this shape");

}  // namespace utils

template <>
struct script::Convert<platform::Point> {
  static bool is(int index) { return lua_istable(L, index); }
  static void push(platform::Point point);
  static platform::Point get(int index);
  static std::string kind() { return "a point {x, y}"; }
};
