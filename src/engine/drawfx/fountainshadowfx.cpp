/*
 * Sets up a shadow whose highlight is the colour of the first `DarkFountain` on the parent's
 * stage, or fully transparent without a parent, stage or fountain.
 */
#include "engine/drawfx/fountainshadowfx.hpp"

#include "engine/objects/stage.hpp"

void FountainShadowFX::init_(Number priority) {
  BASE(ShadowFX, init)(1, Any(), 3, priority);
  shadow_offset = 2;
}

Color FountainShadowFX::getHighlight_() {
  if (!parent || !parent->stage) return {0, 0, 0, 0};
  const std::vector<Object*> found = parent->stage->getObjects(Any::global("DarkFountain"));
  return found.empty() ? Color{0, 0, 0, 0} : found.front()->getColor();
}

SCRIPT_CLASS(FountainShadowFX, ShadowFX) {}
