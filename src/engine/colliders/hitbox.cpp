/*
 * Gives a hitbox its place and size, carries its four corners into another collider's space, and
 * draws it.
 */
#include "engine/colliders/hitbox.hpp"

#include "engine/drawing/graphics.hpp"

void Hitbox::init_(Object* of, Number x, Number y, Number wide, Number high, Any mode) {
  BASE(Collider, init)(of, x, y, mode);
  width = wide.value_or(0);
  height = high.value_or(0);
}

platform::Points Hitbox::getShapeFor_(Collider& other) {
  platform::Points corners{{x, y}, {x + width, y}, {x + width, y + height}, {x, y + height}};
  other.bring(*this, corners);
  return corners;
}

void Hitbox::paint(bool fill) {
  // A side shorter than 1 is drawn as 1 with its sign kept, so that an empty hitbox still shows:
  // 0.3 and 0 become 1, -0.3 becomes -1.
  const auto visible = [](double size) { return std::abs(size) >= 1 ? size : size < 0 ? -1 : 1; };
  Graphics->rectangle(fill ? "fill" : "line", x, y, visible(width), visible(height));
}

SCRIPT_CLASS(Hitbox, Collider) {}
