/*
 * Small helpers for native code; two of them call functions looked up in script globals each time.
 */
#pragma once
#include <algorithm>
#include "script/script.hpp"
namespace utils {
// Never oversteps the target: approach(1, 3, 5) is min(3, 6) = 3.
inline double approach(double v, double t, double a) { return t < v ? std::max(t, v - a) : t > v ? std::min(t, v + a) : t; }
inline double ease(double a, double b, double t, const std::string& mode) { return t >= 1 ? b : script::Any::global("Ease")[mode].call<double>(t, a, b - a, 1); }
inline std::tuple<double, double> getPointOnPath(const script::Any& path, double d) {
  return script::Any::global("Utils")["getPointOnPath"].call<std::tuple<double, double>>(path, d);
}
}
