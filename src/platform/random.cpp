#include "platform/random.hpp"

#include <utility>

namespace platform {

Random::Random() : engine_((static_cast<uint64_t>(std::random_device()()) << 32) | std::random_device()()) {}

double Random::real() { return static_cast<double>(engine_() >> 11) * 0x1p-53; }

int64_t Random::whole(int64_t low, int64_t high) {
  if (low > high) std::swap(low, high);
  const uint64_t count = static_cast<uint64_t>(high) - static_cast<uint64_t>(low) + 1;
  if (count == 0) return static_cast<int64_t>(engine_());  // every number there is
  // The last, incomplete round of the engine's numbers would favour the low ones.
  const uint64_t uneven = -count % count;
  uint64_t drawn;
  do drawn = engine_();
  while (drawn < uneven);
  return static_cast<int64_t>(static_cast<uint64_t>(low) + drawn % count);
}

}  // namespace platform
