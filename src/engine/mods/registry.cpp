#include "engine/mods/registry.hpp"

#include "engine/mods/advice.hpp"
#include "engine/mods/scriptfiles.hpp"

void Registry::readBaseScripts_() { script::Any::of(this).set("base_scripts", compileScripts("data", "data/")); }

std::string Registry::adviseOnMissing_(std::string id, std::string folder, script::Table known) {
  return advice::onMissingId(id, folder, known);
}

SCRIPT_CLASS(Registry) { script::runEmbedded("src/engine/mods/registry.lua"); }
