// The geometry of shapes: their corners, their outlines and their insides.
#pragma once

#include <array>
#include <span>
#include <vector>

#include "platform/transform.hpp"

namespace platform {

using Points = std::vector<Point>;
using Quad = std::array<Point, 4>;

Points arcPoints(Point center, double radius_x, double radius_y, double from, double to, int segments);
Points rectanglePoints(const Rect& rect, double corner_x, double corner_y,
                       int segments);  // corners rounded by a radius

// A line of any width. Neighbouring quads share their corners, so a half-transparent line is even.
std::vector<Quad> strokeQuads(std::span<const Point> points, bool closed, double width);

// The inside of a polygon whose edges don't cross. A triangle is a quad that has its last corner twice.
std::vector<Quad> fillQuads(std::span<const Point> polygon);

// The same as triangles, three points for each.
Points triangulate(std::span<const Point> polygon);

}  // namespace platform
