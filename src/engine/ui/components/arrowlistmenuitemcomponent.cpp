/*
 * Does for a list of entries what the arrow item for numbers does: side padding set in init, and
 * arrows drawn after the base's own drawing.
 */
#include "engine/ui/components/arrowlistmenuitemcomponent.hpp"

void ArrowListMenuItemComponent::init_(Array<Any> entries, Any first, Function changed, Options options) {
  BASE(ListMenuItemComponent, init)(entries, first, changed, options);
  offset = options.offset();
  hide_unfocused_arrows = options.hide_unfocused_arrows();
  setPadding(offset, 0);
}

void ArrowListMenuItemComponent::draw_() {
  BASE(ListMenuItemComponent, draw)();
  drawArrows(hide_unfocused_arrows);
}

SCRIPT_CLASS(ArrowListMenuItemComponent, ListMenuItemComponent) {}
