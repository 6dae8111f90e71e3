/*
 * Translates between the flat lists of numbers that scripts use and the control points of a
 * platform curve, which does the mathematics. Points go in through init and come out through
 * coordinatesOf, as {x1, y1, x2, y2}.
 */
#include "engine/drawing/beziercurve.hpp"

namespace {

constexpr double usual_polyline_steps = 32, most_polyline_steps = 4096;

std::vector<double> coordinatesOf(const platform::Points& points) {
  std::vector<double> coordinates;
  for (const auto [x, y] : points) coordinates.insert(coordinates.end(), {x, y});
  return coordinates;
}

}  // namespace

void BezierCurve::init_(std::vector<double> coordinates) {
  // No numbers at all fail as well as an odd count, so a curve that passed init has at least one
  // control point.
  if (coordinates.empty() || coordinates.size() % 2 != 0)
    script::fail("a curve needs an x and a y for each control point, not " + std::to_string(coordinates.size()) +
                 " numbers");
  curve_ = {};
  for (size_t i = 0; i < coordinates.size(); i += 2) curve_.controls.push_back({coordinates[i], coordinates[i + 1]});
}

BezierCurve::Pair BezierCurve::evaluate_(double t) {
  const auto [x, y] = curve_.at(t);
  return {x, y};
}

BezierCurve* BezierCurve::getDerivative_() {
  // The result is a separate curve, so translating this one later leaves it as it is.
  return script::make<BezierCurve>(coordinatesOf(curve_.derivative().controls));
}

void BezierCurve::translate_(double x, double y) { curve_.translate(x, y); }

std::vector<double> BezierCurve::getPolyline_(Number from, Number to, Number given) {
  const double steps = given.value_or(usual_polyline_steps);
  // Written as a negation so that NaN fails too, before the cast to int. A fraction is cut off:
  // 2.7 steps become 2.
  if (!(steps >= 1 && steps <= most_polyline_steps)) script::fail("a polyline has from 1 to 4096 steps");
  return coordinatesOf(curve_.polyline(from.value_or(0), to.value_or(1), int(steps)));
}

SCRIPT_CLASS(BezierCurve) {}
