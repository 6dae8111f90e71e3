#include "engine/mods/registry.hpp"

#include "engine/mods/scriptfiles.hpp"

void Registry::readBaseScripts_() { script::Any::of(this).set("base_scripts", compileScripts("data", "data/")); }

SCRIPT_CLASS(Registry) { script::runEmbedded("src/engine/mods/registry.lua"); }
