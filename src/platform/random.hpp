// Random numbers. The same seed gives the same numbers on every system.
#pragma once

#include <cstdint>
#include <random>

namespace platform {

class Random {
 public:
  Random();  // starts differently each time
  explicit Random(uint64_t seed) : engine_(seed) {}

  void seed(uint64_t seed) { engine_.seed(seed); }
  double real();                             // from 0 up to, never reaching, 1
  int64_t whole(int64_t low, int64_t high);  // both ends included, in either order

 private:
  std::mt19937_64 engine_;
};

}  // namespace platform
