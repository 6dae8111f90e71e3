#include "engine/ui/sizing/fitsizing.hpp"

double FitSizing::fitAlong(Axis axis) {
  const Object::Four padding = parent->getScaledPadding();
  double reach = 0;
  for (Object* child : getComponents()) {
    if (Component::fills(*child, axis)) continue;
    const double start = along(axis, padding) + along(axis, Component::scaledMarginsOf(*child));
    reach = std::max(reach, placeAlong(axis, *child) - start + Component::extentOf(*child, axis));
  }
  return reach + bothSides(axis, padding);
}

SCRIPT_CLASS(FitSizing, Sizing) {}
