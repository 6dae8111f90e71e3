// What the files of the map editor say. The readers of property lists and shapes are written in Lua:
// call<Any>("parsePropertyList", "marker", properties), call<Any>("colliderFromShape", object, shape, x, y,
// properties).
#pragma once

#include "utils/utility.hpp"

namespace utils {

// A tile's number without its flags, and whether it is flipped: left to right, top to bottom, along the diagonal.
std::tuple<double, bool, bool, bool> parseTileGid_(int64_t id);
UTILITY(parseTileGid)

}  // namespace utils
