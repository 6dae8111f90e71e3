/*
 * Draws the picture through the shader that moves its colours towards `color` by `amount`; at 0 or
 * below the effect is inactive.
 */
#include "engine/drawfx/colormaskfx.hpp"

void ColorMaskFX::init_(Any given, Number share, Number priority) {
  BASE(FXBase, init)(priority);
  if (given) Any(this).set("color", given);
  amount = share.value_or(1);
}

void ColorMaskFX::setColor_(double r, double g, double b) { color = {r, g, b}; }

std::tuple<double, double, double> ColorMaskFX::getColor_() {
  const ColorList::Parts parts = color.get();
  return {parts.r, parts.g, parts.b};
}

bool ColorMaskFX::isActive_(Object* object) { return BASE(FXBase, isActive)(object) && amount > 0; }

void ColorMaskFX::draw_(Canvas& texture, Object*) {
  Shader* shader = pushAddColor(color.get(), amount);
  Draw->drawCanvas(&texture);
  // Has to follow the draw: sent earlier, it would replace the amount meant for this picture.
  if (shader) shader->send("amount", script::Rest{1});  // as others expect to find it
  Draw->popShader();
}

SCRIPT_CLASS(ColorMaskFX, FXBase) {}
