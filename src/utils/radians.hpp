// Angles are kept in radians; the figures that describe an effect read better in degrees.
#pragma once

#include <numbers>

namespace utils {

constexpr double radians(double degrees) { return degrees * std::numbers::pi / 180; }

}  // namespace utils
