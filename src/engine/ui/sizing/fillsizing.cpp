/*
 * Takes the larger of what its children need and the room that the layout around it offers.
 * `least` is set before the inherited measuring starts; with no component around it, the fitted
 * size stands.
 */
#include "engine/ui/sizing/fillsizing.hpp"

#include "engine/core/meanwhile.hpp"
#include "engine/ui/layouts/layout.hpp"

double FillSizing::getWidth_() {
  const Meanwhile needed(least, bool(outer()));
  return fillAlong(Axis::across, BASE(FitSizing, getWidth)());
}

double FillSizing::getHeight_() {
  const Meanwhile needed(least, bool(outer()));
  return fillAlong(Axis::down, BASE(FitSizing, getHeight)());
}

Component* FillSizing::outer() { return script::castTo<Component>(parent->parent); }

double FillSizing::fillAlong(Axis axis, double fitting) {
  return outer() ? std::max(fitting, outer()->layout->roomFor(*parent, axis)) : fitting;
}

SCRIPT_CLASS(FillSizing, FitSizing) {}
