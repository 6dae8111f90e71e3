#include "engine/mods/registry.hpp"

#include "engine/mods/advice.hpp"
#include "engine/mods/scriptfiles.hpp"
#include "utils/typos.hpp"

void Registry::readBaseScripts_() { script::Any::of(this).set("base_scripts", compileScripts("data", "data/")); }

std::string Registry::adviseOnMissing_(std::string id, std::string folder, script::Table known) {
  return advice::onMissingId(id, folder, known);
}

std::string Registry::adviseOnScript_(std::string name, script::Table files) {
  return utils::didYouMean(name, advice::namesOfScripts(files));
}

std::string Registry::placeOfText_(std::string text) { return advice::placeOfText(text); }

SCRIPT_CLASS(Registry) { script::runEmbedded("src/engine/mods/registry.lua"); }
