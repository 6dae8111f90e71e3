/*
 * Paints a bar as two rectangles, the fill over the background, and works out the filled part
 * afresh at each draw.
 */
#include "engine/ui/components/barcomponent.hpp"

#include "engine/drawing/draw.hpp"
#include "engine/ui/sizing/sizing.hpp"
#include "script/resolve.hpp"

void BarComponent::init_(Any shown, Sizing* across, Sizing* down, Options options) {
  BASE(Component, init)(across, down, options);
  progress = shown;
  vertical = options.vertical();
  background = options.background();
  fill = options.fill();
}

double BarComponent::getProgress_() {
  // A function that answers 1.3 gives a full bar, and -0.2 an empty one.
  return std::clamp(script::resolve(progress).to<double>("the progress of a bar"), 0.0, 1.0);
}

void BarComponent::draw_() {
  const double part = getProgress();
  Draw->setColor(*background);
  Graphics->rectangle("fill", 0, 0, width, height);
  Draw->setColor(*fill);
  // At 0.25 and height 100, the vertical fill starts at 75 and is 25 high.
  if (vertical)
    Graphics->rectangle("fill", 0, height * (1 - part), width, height * part);
  else
    Graphics->rectangle("fill", 0, 0, width * part, height);
}

SCRIPT_CLASS(BarComponent, Component) {}
