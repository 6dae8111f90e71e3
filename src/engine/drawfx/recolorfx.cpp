/*
 * Multiplies the picture by one colour, set just before it is drawn as a canvas. Opaque white
 * changes nothing, so isActive answers false for it.
 */
#include "engine/drawfx/recolorfx.hpp"

void RecolorFX::init_(Number r, Number g, Number b, Number a, Number priority) {
  BASE(FXBase, init)(priority.value_or(-1));
  setColor(r.value_or(1), g.value_or(1), b.value_or(1), a);
}

void RecolorFX::setColor_(double r, double g, double b, Number a) { color = {r, g, b, a.value_or(1)}; }

Color RecolorFX::getColor_() {
  const auto [r, g, b, a] = color.get();
  return {r, g, b, a.value_or(1)};
}

// Asks getColor rather than the field, so an override of getColor counts here as in draw.
bool RecolorFX::isActive_(Object* object) { return BASE(FXBase, isActive)(object) && getColor() != Color{1, 1, 1, 1}; }

void RecolorFX::draw_(Canvas& texture, Object*) {
  Draw->setColor(getColor());
  Draw->drawCanvas(&texture);
}

SCRIPT_CLASS(RecolorFX, FXBase) {}
