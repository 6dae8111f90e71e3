/*
 * Splits the low 32 bits of a tile's number by masks: 0x80000005 gives 5, flipped left to right.
 */
#include "utils/maps.hpp"

namespace utils {

std::tuple<double, bool, bool, bool> parseTileGid_(int64_t id) {
  const auto bits = static_cast<uint32_t>(id);
  return {bits & 0x0FFFFFFF, bits & 0x80000000, bits & 0x40000000, bits & 0x20000000};
}

}  // namespace utils
