/*
 * Draws four shifted copies of the picture, moved towards `color`, on a canvas of their own, then
 * that canvas, then the picture on top. With `cutout` a stencil keeps the picture's shape free,
 * and the picture itself isn't drawn.
 */
#include "engine/drawfx/outlinefx.hpp"

#include "engine/core/vantora.hpp"

void OutlineFX::init_(Any given, Any settings, Number priority) {
  BASE(FXBase, init)(priority);
  color = {1, 1, 1, 1};
  if (given) Any(this).set("color", given);
  if (settings) {
    thickness = settings.get("thickness", 1.0);
    amount = settings.get("amount", 1.0);
    cutout = bool(settings["cutout"]);
  }
  cutout_shader = Vantora->field("Shaders")["Mask"];
}

void OutlineFX::setColor_(double r, double g, double b, Number a) { color = {r, g, b, a}; }

std::tuple<double, double, double> OutlineFX::getColor_() {
  const ColorList::Parts parts = color.get();
  return {parts.r, parts.g, parts.b};
}

bool OutlineFX::isActive_(Object* object) { return BASE(FXBase, isActive)(object) && amount > 0; }

void OutlineFX::draw_(Canvas& texture, Object*) {
  const auto [scale_x, scale_y] = parent->getFullScale();
  const ColorList::Parts parts = color.get();

  Canvas* outline = Draw->pushCanvas(texture.getWidth(), texture.getHeight());
  if (cutout) drawOnly(false, &texture, cutout_shader);
  pushAddColor(parts, amount);
  copyAround(&texture, scale_x * thickness, scale_y * thickness);
  if (cutout) {
    Draw->popShader();
    Graphics->setStencilTest();
  }
  Draw->popCanvas();

  // The alpha applies to the finished outline, so the overlapping copies don't add up.
  Draw->setColor(1, 1, 1, parts.a);
  Draw->drawCanvas(outline);
  Draw->setColor();
  if (cutout) return;
  // The shader is popped once either way: inside the canvas with `cutout`, here without.
  Draw->popShader();
  Draw->drawCanvas(&texture);
}

SCRIPT_CLASS(OutlineFX, FXBase) {}
