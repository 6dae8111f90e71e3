/*
 * Draws four line rectangles around a component, whose padding of 4 keeps its content off them.
 */
#include "engine/ui/components/mainmenuboxcomponent.hpp"

#include "engine/drawing/draw.hpp"
#include "engine/ui/sizing/sizing.hpp"

void MainMenuBoxComponent::init_(Sizing* across, Sizing* down, Any options) {
  BASE(Component, init)(across, down, options);
  setPadding(4);
}

void MainMenuBoxComponent::draw_() {
  BASE(Component, draw)();
  const LineWidth thin(1);
  Draw->setColor(getDrawColor());
  // At width 100 they span 0 to 101, -1 to 101, -2 to 103 and -3 to 103.
  for (const auto& [out, larger] : {std::pair(0, 1), {1, 2}, {2, 5}, {3, 6}})
    Graphics->rectangle("line", -out, -out, width + larger, height + larger);
}

SCRIPT_CLASS(MainMenuBoxComponent, Component) {}
