#include "engine/ui/sizing/fitsizing.hpp"

#include "engine/ui/layouts/layout.hpp"

double FitSizing::fitAlong(Axis axis) {
  const double content = parent->layout->lengthOf(getComponents(), axis) + bothSides(axis, parent->getScaledPadding());
  return with_spare ? content + parent->spareAlong(axis) : content;
}

SCRIPT_CLASS(FitSizing, Sizing) {}
