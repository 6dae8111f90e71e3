/*
 * Waits in update_() for breakcon to become ASKED_TO_BREAK, then flashes, and four frames later
 * swaps itself for a burst of stars. The flash goes to its parent and the stars to the parent's
 * parent, so both must exist.
 */
#include "engine/game/darktransition/headobject.hpp"

#include "engine/assets/assets.hpp"
#include "engine/core/state.hpp"
#include "engine/game/darktransition/darktransitionsparkle.hpp"
#include "engine/game/effects/flashfade.hpp"
#include "utils/random.hpp"

void HeadObject::update_() {
  constexpr double frames_to_burst = 4;
  if (breakcon == ASKED_TO_BREAK) beginToBreak();
  // A separate if, not an else: the update that starts the flash already counts towards the four
  // frames.
  if (breakcon == BREAKING) {
    breaktimer += DTMULT;
    if (breaktimer >= frames_to_burst) burst();
  }
  BASE(Sprite, update)();
}

void HeadObject::beginToBreak() {
  breaktimer = 0;
  breakcon = BREAKING;
  parent->addChild(*script::make<FlashFade>(texture, x, y));
}

void HeadObject::burst() {
  Assets->playSound(DarkTransitionSparkle::sound);
  Object& transition = *parent->parent;
  const auto [left, top] = getRelativePos(0, 0, &transition);
  for (int i = 0; i < std::min(sparkles, DarkTransitionSparkle::most); ++i) {
    const double star_x = left + utils::random(-0.5, 0.5) * (width + 3);
    const double star_y = top + utils::random(-0.5, 0.5) * (height + 2);
    transition.addChild(*script::make<DarkTransitionSparkle>(DarkTransitionSparkle::star, star_x, star_y));
  }
  remove();
}

SCRIPT_CLASS(HeadObject, Sprite) {}
