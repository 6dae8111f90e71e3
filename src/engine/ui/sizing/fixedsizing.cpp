/*
 * Stores both numbers at init, a missing height taking the width's value.
 */
#include "engine/ui/sizing/fixedsizing.hpp"

void FixedSizing::init_(double across, Number down) {
  BASE(Sizing, init)();
  width = across;
  height = down.value_or(across);
}

SCRIPT_CLASS(FixedSizing, Sizing) {}
