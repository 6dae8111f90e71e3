// Random numbers. Scripts and engine draw from one generator, so that a seed repeats everything.
#pragma once

#include "platform/random.hpp"
#include "utils/maths.hpp"

namespace utils {

platform::Random& generator();

double random_(Number a = {}, Number b = {}, Number step = {});  // in [0, 1), [0, a) or [a, b)
double randomSign_();
std::vector<double> randomAxis_();
Pair randomPointOnBorder_(double x, double y, double width, double height);
UTILITY(random)
UTILITY(randomSign)
UTILITY(randomAxis)
UTILITY(randomPointOnBorder)

// floor(r * (b - a + 1)) + a, also where the bounds aren't whole or stand the wrong way round. Random.whole in scripts.
double randomWhole(double a, double b);

template <class T>
T* anyOneOf(const std::vector<T*>& objects) {  // null where there are none
  return objects.empty() ? nullptr : objects[size_t(randomWhole(0, double(objects.size() - 1)))];
}

}  // namespace utils
