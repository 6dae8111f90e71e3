// What was probably meant by a name that stands for nothing. The keys of `known` are the names that there are.
#pragma once

#include <string>

#include "script/script.hpp"

namespace utils {

std::string nearestName(const std::string& name, const script::Any& known);  // or nothing
std::string didYouMean(const std::string& name, const script::Any& known);   // `. Did you mean "rain"?`, or nothing

// The same for a name that may also be right, as a word of the mod's own: only where it is a slip of the hand.
std::string ifMisspelt(const std::string& name, const script::Any& known);
// Capitals don't count, two letters may be swapped, and one inside may be missing or too many.
bool isSlip(const std::string& typed, const std::string& meant);

}  // namespace utils
