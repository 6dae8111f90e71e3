// The engine's own scripts, which are compiled into the program.
#pragma once

#include <string_view>
#include <vector>

namespace script {

struct Embedded {
  const char* path;  // from the project's root: "src/script/classes.lua"
  std::string_view text;
};

extern const std::vector<Embedded> embedded;

}  // namespace script
