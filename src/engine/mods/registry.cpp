/*
 * Gives the Lua side of the registry its native helpers: one compiles the engine's own scripts and
 * stores them on the registry as "base_scripts", the others find suggestions and places for error
 * messages.
 */
#include "engine/mods/registry.hpp"

#include "engine/core/report.hpp"
#include "engine/mods/advice.hpp"
#include "engine/mods/scriptfiles.hpp"
#include "script/trace.hpp"
#include "utils/typos.hpp"

void Registry::readBaseScripts_() { script::Any::of(this).set("base_scripts", compileScripts("data", "data/")); }

std::string Registry::adviseOnMissing_(std::string id, std::string folder, script::Table known) {
  return advice::onMissingId(id, folder, known);
}

std::string Registry::adviseOnName_(std::string name, script::Table known) {
  return utils::didYouMean(name, advice::namesOfScripts(known));
}

std::string Registry::placeOfText_(std::string text) { return advice::placeOfText(text); }

std::string Registry::placeOfMissing_(std::string id) {
  std::string place;
  // A search that fails leaves the place empty, so the error about the id can still be told.
  if (script::lineOfMod().empty()) problemOf([&] { place = advice::placeOfText(id); });  // the files may be gone
  return place;
}

SCRIPT_CLASS(Registry) { script::runEmbedded("src/engine/mods/registry.lua"); }
