// A look at the list of names in a zip archive, before the library builds its tree of them: for that it needs memory
// that grows with the square of a name's depth, and time that grows with the square of their number.
#pragma once

#include <istream>

namespace platform::files {

constexpr int deepest_folder = 48;

// Throws std::runtime_error with the reason if the names lie too deep or are too many. Damage is the library's to find.
void checkZipIndex(std::istream& archive);

}  // namespace platform::files
