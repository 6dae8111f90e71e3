// Rounding, limits, steps towards a target, angles and facings. Angles grow clockwise from 0, which points right.
#pragma once

#include "utils/utility.hpp"

namespace utils {

using Number = std::optional<double>;
using Pair = std::tuple<double, double>;

// To a multiple of `to`, or to a whole number; halves go up.
double floor_(double value, Number to = {});
double ceil_(double value, Number to = {});
double round_(double value, Number to = {});
double roundToZero_(double value);
double roundFromZero_(double value);
UTILITY(floor)
UTILITY(ceil)
UTILITY(round)
UTILITY(roundToZero)
UTILITY(roundFromZero)

double clamp_(double value, double min, double max);
double absClamp_(double value, double min, double max);  // the size, whatever the sign
double absMin_(double a, double b);
double absMax_(double a, double b);
double sign_(double value);
bool between_(double value, double a, double b, bool include = false);
bool roughEqual_(double a, double b);
double clampWrap_(double value, double min, Number max = {});  // whole numbers; (value, max) starts from 1
UTILITY(clamp)
UTILITY(absClamp)
UTILITY(absMin)
UTILITY(absMax)
UTILITY(sign)
UTILITY(between)
UTILITY(roughEqual)
UTILITY(clampWrap)

double approach_(double value, double target, double amount);  // never past the target
double approachAngle_(double value, double target, double amount);
double lerp_(double a, double b, double t, bool beyond = false);  // t stays in 0..1 unless it may go beyond
Pair lerpPoint_(double x1, double y1, double x2, double y2, double t, bool beyond = false);
double wave_(double angle, Number min = {}, Number max = {});  // a sine between -1 and 1, or min and max
UTILITY(approach)
UTILITY(approachAngle)
UTILITY(lerp)
UTILITY(lerpPoint)
UTILITY(wave)

// Along a curve of the table Ease: ease(0, 100, progress, "out-quad"). From t = 1 on it is b, whatever the mode.
double ease_(double a, double b, double t, const script::Any& mode);
double clampMap_(double value, double min_a, double max_a, double min_b, double max_b, const script::Any& mode = {});
UTILITY(ease)
UTILITY(clampMap)

double angle_(double x1, double y1, double x2, double y2);
double angle_(script::Instance& from, script::Instance& to);  // of two objects
double angleDiff_(double a, double b);                        // from -pi up to, never reaching, pi
double dist_(double x1, double y1, double x2, double y2);
std::string facingFromAngle_(double angle);
bool isFacingAngle_(Word facing, double angle);  // an angle between two quarters lies in both
Pair getFacingVector_(Word facing);
UTILITY(angle)
UTILITY(angleDiff)
UTILITY(dist)
UTILITY(facingFromAngle)
UTILITY(isFacingAngle)
UTILITY(getFacingVector)

}  // namespace utils
