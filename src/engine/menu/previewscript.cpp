/*
 * Runs a mod's preview script and its hooks so that an error becomes a warning and the menu goes
 * on. Both the first run and each later hook pass through attempt, which notes the drawing state,
 * does the work and puts the state back if it failed.
 */
#include "engine/menu/previewscript.hpp"

#include "engine/core/report.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/mods/scriptfiles.hpp"

static void warnOfPreview(const ModRecord& mod, const std::string& problem) {
  warn("preview.lua error in " + mod.shownName() + ": " + problem);
}

// A script that failed has not come to undo what it set.
static void dropDrawingState(size_t open_canvases, Canvas* target) {
  while (Draw->openCanvases() > open_canvases) Draw->popCanvas();
  // Set after the pops, so that the target from before the script is the one that stays.
  Graphics->setCanvas(target);
  Draw->forgetScissors();
  Graphics->setScissor();
  Graphics->setShader();
  Graphics->setStencilTest();
  Graphics->setBlendMode("alpha");
}

bool PreviewScript::attempt(const ModRecord& mod, const std::function<void()>& work) {
  const SavedTransform saved;
  const size_t open_canvases = Draw->openCanvases();
  const script::Any target = script::Any::of(Graphics->getCanvas());
  const std::optional<std::string> problem = problemOf([&] {
    work();
    Draw->expectCanvases(open_canvases);
  });
  if (!problem) return true;
  dropDrawingState(open_canvases, target.object<Canvas>());
  warnOfPreview(mod, *problem);
  return false;
}

std::optional<PreviewScript> PreviewScript::run(const ModRecord& mod) {
  const ModRecord::Text path = mod.previewScriptPath();
  if (!path) return {};
  std::optional<PreviewScript> result;
  const bool ran = attempt(mod, [&] { result = compileScript(*path)(mod.path()).as<PreviewScript>(); });
  // `ran` tells a script that finished without a table from one that failed, which attempt has
  // already warned of.
  if (ran && !result) warnOfPreview(mod, "it must end with \"return\" and its table");
  return result;
}
