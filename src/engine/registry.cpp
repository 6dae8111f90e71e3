/*
 * Compiles the scripts below "data" and hands them to the registry's Lua side as base_scripts.
 */
#include "engine/registry.hpp"

#include "engine/scriptfiles.hpp"

void Registry::readBaseScripts_() { script::Any::of(this).set("base_scripts", compileScripts("data", "data/")); }

SCRIPT_CLASS(Registry) {
  script::runEmbedded("src/engine/registry.lua");
}
