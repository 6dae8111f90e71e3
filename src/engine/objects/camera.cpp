#include "engine/objects/camera.hpp"

#include <cmath>

#include "engine/core/vantora.hpp"
#include "engine/drawing/transform.hpp"

using Number = Object::Number;
using Pair = Object::Pair;

static double visible(double size, double zoom) { return zoom == 0 ? 0 : size / zoom; }

Pair Camera::getOffsetPos_() {
  const bool steady = (shake_x == 0 && shake_y == 0) || Vantora->setting("simplifyVFX");
  return {x + ox + (steady ? 0 : std::ceil(shake_x)), y + oy + (steady ? 0 : std::ceil(shake_y))};
}

Object::Four Camera::getRect_(std::optional<bool> scaled) {
  const auto [center_x, center_y] = getOffsetPos();
  const double wide = scaled.value_or(true) ? visible(width, zoom_x) : width;
  const double high = scaled.value_or(true) ? visible(height, zoom_y) : height;
  return {center_x - wide / 2, center_y - high / 2, wide, high};
}

Pair Camera::getParallax_(double across, double down, Number origin_x, Number origin_y) {
  const auto [left, top, wide, high] = getRect(false);
  return {(left - (origin_x ? *origin_x - wide / 2 : 0)) * (1 - across),
          (top - (origin_y ? *origin_y - high / 2 : 0)) * (1 - down)};
}

void Camera::applyTo_(Transform& given, Number ceil_x, Number ceil_y) {
  platform::Transform& transform = given.value;
  const auto snap = [](double value, Number step, double zoom) {
    if (!step || !std::isfinite(*step) || zoom == 0) return value;
    return *step == 0 ? 0 : std::ceil(value / (*step / zoom)) * (*step / zoom);
  };
  if (rotation != 0) {
    transform.translate(width / 2, height / 2);
    transform.rotate(rotation);
    transform.translate(-width / 2, -height / 2);
  }
  transform.scale(zoom_x, zoom_y);
  const auto [center_x, center_y] = getOffsetPos();
  transform.translate(snap(visible(width, zoom_x) / 2 - center_x, ceil_x, zoom_x),
                      snap(visible(height, zoom_y) / 2 - center_y, ceil_y, zoom_y));
}

Transform* Camera::getTransform_() {
  Transform* transform = script::make<Transform>();
  applyTo(*transform);
  return transform;
}

SCRIPT_CLASS(Camera) { script::runEmbedded("src/engine/objects/camera.lua"); }
