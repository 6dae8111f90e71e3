/*
 * Finds the right test for two shapes whose kinds are known just at run time. std::visit unpacks
 * both variants and calls the overload of Test for that pair, which spreads the shapes into plain
 * numbers and asks CollisionUtil. Pairs without an overload of their own, such as those with a
 * monostate, fall to the general one and give false.
 */
#include "engine/colliders/shape.hpp"

#include "engine/colliders/collisionutil.hpp"

using platform::Point;
using platform::Points;
using platform::Rect;

namespace collision {
namespace {

// std::tie holds references into the shape, so a polygon isn't copied; the tuple mustn't outlive
// the shape, and here it lasts for one call.
auto partsOf(const Rect& rect) { return std::tie(rect.x, rect.y, rect.width, rect.height); }
auto partsOf(const Segment& line) { return std::tie(line.x1, line.y1, line.x2, line.y2); }
auto partsOf(const Circle& circle) { return std::tie(circle.x, circle.y, circle.radius); }
auto partsOf(const Point& point) { return std::tie(point.x, point.y); }
auto partsOf(const Points& polygon) { return std::tie(polygon); }

// Each pair has its function in CollisionUtil, and that one a second form for what lies inside.
struct Test {
  bool inside;

// The macro joins the name with Inside, so each name listed below needs both forms in
// CollisionUtil.
#define TEST(First, Second, name)                                            \
  bool operator()(const First& first, const Second& second) const {          \
    const auto ask = [this](const auto&... parts) {                          \
      auto& tests = *CollisionUtil;                                          \
      return inside ? tests.name##Inside(parts...) : tests.name(parts...);   \
    };                                                                       \
    return std::apply(ask, std::tuple_cat(partsOf(first), partsOf(second))); \
  }
  // The types must stand in the order of the name, since the parts are passed in that order.
  TEST(Rect, Segment, rectLine)
  TEST(Rect, Circle, rectCircle)
  TEST(Rect, Point, rectPoint)
  TEST(Rect, Points, rectPolygon)
  TEST(Segment, Segment, lineLine)
  TEST(Segment, Circle, lineCircle)
  TEST(Segment, Point, linePoint)
  TEST(Segment, Points, linePolygon)
  TEST(Circle, Segment, circleLine)
  TEST(Circle, Circle, circleCircle)
  TEST(Circle, Point, circlePoint)
  TEST(Circle, Points, circlePolygon)
  TEST(Point, Segment, pointLine)
  TEST(Point, Circle, pointCircle)
  TEST(Point, Point, pointPoint)
  TEST(Point, Points, pointPolygon)
  TEST(Points, Segment, polygonLine)
  TEST(Points, Circle, polygonCircle)
  TEST(Points, Point, polygonPoint)
  TEST(Points, Points, polygonPolygon)
#undef TEST

  // A rectangle in another's space may be turned, so it comes as a polygon.
  bool operator()(const auto&, const auto&) const { return false; }
};

}  // namespace

// For Circle{0, 0, 5} and Point{3, 4} this ends in circlePoint(0, 0, 5, 3, 4).
bool overlap(const Shape& first, const Shape& second) { return std::visit(Test{false}, first, second); }
bool contains(const Shape& first, const Shape& second) { return std::visit(Test{true}, first, second); }

}  // namespace collision
