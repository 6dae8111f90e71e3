// Texts are UTF-8. What is shown is cut and split by characters, what is compared or padded by bytes.
#pragma once

#include "utils/maths.hpp"

namespace utils {

std::string sub_(std::string_view text, double start = 1, double end = -1);  // -1: the last character
std::vector<std::string> split_(std::string_view text, std::string_view separator, bool remove_empty = false);
std::string titleCase_(std::string_view text);
std::string trim_(std::string_view text);
UTILITY(sub)
UTILITY(split)
UTILITY(titleCase)
UTILITY(trim)

// For native code alone.
size_t length(std::string_view text);  // in characters; an error if it isn't UTF-8
std::string_view slice(std::string_view text, double start = 1, double end = -1);  // what `sub` gives, in place

// Written in Lua: call<std::string>("dump", value), "format", "padString", "squishAndTrunc", "contains"...

}  // namespace utils
