// Each file includes only files of its own layer or of those below it. docs/architecture.md shows the layers.
#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <regex>

namespace fs = std::filesystem;

namespace {

// From the bottom up. What stands on one line is one layer.
const std::vector<std::vector<std::string>> layers = {
    {"modules", "platform"},
    {"script"},
    {"utils"},
    {"engine/core"},
    {"engine/assets"},
    {"engine/drawing"},
    {"engine/mods"},
    {"engine/input"},
    {"engine/objects", "engine/colliders", "engine/drawfx"},
    {"engine/text"},
    {"engine/game", "engine/ui"},
    {"engine/debug"},
    {"engine/menu"},
    {"engine/app"},
    {"programs"},
};

// Gives the index of the layer, 0 for the lowest. The slash after the folder keeps a longer name
// with the same beginning from matching. A path in no layer fails the test and gets 15, higher
// than all the others.
long heightOf(const std::string& path) {
  const auto found = std::ranges::find_if(layers, [&](const std::vector<std::string>& folders) {
    return std::ranges::any_of(folders, [&](const std::string& folder) { return path.starts_with(folder + "/"); });
  });
  EXPECT_NE(found, layers.end()) << path << " is in no layer";
  return found - layers.begin();
}

}  // namespace

TEST(Layers, IncludeOnlyWhatLiesBelow) {
  const std::regex include("#include \"(.+)\"");
  // The path is relative, so the test has to run from the folder that holds src.
  for (const fs::directory_entry& entry : fs::recursive_directory_iterator("src")) {
    if (const auto ending = entry.path().extension(); ending != ".cpp" && ending != ".hpp") continue;
    const std::string path = entry.path().lexically_relative("src").generic_string();
    std::ifstream file(entry.path());
    std::smatch found;
    for (std::string line; std::getline(file, line);) {
      // regex_match wants the whole line, so includes in angle brackets are passed over.
      if (!std::regex_match(line, found, include)) continue;
      // Equal heights are allowed: engine/objects may include engine/colliders. engine/text at 9
      // may include engine/input at 7, but not the other way round.
      EXPECT_LE(heightOf(found[1]), heightOf(path)) << path << " includes " << found[1];
    }
  }
}
