/*
 * Draws from one shared generator, so the number and order of the draws decide what a seed
 * repeats. openRandom gives scripts the same generator through the table Random.
 */
#include "utils/random.hpp"

#include <cmath>

using script::L;

namespace utils {

platform::Random& generator() {
  static platform::Random generator;
  return generator;
}

static bool coin() { return generator().real() < 0.5; }

double random_(Number a, Number b, Number step) {
  const double drawn = generator().real();
  if (!a) return drawn;
  if (!b) return drawn * *a;
  const double value = drawn * (*b - *a) + *a;
  // Rounding can reach b: 9.6 between 0 and 10 in steps of 1 gives 10.
  return step ? round_(value, step) : value;
}
double randomSign_() { return coin() ? 1 : -1; }
std::vector<double> randomAxis_() {
  const double sign = randomSign_();
  return coin() ? std::vector<double>{0, sign} : std::vector<double>{sign, 0};
}
Pair randomPointOnBorder_(double x, double y, double width, double height) {
  // Each pair of opposite sides has half the chance, however long it is.
  if (coin()) return {coin() ? x : x + width, y + generator().whole(0, std::llround(height))};
  return {x + generator().whole(0, std::llround(width)), coin() ? y : y + height};
}

// The + 1 gives b a full share: with 1 and 6, a draw of 0.99 gives floor(5.94) + 1 = 6.
double randomWhole(double a, double b) { return std::floor(generator().real() * (b - a + 1)) + a; }

static double real() { return generator().real(); }
static void seed(int64_t number) { generator().seed(uint64_t(number)); }

void openRandom() {
  const luaL_Reg functions[] = {
      {"whole", quick<&randomWhole>}, {"real", quick<&real>}, {"seed", quick<&seed>}, {nullptr, nullptr}};
  luaL_newlib(L, functions);
  lua_setglobal(L, "Random");
}

}  // namespace utils
