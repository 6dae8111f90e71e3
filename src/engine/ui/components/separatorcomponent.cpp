/*
 * Draws a line along the middle of a strip that has a fixed thickness one way and fills its parent
 * the other way.
 */
#include "engine/ui/components/separatorcomponent.hpp"

#include "engine/drawing/draw.hpp"
#include "engine/ui/sizing/fillsizing.hpp"
#include "engine/ui/sizing/fixedsizing.hpp"

constexpr double separator_thickness = 8;  // the line takes the middle half

void SeparatorComponent::init_(Options options) {
  Sizing* across = script::make<FillSizing>();
  Sizing* down = script::make<FixedSizing>(separator_thickness);
  // The sizings are made for a horizontal line, so a vertical one swaps them.
  if (options.vertical()) std::swap(across, down);
  BASE(Component, init)(across, down, options);
  vertical = options.vertical();
}

void SeparatorComponent::draw_() {
  constexpr double middle = separator_thickness / 2;
  const LineWidth thick(separator_thickness / 2);
  Draw->setColor(Color());
  // Centred on 4 and 4 thick, the line covers 2 to 6 of the strip's 8.
  Graphics->line(vertical ? Rest{middle, 0, middle, height} : Rest{0, middle, width, middle});
}

SCRIPT_CLASS(SeparatorComponent, Component) {}
