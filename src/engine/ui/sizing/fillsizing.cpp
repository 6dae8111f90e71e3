#include "engine/ui/sizing/fillsizing.hpp"

#include "engine/core/meanwhile.hpp"
#include "engine/ui/layouts/layout.hpp"

double FillSizing::getWidth_() {
  const Meanwhile least(with_spare, false);
  return fillAlong(Axis::across, BASE(FitSizing, getWidth)());
}

double FillSizing::getHeight_() {
  const Meanwhile least(with_spare, false);
  return fillAlong(Axis::down, BASE(FitSizing, getHeight)());
}

double FillSizing::fillAlong(Axis axis, double least) {
  Component* outer = script::castTo<Component>(parent->parent);
  return outer ? std::max(least, outer->layout->roomFor(*parent, axis)) : least;
}

SCRIPT_CLASS(FillSizing, FitSizing) {}
