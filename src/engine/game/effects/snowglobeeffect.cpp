/*
 * Draws one layer of a globe, snow or glass, cut to the globe's shape by a scissor and a stencil.
 * Each draw also advances siner, whose sine gives the opacity for both layers, so update has no
 * part in the timing.
 */
#include "engine/game/effects/snowglobeeffect.hpp"

#include "engine/assets/assets.hpp"
#include "engine/core/state.hpp"
#include "engine/drawing/draw.hpp"
#include "utils/radians.hpp"

namespace {
constexpr double globe_left = -35, globe_top = -6, globe_width = 120, globe_height = 136;

void drawGlobePart(const std::string& name, double x = 0, double y = 0, double degrees = 0) {
  Draw->draw(Assets->getTexture("effects/snowglobe/" + name), x, y - 2, utils::radians(degrees), 2, 2);
}

// The mask is what lies around the globe.
void drawOnlyInsideGlobe() {
  {
    const StencilWriting writing;
    Draw->pushShader("Mask", script::Any::table());
    drawGlobePart("mask");
    Draw->popShader();
  }
  // The mask has marked the surroundings, so just the pixels still at 0 pass.
  Graphics->setStencilTest("less", 1);
}
}  // namespace

void SnowglobeEffect::init_(Number x, Number y, bool in_front) {
  BASE(Object, init)(x, y, globe_width, globe_height);
  foreground = in_front;
}

void SnowglobeEffect::draw_() {
  BASE(Object, draw)();
  a_factor = std::sin(siner / 24);
  // The sine rises until about frame 38 and sinks below -0.2 shortly after frame 80, which ends
  // the effect.
  if (a_factor < -0.2 && siner + DTMULT >= 8)
    remove();
  else
    siner += DTMULT;

  const SavedTransform saved;
  Draw->pushScissor();
  Draw->scissor(globe_left, globe_top, globe_width, globe_height);
  Graphics->translate(globe_left, globe_top);
  Draw->setColor(1, 1, 1, 1);
  drawOnlyInsideGlobe();
  foreground ? drawGlass() : drawSnow();
  // The test has to be lifted here, or what is drawn next would be cut to the globe as well.
  Graphics->setStencilTest();
  Draw->popScissor();
  Draw->setColor(1, 1, 1, 1);
}

void SnowglobeEffect::drawSnow() {
  const double drift = siner / 2;
  Draw->setColor(1, 1, 1, 0.6 * a_factor);
  drawGlobePart("background");
  Draw->setColor(1, 1, 1, 0.5 * a_factor);
  // Both snow layers use the same drift with opposite signs, so they slide and turn against each
  // other.
  drawGlobePart("snow", drift, drift, 20 - drift);
  drawGlobePart("snow", -drift, -drift, drift - 20);
}

void SnowglobeEffect::drawGlass() {
  Draw->setColor(0, 0, 1, 0.2 * a_factor);
  drawGlobePart("gradient");
  Graphics->setBlendMode("add");
  Draw->setColor(0, 0, 1, 0.6 * a_factor);
  drawGlobePart("gradient");
  // Additive blending is for the second gradient alone; left on, it would brighten later drawing.
  Graphics->setBlendMode("alpha");
}

SCRIPT_CLASS(SnowglobeEffect, Object) {}
