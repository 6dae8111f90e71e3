#include "engine/menu/previewscript.hpp"

#include "engine/core/report.hpp"
#include "engine/mods/scriptfiles.hpp"

static void warnOfPreview(const ModRecord& mod, const std::string& problem) {
  warn("preview.lua error in " + mod.shownName() + ": " + problem);
}

bool PreviewScript::attempt(const ModRecord& mod, const std::function<void()>& work) {
  const std::optional<std::string> problem = problemOf(work);
  if (problem) warnOfPreview(mod, *problem);
  return !problem;
}

std::optional<PreviewScript> PreviewScript::run(const ModRecord& mod) {
  const ModRecord::Text path = mod.previewScriptPath();
  if (!path) return {};
  std::optional<PreviewScript> result;
  const bool ran = attempt(mod, [&] { result = compileScript(*path)(mod.path()).as<PreviewScript>(); });
  if (ran && !result) warnOfPreview(mod, "it must end with \"return\" and its table");
  return result;
}
