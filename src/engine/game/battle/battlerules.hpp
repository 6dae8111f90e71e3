// The numbers of a battle's rules that its panel works with as well.
#pragma once

constexpr double tension_for_defending = 16;

// The points of an attack whose press was so many frames off.
constexpr double critical_points = 150, good_points = 110;
constexpr double attackPoints(double frames_off) {
  if (frames_off <= 0.25) return critical_points;
  if (frames_off <= 1.3) return 120;
  if (frames_off <= 2.6) return good_points;
  return 100 - 2 * frames_off;
}
