/*
 * Draws the mask's shape on a canvas of its own, turns that into a stencil and draws the picture
 * through it.
 */
#include "engine/drawfx/maskfx.hpp"

#include "engine/core/meanwhile.hpp"

void MaskFX::init_(Any shape, std::optional<bool> with_children, Number priority) {
  BASE(FXBase, init)(priority.value_or(1000));
  mask = shape;
  // Unless told otherwise, children count for a mask that was given, but not for the effect's own
  // object.
  draw_children = with_children.value_or(bool(shape));
}

void MaskFX::drawMask(Object& shape) {
  if (!shape.parent) script::fail("an object needs a parent to be a mask");
  Graphics->setTransform(shape.parent->fullTransform());
  const Any draw = Any(shape)["drawMask"];
  if (draw) {
    shape.preDraw();
    draw.call(shape);
    shape.postDraw();
  } else if (&shape == parent)
    shape.drawSelf(!draw_children);  // drawn whole, it would ask for its mask again
  else
    shape.fullDraw(!draw_children);
}

void MaskFX::draw_(Canvas& texture, Object* object) {
  // Drawing the mask can lead back here; the plain picture then ends the recursion.
  if (at_work_) return BASE(FXBase, draw)(texture, object);  // its own object is part of the mask
  const Meanwhile working(at_work_, true);
  Any shape = mask;
  // Checked before the function is called: one that answers nothing leaves the canvas empty, which
  // hides the picture, or shows all of it when `inverted`.
  if (shape.absent()) shape = Any(static_cast<Object*>(parent));
  if (shape.isFunction()) shape = shape.call<Any>();

  Canvas* canvas = Draw->pushCanvas();
  if (Object* object = shape.object<Object>()) drawMask(*object);
  Draw->popCanvas();

  const platform::Area used = texture.canvas()->painted();  // the mask matters only there
  if (used.empty()) return;
  Draw->setColor();
  Draw->pushScissor();
  Graphics->intersectScissor(used.left, used.top, used.right - used.left, used.bottom - used.top);
  drawOnly(!inverted, canvas, "Mask");
  Draw->drawCanvas(&texture);
  // Switched off again, or later drawing would be masked too.
  Graphics->setStencilTest();
  Draw->popScissor();
}

SCRIPT_CLASS(MaskFX, FXBase) {}
