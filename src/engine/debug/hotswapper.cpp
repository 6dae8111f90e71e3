/*
 * Gives the embedded Lua script, which is run when the class is set up, what it needs from the
 * program: the source folder, the paths of the engine's scripts and their modification times.
 */
#include "engine/debug/hotswapper.hpp"

#include "platform/files.hpp"
#include "script/embedded.hpp"

std::string Hotswapper::getSourceFolder_() { return platform::files::real("VERSION").parent_path().string(); }

// Those of the bridge and of Utils can run only once.
std::vector<std::string> Hotswapper::getScripts_() {
  std::vector<std::string> paths;
  for (const script::Embedded& each : script::embedded)
    if (std::string_view(each.path).starts_with("src/engine/")) paths.push_back(each.path);
  return paths;
}

std::optional<int64_t> Hotswapper::getTime_(std::string path) {
  // A missing file gives no value instead of a time.
  const auto info = platform::files::info(path);
  return info ? std::optional(info->modified) : std::nullopt;
}

SCRIPT_CLASS(Hotswapper) { script::runEmbedded("src/engine/debug/hotswapper.lua"); }
