/*
 * Draws a filled heart and two outlines that widen twice as fast as they grow in height, all from
 * one clock, burst. Update advances the clock; draw derives each scale and opacity from it and
 * removes the object at the end.
 */
#include "engine/game/effects/heartburst.hpp"

#include "engine/assets/assets.hpp"
#include "engine/core/constants.hpp"
#include "engine/core/state.hpp"
#include "engine/game/effects/centred.hpp"

namespace {
constexpr double heart_middle = 9;  // on both axes
constexpr double heart_burst_frames = 10;
}  // namespace

void HeartBurst::init_(Number x, Number y, std::optional<Color> tint) {
  BASE(Object, init)(x, y);
  setColor(tint.value_or(Color{1, 0, 0}));
  setOrigin(0.5, 0.5);
  layer = ::layer("BATTLE_LAYERS", "battlers") + 1;
  heart_outline_outer = Assets->getTexture("player/heart_outline_outer");
  heart_outline_inner = Assets->getTexture("player/heart_outline_inner");
  heart_outline_filled_inner = Assets->getTexture("player/heart_outline_filled_inner");
}

void HeartBurst::update_() {
  burst += DTMULT;
  BASE(Object, update)();
}

void HeartBurst::drawHeartOutline_(Number across, Number down, Number opacity) {
  const Color own = getDrawColor().faded(opacity.value_or(1));
  Draw->setColor(own);
  drawCentred(*heart_outline_outer, heart_middle, heart_middle, across.value_or(1), down.value_or(1));
  // The inner line is white whatever the tint, but takes the tinted line's alpha, so that both
  // fade together.
  Draw->setColor(1, 1, 1, own.a);
  drawCentred(*heart_outline_inner, heart_middle, heart_middle, across.value_or(1), down.value_or(1));
}

void HeartBurst::draw_() {
  // The filled heart's opacity reaches zero at 4.8 frames, the outlines' at 6 and 7.2, so nothing
  // is left to see when the object goes after 10.
  Draw->setColor(getDrawColor().faded(0.8 - burst / 6));
  drawCentred(*heart_outline_filled_inner, heart_middle, heart_middle, 0.25 + burst, 0.25 + burst / 2);
  drawHeartOutline(0.25 + burst / 1.5, 0.25 + burst / 3, 1 - burst / 6);
  drawHeartOutline(0.2 + burst / 2.5, 0.2 + burst / 5, 1.2 - burst / 6);
  BASE(Object, draw)();
  if (burst > heart_burst_frames) remove();
}

SCRIPT_CLASS(HeartBurst, Object) {}
