/*
 * Draws a tall column from drifting layers, swaying edges and a foot, all moved by three clocks
 * that update_ advances. The same update lets updateColors choose the colours by `adjust`; the two
 * slowing modes also take back part of what the clocks gain. draw_ paints from back to front: the
 * fill in bg_color, the drift, the edges, the foot. A MaskFX then cuts the picture to the column.
 */
#include "engine/game/world/events/darkfountain.hpp"

#include "engine/assets/assets.hpp"
#include "engine/core/state.hpp"
#include "engine/drawfx/maskfx.hpp"

namespace {

constexpr double fountain_width = 240, fountain_height = 560;
constexpr double fountain_rim = 20;  // black, at both sides
constexpr double fountain_foot_y = 280;
constexpr double fountain_edge_step = 40, fountain_edge_steps = 7;  // the edges' picture, as it flows by

// The two colours after so many frames.
Color fountainLight(double frames) { return DarkFountain::hueColor(frames / 4, 160 + 60 * std::sin(frames / 32), 255); }
// The hue goes round once in 1020 frames, and the value swings between 20 and 100.
Color fountainDepth(double frames) { return DarkFountain::hueColor(frames / 4, 255, 60 + 40 * std::sin(frames / 16)); }

}  // namespace

Color DarkFountain::hueColor(double hue, double saturation, double value) {
  // Only the fraction of the turn counts: a hue of 300 gives the same colour as 45.
  const auto [r, g, b] = utils::hsvToRgb(hue / 255 - std::floor(hue / 255), saturation / 255, value / 255);
  return {r, g, b};
}

void DarkFountain::init_(Any at_x, Any at_y) {
  BASE(Event, init)(at_x, at_y);
  setSize(fountain_width, fountain_height);
  setOrigin(0.5, 1);
  bg_color = Color{0, 1, 0};
  bg_texture = Assets->getTexture("world/events/darkfountain/bg");
  edge_texture = Assets->getTexture("world/events/darkfountain/edge");
  bottom_texture = Assets->getTexture("world/events/darkfountain/bottom");
  mask_fx = script::make<MaskFX>(this);
  addFX(*mask_fx);
}

void DarkFountain::update_() {
  siner += DTMULT;
  hscroll += DTMULT;
  if (hscroll > fountain_width) hscroll -= fountain_width;
  updateColors();
  bg_siner += DTMULT / 16;
  // Seven steps of 40 take 280 pixels off the flow in drawEdges.
  if (bg_siner > fountain_edge_steps) bg_siner -= fountain_edge_steps;
  BASE(Event, update)();
}

void DarkFountain::updateColors() {
  constexpr Color white{1, 1, 1}, black{0, 0, 0};
  const auto shine = [this](Color light) { setColor(light.r, light.g, light.b); };
  switch (adjust) {
    case CYCLING:
      shine(fountainLight(siner));
      bg_color = fountainDepth(siner);
      break;
    case WHITENING:
      shine(utils::mergeColor(getColor(), white, 0.06 * DTMULT));
      bg_color = utils::mergeColor(*bg_color, black, 0.06 * DTMULT);
      break;
    case COMING_TO_REST:
      slowdown = utils::approach(slowdown, 1, 0.02 * DTMULT);
      // With slowdown at 1 this undoes what update_ has just added, so the colours' clock stands
      // still. The next line does so in advance for bg_siner, which is advanced after this call.
      // hscroll isn't held back, so the second layer still moves sideways.
      siner -= slowdown * DTMULT;
      bg_siner -= slowdown / 16 * DTMULT;
      bg_color = utils::mergeColor(*bg_color, white, 0.03 * DTMULT);
      break;
    case CYCLING_SLOWLY:
      slowdown = utils::approach(slowdown, 1, 0.01 * DTMULT);
      // At a slowdown of 1, siner keeps half its speed, bg_siner a third and hscroll a fifth.
      siner -= 0.5 * slowdown * DTMULT;
      bg_siner -= slowdown / 24 * DTMULT;
      hscroll -= 0.8 * slowdown * DTMULT;
      // This has to come before bg_color changes, as it mixes from the present one.
      shine(utils::mergeColor(*bg_color, fountainLight(siner / 4), slowdown));
      bg_color = utils::mergeColor(*bg_color, fountainDepth(siner / 4), slowdown * DTMULT);
      break;
    // Any other number keeps the colours as they are, while the clocks run on.
    default:
      break;
  }
}

// Its layers repeat over the whole screen. Where the mask will cut them to the column anyway, the rest needn't be
// filled.
bool DarkFountain::isMaskedUpright() {
  const platform::Transform& view = Graphics->transform();
  const bool masked = draw_fx.contains(mask_fx) && mask_fx->active && !mask_fx->inverted;
  // A script's own drawMask may keep another shape, and a turned or skewed view doesn't fit an
  // upright scissor.
  return masked && !script::isReplaced(*this, drawMask_number) && view.b == 0 && view.c == 0;
}

void DarkFountain::draw_() {
  const Color tint = getDrawColor();
  Draw->pushScissor();
  if (isMaskedUpright()) Draw->scissor(-1, -1, fountain_width + 2, fountain_height + 2);
  Draw->setColor(*bg_color);
  Graphics->rectangle("fill", 1, 1, fountain_width - 2, fountain_height - 2);
  drawDrift(tint);
  drawEdges(tint);
  drawFoot(tint);
  Draw->popScissor();
  BASE(Event, draw)();
}

void DarkFountain::drawDrift(Color tint) {
  // The first layer drifts up and left, the second right and down.
  Draw->setColor(tint.faded(0.7 * eyebody));
  Draw->drawWrapped(bg_texture, true, true, -siner, -siner, 0, 2, 2);
  Draw->setColor(tint.faded(0.3 * eyebody));
  Draw->drawWrapped(bg_texture, true, true, hscroll - fountain_width, siner, 0, 2, 2);
}

void DarkFountain::drawEdges(Color tint) {
  constexpr double band = 120;
  Draw->setColor(Color{0, 0, 0});
  // The bands reach from -100 to 20 and from 220 to 340, of which the mask leaves the 20 pixels of
  // rim at each side.
  Graphics->rectangle("fill", fountain_rim - band, 0, band, fountain_height);
  Graphics->rectangle("fill", fountain_width - fountain_rim, 0, band, fountain_height);

  const double flow = fountain_height - fountain_edge_step * bg_siner, sway = 12 * std::sin(siner / 16);
  for (const auto& [shift, opacity] : {std::pair{0.0, 1.0}, {sway, 0.5}, {-sway, 0.5}}) {
    Draw->setColor(tint.faded(opacity));
    Draw->drawWrapped(edge_texture, false, true, fountain_rim + shift, flow, 0, 2, 2);
  }
}

void DarkFountain::drawFoot(Color tint) {
  // From 0 to 2, so the faint copies rise by up to 16 and 8 pixels above the solid one, which
  // stays in place and is drawn last.
  const double sunk = 1 - std::sin(siner / 16);
  for (const auto& [lift, opacity] : {std::pair{8.0, 0.3}, {4.0, 0.5}, {0.0, 1.0}}) {
    Draw->setColor(tint.faded(opacity));
    Draw->draw(static_cast<Texture*>(bottom_texture), 0, fountain_foot_y - lift * sunk, 0, 2, 2);
  }
}

void DarkFountain::drawMask_() {
  Draw->setColor(Color());
  Graphics->rectangle("fill", 0, 0, fountain_width, fountain_height);
}

SCRIPT_CLASS(DarkFountain, Event) {}
