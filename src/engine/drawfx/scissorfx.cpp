/*
 * Clips one draw of the picture to a rectangle. The object's bounds are read at each draw, so the
 * rectangle follows the object, and the former scissor comes back afterwards.
 */
#include "engine/drawfx/scissorfx.hpp"

void ScissorFX::init_(double left, double top, double wide, double high, Number priority) {
  BASE(FXBase, init)(priority);
  x = left;
  y = top;
  width = wide;
  height = high;
}

void ScissorFX::draw_(Canvas& texture, Object*) {
  const Four bounds = getObjectBounds();
  Draw->pushScissor();
  Draw->scissor(x + std::get<0>(bounds), y + std::get<1>(bounds), width, height);
  Draw->draw(&texture);
  Draw->popScissor();
}

SCRIPT_CLASS(ScissorFX, FXBase) {}
