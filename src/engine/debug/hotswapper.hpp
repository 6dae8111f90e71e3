// Loads changed scripts of the engine again while it runs (F8), where the program runs beside its sources.
#pragma once

#include "script/script.hpp"

class Hotswapper : public script::Instance {
  SCRIPT_MEMBERS(Hotswapper)

 public:
  static constexpr bool service = true;

  HOOK(start)            // once, when everything is there
  HOOK(updateFiles)      // ("required"): remembers the scripts as they are now
  HOOK(scan)             // loads again what changed since
  HOOK(hotswap)          // (module): its value, or nil and the error
  HOOK(getLastModified)  // (path): false when there is no such file

  METHOD(getSourceFolder) std::string getSourceFolder_();
  METHOD(getScripts) std::vector<std::string> getScripts_();  // that the program holds: "src/engine/core/events.lua"
  METHOD(getTime) std::optional<int64_t> getTime_(std::string path);
};
SERVICE(Hotswapper)
