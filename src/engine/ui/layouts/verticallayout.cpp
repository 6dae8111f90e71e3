/*
 * Takes the base's places first, then moves the children on down the column.
 */
#include "engine/ui/layouts/verticallayout.hpp"

void VerticalLayout::refresh_() {
  BASE(Layout, refresh)();
  lineUp(Axis::down, calculateTotalSize());
}

void VerticalLayout::draw_() { drawFreeSpace(Axis::down, calculateTotalSize()); }

SCRIPT_CLASS(VerticalLayout, Layout) {}
