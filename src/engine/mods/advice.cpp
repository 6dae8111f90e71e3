#include "engine/mods/advice.hpp"

#include <algorithm>
#include <cctype>
#include <numeric>
#include <sstream>
#include <vector>

#include "platform/files.hpp"

using script::Any;

namespace {

constexpr size_t letters_per_slip = 4;  // an id that differs in more is another word

constexpr std::pair<std::string_view, const char*> usual_causes[] = {
    {"(global 'self')", "Is the function defined with a dot where a colon belongs?"},
    {"(global 'super')", "Begin the file with: local Name, super = Class(...)"},
};

std::string folderOfRunningMod() {
  const Any mod = Any::global("Mod");
  return mod.isTable() && mod["info"].isTable() ? mod["info"].get<std::string>("path", "") : "";
}

// How many letters are wrong, missing, too many, or swapped with their neighbour. Their case doesn't count.
size_t slipsBetween(const std::string& a, const std::string& b) {
  const auto same = [&](size_t i, size_t j) {
    return std::tolower(uint8_t(a[i - 1])) == std::tolower(uint8_t(b[j - 1]));
  };
  std::vector<size_t> row(b.size() + 1), above, two_above;
  std::iota(row.begin(), row.end(), 0);
  for (size_t i = 1; i <= a.size(); ++i) {
    two_above = std::exchange(above, row);
    row[0] = i;
    for (size_t j = 1; j <= b.size(); ++j) {
      row[j] = std::min({above[j] + 1, row[j - 1] + 1, above[j - 1] + !same(i, j)});
      if (i > 1 && j > 1 && same(i, j - 1) && same(i - 1, j)) row[j] = std::min(row[j], two_above[j - 2] + 1);
    }
  }
  return row.back();
}

// The known id that was probably meant, or nothing. One whose folder was left out is as near as can be.
std::string nearestId(const std::string& id, const Any& known) {
  std::pair<size_t, std::string> nearest{std::max<size_t>(id.size() / letters_per_slip, 1) + 1, ""};
  known.each([&](const Any& key, const Any&) {
    if (!key.isText()) return;
    const auto other = key.to<std::string>();
    nearest = std::min(nearest, {other.ends_with("/" + id) ? 0 : slipsBetween(id, other), other});
  });
  return nearest.second;
}

// The first line that holds the text and is no comment, or 0.
int lineThatHolds(const std::string& file, const std::string& text) {
  std::istringstream lines(platform::files::read(file));
  int number = 1;
  for (std::string line; std::getline(lines, line); ++number) {
    if (line.find(text) < std::min(line.find("--"), line.find("//"))) return number;
  }
  return 0;
}

}  // namespace

std::string advice::onMissingId(const std::string& id, const std::string& folder, const Any& known) {
  const std::string file = "scripts/" + folder + "/" + id;
  if (platform::files::exists(folderOfRunningMod() + "/" + file + ".tmx"))
    return "Export " + file + ".tmx as a Lua file beside it.";
  if (const std::string meant = nearestId(id, known); !meant.empty()) return "Did you mean \"" + meant + "\"?";
  return "No file in scripts/" + folder + " has that id.";
}

std::string advice::placeOfText(const std::string& text) {
  const std::string folder = folderOfRunningMod();
  if (folder.empty()) return {};
  std::vector<std::string> files{folder + "/mod.json"};
  for (const auto& entry : platform::files::below(folder).entries) {
    if (!entry.folder && entry.path.ends_with(".lua")) files.push_back(folder + "/" + entry.path);
  }
  for (const std::string& file : files) {
    if (const int line = lineThatHolds(file, '"' + text + '"')) return file + ":" + std::to_string(line);
  }
  return {};
}

std::string advice::onMessage(const std::string& message) {
  for (const auto& [sign, cause] : usual_causes) {
    if (message.ends_with(sign)) return cause;
  }
  return {};
}
