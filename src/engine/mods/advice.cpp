#include "engine/mods/advice.hpp"

#include <algorithm>
#include <sstream>
#include <vector>

#include "engine/core/report.hpp"
#include "platform/files.hpp"
#include "utils/typos.hpp"

using script::Any;

namespace {

constexpr std::pair<std::string_view, const char*> usual_causes[] = {
    {"(global 'self')", "Is the function defined with a dot where a colon belongs?"},
    {"(global 'super')", "Begin the file with: local Name, super = Class(...)"},
};

std::string folderOfRunningMod() {
  const Any mod = Any::global("Mod");
  return mod.isTable() && mod["info"].isTable() ? mod["info"].get<std::string>("path", "") : "";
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
    return ". Export " + file + ".tmx as a Lua file beside it.";
  if (std::string guess = utils::didYouMean(id, known); !guess.empty()) return guess;
  return ". No file in scripts/" + folder + " has that id.";
}

Any advice::namesOfScripts(const Any& files) {
  const Any names = Any::table();
  files.each([&](const Any& file, const Any& content) {
    if (!content.isTable()) return names.set(file, true);
    content.each([&](const Any& name, const Any&) {
      names.set(file.as<std::string>("") + "." + name.as<std::string>(""), true);
    });
  });
  return names;
}

std::string advice::placeOfText(const std::string& text) {
  const std::string folder = folderOfRunningMod();
  if (folder.empty()) return {};
  std::vector<std::string> files{folder + "/mod.json"};
  for (const auto& entry : platform::files::below(folder).entries) {
    if (!entry.folder && entry.path.ends_with(".lua")) files.push_back(folder + "/" + entry.path);
  }
  for (const std::string& file : files) {
    if (const int line = lineThatHolds(file, '"' + text + '"')) return file + ":" + std::to_string(line) + ": ";
  }
  return {};
}

void advice::warnOfNearKeys(const Any& given, const Any& known, const std::string& whose) {
  if (!given.isTable()) return;
  given.each([&](const Any& key, const Any&) {
    if (!key.isText() || !known[key].absent()) return;
    const auto name = key.to<std::string>();
    const std::string guess = utils::didYouMean(name, known);
    if (!guess.empty()) warn(placeOfText(name) + whose + " has no \"" + name + '"' + guess);
  });
}

std::string advice::onMessage(const std::string& message) {
  for (const auto& [sign, cause] : usual_causes) {
    if (message.ends_with(sign)) return cause;
  }
  return {};
}
