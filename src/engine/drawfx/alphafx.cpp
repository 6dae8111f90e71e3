/*
 * Draws the finished picture with a single alpha. At exactly 1 it counts as inactive, since it
 * would change nothing.
 */
#include "engine/drawfx/alphafx.hpp"

void AlphaFX::init_(Number given, Number priority) {
  BASE(FXBase, init)(priority.value_or(100));
  alpha = given.value_or(1);
}

bool AlphaFX::isActive_(Object* object) { return BASE(FXBase, isActive)(object) && alpha != 1; }

void AlphaFX::draw_(Canvas& texture, Object*) {
  Draw->setColor(1, 1, 1, alpha);
  Draw->drawCanvas(&texture);
}

SCRIPT_CLASS(AlphaFX, FXBase) {}
