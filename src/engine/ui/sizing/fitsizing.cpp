/*
 * Adds up children, spare and padding. Under `least` the spare is left out, and a component that
 * cuts off counts its padding alone.
 */
#include "engine/ui/sizing/fitsizing.hpp"

#include "engine/ui/layouts/layout.hpp"

double FitSizing::fitAlong(Axis axis) {
  const double around = bothSides(axis, parent->getScaledPadding());
  if (least && parent->cutsOff()) return around;
  const double spare = least ? 0 : parent->spareAlong(axis);
  return parent->layout->lengthOf(getComponents(), axis) + spare + around;
}

SCRIPT_CLASS(FitSizing, Sizing) {}
