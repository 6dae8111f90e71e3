/*
 * Draws the picture darkened with a band along its upper edge, then once more in black, flipped
 * below the object's lower edge. The getters are asked at draw time, so overrides of them take
 * effect.
 */
#include "engine/drawfx/shadowfx.hpp"

void ShadowFX::init_(Number given, Any light, Number length, Number priority) {
  BASE(FXBase, init)(priority);
  alpha = given.value_or(0.75);
  scale = length.value_or(1);
  // Without arguments this gives an alpha of 0: no lit edge unless `light` sets one.
  setHighlight();
  if (light) Any(this).set("highlight", light);
}

double ShadowFX::getAlpha_() { return alpha; }
double ShadowFX::getScale_() { return scale; }

Color ShadowFX::getHighlight_() {
  const auto [r, g, b, a] = highlight.get();
  return {r, g, b, a.value_or(1)};
}

void ShadowFX::setHighlight_(Number r, Number g, Number b, Number a) {
  if (r)
    highlight = {*r, g.value_or(1), b.value_or(1), a.value_or(1)};
  else
    highlight = {0, 0, 0, 0};
}

bool ShadowFX::isActive_(Object* object) { return BASE(FXBase, isActive)(object) && getAlpha() > 0; }

// Black, but for a band along its upper edges.
void ShadowFX::drawSilhouette(Canvas* texture, bool own_colors, double alpha) {
  const auto [r, g, b, a] = getHighlight();
  if (a > 0) {
    pushAddColor({r, g, b}, a * alpha);
    Draw->drawCanvas(texture);
    Draw->popShader();
  } else if (own_colors)
    Draw->drawCanvas(texture);
  Draw->setColor(0, 0, 0);
  // The black copy lies 2 units lower, times the vertical scale, so a strip that high stays
  // visible of what was drawn before it.
  Draw->draw(texture, 0, 2 * std::get<1>(parent->getFullScale()));
}

void ShadowFX::draw_(Canvas& texture, Object*) {
  const double alpha = getAlpha();
  // A partly transparent silhouette is put together on its own canvas first: faded as a whole, its
  // band and its black don't show through each other. The picture goes underneath, so the layer
  // needs no copy in its own colours.
  if (alpha < 1) {
    Canvas* layer = Draw->pushCanvas();
    drawSilhouette(&texture, false, alpha);
    Draw->popCanvas();
    Draw->setColor();
    Draw->drawCanvas(&texture);
    Draw->setColor(1, 1, 1, alpha);
    Draw->draw(layer);
  } else
    drawSilhouette(&texture, true, alpha);

  const auto [x, y, width, height] = getObjectBounds();
  const double ground = y + height, offset = shadow_offset * std::get<1>(parent->getFullScale());
  Draw->setColor(0, 0, 0, alpha);
  // Flips around the ground line, which is the origin: with ground 100, scale 0.5 and no offset,
  // row 80 lands on 100 + 0.5 * 20 = 110.
  Draw->draw(&texture, x, ground + offset, 0, 1, -getScale(), x, ground);
}

SCRIPT_CLASS(ShadowFX, FXBase) {}
