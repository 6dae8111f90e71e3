// Texts are UTF-8. What is shown is cut and split by characters, what is compared or padded by bytes.
#pragma once

#include "utils/maths.hpp"

namespace utils {

std::string sub_(std::string_view text, Number start = {}, Number end = {});  // from 1; -1 is the last character
std::vector<std::string> split_(std::string_view text, std::string_view separator, bool remove_empty = false);
std::string titleCase_(std::string_view text);
std::string trim_(std::string_view text);
UTILITY(sub)
UTILITY(split)
UTILITY(titleCase)
UTILITY(trim)

std::string numberText(double number);  // as scripts write it: "57", "0.5"

// Characters, for native loops.
std::string valid(std::string_view text);  // a mark for what isn't UTF-8
size_t length(std::string_view text);      // an error if it isn't UTF-8
std::vector<std::string> characters(std::string_view text);
std::string_view slice(std::string_view text, Number start = {}, Number end = {});  // what `sub` gives, in place

// A value as `tostring` has it.
inline std::string show(const script::Any& value) { return script::Any::global("tostring").call<std::string>(value); }
// A value as a script would write it, for messages.
inline std::string dump(const script::Any& value) { return utils::call<std::string>("dump", value); }

// The others are written in Lua: call<bool>("contains", text, pattern)...

}  // namespace utils
