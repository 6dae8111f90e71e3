/*
 * Turns JSON files into script values and back. Reading is strict in readJsonFile, while
 * readOrSetAside turns a failure into a warning and nil.
 */
#include "engine/core/jsonfiles.hpp"

#include <filesystem>

#include "engine/core/report.hpp"
#include "platform/files.hpp"
#include "script/json.hpp"

namespace files = platform::files;
using script::Any;

Any parseJsonText(const std::string& text) {
  script::pushJson(script::L, text);
  return Any::pop();
}

Any readJsonFile(const std::string& path) {
  if (!files::exists(path)) return {};
  try {
    return parseJsonText(files::read(path));
  } catch (const std::runtime_error& error) {
    // The parser knows just the text, so the path is added here.
    throw std::runtime_error(path + ": " + error.what());
  }
}

std::string jsonText(const Any& value, bool pretty) {
  script::Balance balance;
  value.push();
  return script::toJson(script::L, -1, pretty);
}

void writeJsonFile(const std::string& path, const Any& value) { files::write(path, jsonText(value, true)); }

Any readOrSetAside(const std::string& path, const std::string& consequence) {
  try {
    return readJsonFile(path);
  } catch (const std::runtime_error& error) {
    // "config.json" becomes "config.damaged.json".
    const std::string aside = std::filesystem::path(path).replace_extension(".damaged.json").string();
    const bool moved = tryOrWarn("the damaged file stays where it is", [&] {
      // The copy is written before the original goes, so a failed write leaves the original in
      // place.
      files::write(aside, files::read(path));
      files::remove(path);
    });
    std::string problem = error.what();
    // The sentence goes on behind the problem, so a full stop at its end would stand in the
    // middle.
    if (problem.ends_with('.')) problem.pop_back();
    warn(problem + (moved ? ". The file is now called " + aside : "") + "; " + consequence + ".");
    return {};
  }
}
