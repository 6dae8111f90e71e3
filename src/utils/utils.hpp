// The utility library: utils::approach(x, 10, 2 * DTMULT) here, Utils.approach(x, 10, 2 * DTMULT) in scripts.
//
// Both are one function: where a mod hooked Utils.approach, the engine calls the mod's.
#pragma once

#include "utils/colors.hpp"
#include "utils/geometry.hpp"
#include "utils/maps.hpp"
#include "utils/maths.hpp"
#include "utils/paths.hpp"
#include "utils/performance.hpp"
#include "utils/random.hpp"
#include "utils/texts.hpp"
