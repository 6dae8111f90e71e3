/*
 * Draws the party's tension as an upright gauge that slides in from the side and follows changes
 * with a delay. Two levels chase the real value on a scale of 250: `apparent` moves quickly, and
 * `current` trails after it at a pace that grows with the distance. Both advance in the update,
 * and the drawing turns the gap between them into a coloured band. A previewed cost is marked at
 * the top of the fill. `maxed` is settled while the text is drawn, after the fill, so the fill's
 * colour uses the answer from the draw before.
 */
#include "engine/game/battle/ui/tensionbar.hpp"

#include "engine/assets/assets.hpp"
#include "engine/core/constants.hpp"
#include "engine/core/state.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/game/game.hpp"
#include "engine/game/world/world.hpp"
#include "engine/objects/camera.hpp"
#include "utils/texts.hpp"

namespace {

constexpr double gauge_width = 25;
constexpr double gauge_height = 196;
constexpr double gauge_shown_x = 38;  // where it rests if it hides just outside the screen
constexpr double gauge_y = 40;
constexpr double gauge_slide_frames = 12;
constexpr double full_gauge = 250;
constexpr double apparent_speed = 20;

// Each stage that `current` is still further behind than adds its speed.
struct CatchUpStage {
  double behind, speed;
};
// At 60 behind, one full step adds 2 + 2 + 3 + 4 = 11. The distance is measured anew at each
// stage: from 52 the first three additions leave 45, so the stage at 50 no longer applies and the
// total is 7.
constexpr CatchUpStage gauge_stages[] = {{0, 2}, {10, 2}, {25, 3}, {50, 4}, {100, 5}};

}  // namespace

void TensionBar::init_(Number at_x, Number at_y, bool dont_animate) {
  World* world = game().world;
  // Without a given x the bar starts one gauge width outside the left edge of the camera's view,
  // or at -25 if there is no world.
  const double left_edge = !at_x && world ? std::get<0>(world->camera->getRect()) : 0;
  BASE(Object, init)(at_x.value_or(left_edge - gauge_width), at_y.value_or(gauge_y));
  layer = ::layer("BATTLE_LAYERS", "ui") - 1;
  parallax_y = 0;
  animating_in = !dont_animate;

  const std::string look = game().getConfig("oldTensionBar") ? "_old" : "";
  tp_bar_fill = Assets->getTexture("ui/battle/tp_bar_fill" + look);
  tp_bar_outline = Assets->getTexture("ui/battle/tp_bar_outline" + look);
  tp_text = Assets->getTexture("ui/battle/tp_text");
  font = Assets->getFont("main");
  width = tp_bar_outline->getWidth();
  height = tp_bar_outline->getHeight();
}

void TensionBar::show_() {
  if (shown) return;
  // Clears the speed left over from hide_, which would otherwise go on pulling the bar away while
  // it slides in.
  resetPhysics();
  x = init_x;
  shown = true;
  animating_in = true;
  animation_timer = 0;
}

void TensionBar::hide_() {
  if (!shown) return;
  shown = false;
  // Ends a slide still under way; processSlideIn_ would go on setting x at each tick, against the
  // motion given here.
  animating_in = false;
  physics->speed_x = -10;
  physics->friction = -0.4;
}

void TensionBar::setTensionPreview_(double amount) { tension_preview = amount; }
double TensionBar::getTension250_() { return getPercentageFor(game().getTension()) * full_gauge; }
double TensionBar::getPercentageFor_(double tension) { return tension / game().getMaxTension(); }
double TensionBar::getPercentageFor250_(double level) { return level / full_gauge; }

std::vector<std::string> TensionBar::getDebugInfo_() {
  const auto rounded = [](double value) { return utils::numberText(utils::round(value)); };
  std::vector<std::string> lines = BASE(Object, getDebugInfo)();
  lines.push_back("Tension: " + rounded(getPercentageFor(game().getTension()) * 100) + '%');
  // Dividing by 2.5 turns the scale of 250 into a percentage: 100 reads as 40%.
  lines.push_back("Apparent: " + rounded(apparent / 2.5));
  lines.push_back("Current: " + rounded(current / 2.5));
  return lines;
}

// --- every tick

void TensionBar::update_() {
  processSlideIn();
  processTension();
  BASE(Object, update)();
}

void TensionBar::processSlideIn_() {
  if (!animating_in) return;
  animation_timer += DTMULT;
  // Held at 12 so the last step lands exactly on the resting place, whatever the length of the
  // tick.
  if (animation_timer > gauge_slide_frames) {
    animation_timer = gauge_slide_frames;
    animating_in = false;
  }
  // Eases out along a cubic. From -25 the way is 63 pixels: halfway through, the factor is 1 -
  // 0.125 = 0.875 and x is about 30; at the end it is 1 and x is 38.
  x = init_x + (gauge_width + gauge_shown_x) * (1 + std::pow(animation_timer / gauge_slide_frames - 1, 3));
}

void TensionBar::processTension_() {
  const double target = getTension250();
  // Snaps once within 20 of the target; farther off it approaches by 20 for a full step.
  const bool near = std::abs(apparent - target) < apparent_speed;
  apparent = near ? target : utils::approach(apparent, target, apparent_speed * DTMULT);

  for (const double direction : {1, -1})
    for (const CatchUpStage stage : gauge_stages)
      if ((apparent - current) * direction > stage.behind) current += direction * stage.speed * DTMULT;
  // Ends the chase. The smallest step is 2 at full pace, so from 1 away `current` would hop over
  // `apparent` and back without ever meeting it.
  if (std::abs(apparent - current) < 3) current = apparent;

  if (tension_preview > 0) tsiner += DTMULT;
}

// --- drawing

double TensionBar::topOf(double level) { return gauge_height - getPercentageFor250(level) * gauge_height; }

// Clips the whole fill picture to the band instead of scaling it, so the gauge keeps its shape at
// any level.
void TensionBar::drawBand(Color tint, double from_y, double to_y) {
  Draw->setColor(tint);
  Draw->pushScissor();
  Draw->scissorPoints(0, from_y, gauge_width, to_y);
  Draw->draw(tp_bar_fill);
  Draw->popScissor();
}

void TensionBar::draw_() {
  Draw->setColor();
  Draw->draw(tp_bar_outline);
  drawBack();
  drawFill();
  drawText();
  BASE(Object, draw)();
}

void TensionBar::drawBack_() { drawBand(palette("tension_back"), 0, topOf(current) + 1); }

// What is being lost shows red, and what is being gained white, until `current` has caught up.
void TensionBar::drawFill_() {
  const double top = topOf(current);
  const double preview_height = getPercentageFor(tension_preview) * gauge_height;
  // Paint order makes the coloured gap. A band from the higher level down to the bottom comes
  // first, then the fill from the lower level covers the rest. Falling from 200 to 150 puts the
  // tops at 39.2 and 78.4, and red stays visible between them.
  const bool falling = apparent < current;
  if (falling)
    drawBand(palette("tension_decrease"), top + 1, gauge_height);
  else if (apparent > current)
    drawBand(Color(), topOf(apparent) + 1, gauge_height);
  const Color fill = palette(maxed && !falling ? "tension_max" : "tension_fill");
  // The previewed cost lowers the top of the fill, which leaves room for the band drawPreview puts
  // there.
  drawBand(fill, (falling ? topOf(apparent) : top) + 1 + preview_height, gauge_height);

  if (tension_preview > 0) drawPreview(fill, top, preview_height);
  if (apparent > 20 && apparent < full_gauge) drawBand(Color(), top + 1, top + 3);
}

void TensionBar::drawPreview(Color fill, double top, double preview_height) {
  const double lowest = gauge_height - 1;
  // Tells whether the band fits above the bottom. At level 100 the top is 117.6: a cost of 32%
  // adds 62.7 and fits, while 50% adds 98, is cut off at 195 and turns gray.
  const bool affordable = top + preview_height <= lowest;
  const double bottom = std::min(top + preview_height, lowest);
  // The opacity swings between 0.2 and 0.7, so the band never vanishes entirely.
  const Color pulse = Color().withAlpha(std::abs(0.5 * std::sin(tsiner / 8)) + 0.2);
  drawBand(fill.withAlpha(0.7), top + 1, bottom + 1);
  drawBand(affordable ? pulse : namedColor("dkgray").withAlpha(0.7), top + 1, bottom + 1);
}

void TensionBar::drawText_() {
  Draw->setColor();
  Draw->draw(tp_text, -30, 30);
  // Follows `apparent`, so the number counts along with the gauge. Rounding down keeps 249 of 250
  // at 99, and the MAX text waits for a full bar.
  const double percent = std::floor(getPercentageFor250(apparent) * 100);
  maxed = percent >= 100;
  Graphics->setFont(*font);
  if (maxed) return drawMaxText();
  Graphics->print(utils::numberText(percent), -30, 70);
  Graphics->print("%", -25, 95);
}

void TensionBar::drawMaxText_() {
  Draw->setColor(palette("tension_maxtext"));
  Graphics->print("M", -28, 70);
  Graphics->print("A", -24, 90);
  Graphics->print("X", -20, 110);
}

SCRIPT_CLASS(TensionBar, Object) {}
