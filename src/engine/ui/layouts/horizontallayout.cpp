/*
 * Takes the base's places first, then moves the children on along the row.
 */
#include "engine/ui/layouts/horizontallayout.hpp"

void HorizontalLayout::refresh_() {
  BASE(Layout, refresh)();
  lineUp(Axis::across, calculateTotalSize());
}

void HorizontalLayout::draw_() { drawFreeSpace(Axis::across, calculateTotalSize()); }

SCRIPT_CLASS(HorizontalLayout, Layout) {}
