#include "engine/objects/afterimage.hpp"

#include "engine/core/constants.hpp"
#include "engine/drawing/draw.hpp"

void AfterImage::init_(Object& shown, Number fade, Number speed) {
  BASE(Object, init)(0, 0, *SCREEN_WIDTH, *SCREEN_HEIGHT);
  sprite = &shown;
  alpha = fade.value_or(1);
  fadeOutSpeedAndRemove(speed);
  takePicture();

  // It scales and turns about the same points of the screen as the object did.
  const auto pivot = [&](Pair point) { return shown.localToScreenPos(std::get<0>(point), std::get<1>(point)); };
  const auto [scale_x, scale_y] = pivot(shown.getScaleOriginExact());
  const auto [turn_x, turn_y] = pivot(shown.getRotationOriginExact());
  setScaleOrigin(scale_x / SCREEN_WIDTH, scale_y / SCREEN_HEIGHT);
  setRotationOrigin(turn_x / SCREEN_WIDTH, turn_y / SCREEN_HEIGHT);
}

void AfterImage::takePicture() {
  Canvas* picture = Graphics->newCanvas(*SCREEN_WIDTH, *SCREEN_HEIGHT);
  canvas = picture;
  Draw->pushCanvas(picture, Draw::CanvasOptions{.clear = true});
  Graphics->setTransform(sprite->fullTransform());
  Draw->setColor(sprite->getDrawColor());
  sprite->draw();
  Draw->popCanvas();
}

// Just below the object, or below what holds it beside this one.
void AfterImage::onAdd_(Object* parent) {
  BASE(Object, onAdd)(parent);
  const std::vector<Object*> line = sprite->getHierarchy();
  for (Object* above : getHierarchy())
    for (Object* shown : line)
      if (shown->parent == above) return setLayer(shown->layer - 0.001);
}

void AfterImage::onRemove_(Object* parent) {
  BASE(Object, onRemove)(parent);
  if (canvas) canvas->release();  // at once: there may be one a tick
  canvas = nullptr;
}

// Drawn where the object was on the screen, wherever this hangs in the tree.
void AfterImage::applyTransformTo_(Transform& transform, Number, Number) {
  if (parent) transform.value = {};
  BASE(Object, applyTransformTo)(transform);
}

void AfterImage::draw_() {
  if (canvas) Draw->draw(canvas);
  BASE(Object, draw)();
}

void AfterImage::onClone_(Object& source) {
  BASE(Object, onClone)(source);
  if (canvas) canvas = wrap<Canvas>(canvas->get());  // the same picture, also when the other is gone
}

SCRIPT_CLASS(AfterImage, Object) {}
