/*
 * Fills its area with the fountain's bg_color, or with a hue that its own clock turns in update_.
 */
#include "engine/game/world/events/fountainfloor.hpp"

#include "engine/core/state.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/game/world/events/darkfountain.hpp"
#include "engine/objects/stage.hpp"

void FountainFloor::init_(Any at_x, Any at_y, Any shape) {
  BASE(Event, init)(at_x, at_y, shape);
  setColor(0, 1, 0);
}

void FountainFloor::postLoad_() {
  // A fountain that was set beforehand is kept.
  if (!stage || fountain) return;
  const std::vector<DarkFountain*> fountains = stage->getAll<DarkFountain>();
  if (!fountains.empty()) fountain = fountains.front();
}

void FountainFloor::update_() {
  BASE(Event, update)();
  siner += DTMULT;
  const Color own = DarkFountain::hueColor(siner / 4, 255, 120 + 40 * std::sin(siner / 16));
  setColor(own.r, own.g, own.b);
}

void FountainFloor::draw_() {
  // Read at each draw, so what a cutscene does to bg_color shows here too.
  if (fountain) Draw->setColor(*fountain->bg_color);
  Graphics->rectangle("fill", 0, 0, width, height);
}

SCRIPT_CLASS(FountainFloor, Event) {}
