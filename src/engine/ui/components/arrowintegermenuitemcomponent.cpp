/*
 * Adds arrows to a number item: init keeps `offset` of padding at each side for them, and draw
 * paints them after the base has drawn.
 */
#include "engine/ui/components/arrowintegermenuitemcomponent.hpp"

void ArrowIntegerMenuItemComponent::init_(double from, double to, Any first, Function changed, Options options) {
  BASE(IntegerMenuItemComponent, init)(from, to, first, changed, options);
  offset = options.offset();
  hide_unfocused_arrows = options.hide_unfocused_arrows();
  setPadding(offset, 0);
}

void ArrowIntegerMenuItemComponent::draw_() {
  BASE(IntegerMenuItemComponent, draw)();
  drawArrows(hide_unfocused_arrows);
}

SCRIPT_CLASS(ArrowIntegerMenuItemComponent, IntegerMenuItemComponent) {}
