/*
 * Adds a UIBox as a child to serve as the frame, and takes its border as padding so that the
 * content stays inside. The box is kept out of the placed components, and update fits it to the
 * current size.
 */
#include "engine/ui/components/boxcomponent.hpp"

#include "engine/game/common/boxes/uibox.hpp"
#include "engine/ui/sizing/sizing.hpp"

void BoxComponent::init_(Sizing* across, Sizing* down, Options options) {
  BASE(Component, init)(across, down, options);
  box = script::make<UIBox>(0, 0, 0, 0, options.skin());
  box->layer = -1;
  addChild(*box);
  const auto [border_x, border_y] = box->getBorder();
  setPadding(border_x, border_y);
}

std::vector<Object*> BoxComponent::getComponents_() {
  std::vector<Object*> placed = BASE(Component, getComponents)();
  std::erase(placed, static_cast<Object*>(box));
  return placed;
}

void BoxComponent::update_() {
  BASE(Component, update)();
  const auto [border_x, border_y] = box->getBorder();
  box->setPosition(border_x, border_y);
  // At width 200 and a border of 20, the box is 160 wide.
  box->setSize(width - 2 * border_x, height - 2 * border_y);
}

SCRIPT_CLASS(BoxComponent, Component) {}
