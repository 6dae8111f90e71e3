#include "engine/ui/sizing/fillsizing.hpp"

double FillSizing::getWidth_() { return fillAlong(Axis::across, BASE(FitSizing, getWidth)()); }
double FillSizing::getHeight_() { return fillAlong(Axis::down, BASE(FitSizing, getHeight)()); }

double FillSizing::fillAlong(Axis axis, double fitting) {
  Component* around = script::castTo<Component>(parent->parent);
  return around ? std::max(fitting, along(axis, around->getWorkingSize())) : fitting;
}

SCRIPT_CLASS(FillSizing, FitSizing) {}
