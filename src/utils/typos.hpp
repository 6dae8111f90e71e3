// What was probably meant by a name that stands for nothing. The keys of `known` are the names that there are.
#pragma once

#include <string>

#include "script/script.hpp"

namespace utils {

std::string nearestName(const std::string& name, const script::Any& known);  // or nothing
std::string didYouMean(const std::string& name, const script::Any& known);   // `. Did you mean "rain"?`, or nothing

}  // namespace utils
