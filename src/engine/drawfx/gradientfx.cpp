/*
 * Draws the picture through a gradient shader, handing it two colours, an amount, an angle and a
 * rectangle. The rectangle is the object's own unless `bounds` replaces it.
 */
#include "engine/drawfx/gradientfx.hpp"

#include "engine/core/constants.hpp"

void GradientFX::init_(Any first, Any last, Number share, Number direction, Any box) {
  BASE(FXBase, init)(200);
  // Has to come before the writes below, which need tables.
  if (!first.isTable() || !last.isTable()) script::fail("a gradient needs two colours");
  first.set(4, 1);
  last.set(4, 1);
  from = first;
  to = last;
  bounds = box;
  alpha = share.value_or(1);
  dir = direction.value_or(0);
}

void GradientFX::draw_(Canvas& texture, Object*) {
  auto [x, y, width, height] = getObjectBounds();
  if (bounds) {
    const Any box = bounds;
    // An entry missing from the box keeps the object's own value.
    x = box.get(1, x);
    y = box.get(2, y);
    width = box.get(3, width);
    height = box.get(4, height);
  }
  const Any inputs = Any::table();
  inputs.set("from", from.get());
  inputs.set("to", to.get());
  inputs.set("amount", alpha);
  inputs.set("angle", dir);
  // Fractions of the screen: an x of 160 on a width of 640 becomes 0.25.
  inputs.set("bounds",
             std::vector<double>{x / SCREEN_WIDTH, y / SCREEN_HEIGHT, width / SCREEN_WIDTH, height / SCREEN_HEIGHT});
  Draw->setColor();
  Draw->pushShader("AngleGradient", inputs);
  Draw->draw(&texture);
  Draw->popShader();
}

SCRIPT_CLASS(GradientFX, FXBase) {}
