#include "engine/ui/components/basicmenucomponent.hpp"

#include "engine/core/state.hpp"
#include "engine/input/input.hpp"
#include "engine/ui/components/abstractmenuitemcomponent.hpp"
#include "engine/ui/sizing/sizing.hpp"

void BasicMenuComponent::init_(Sizing* across, Sizing* down, Options options) {
  BASE(AbstractMenuComponent, init)(across, down, options);
  horizontal = options.horizontal();
  hold = options.hold();
}

void BasicMenuComponent::update_() {
  BASE(AbstractMenuComponent, update)();
  if (!isFocused() || OVERLAY_OPEN) return;
  if (Input->take(horizontal ? "left" : "up", hold)) {
    previous();
  } else if (Input->take(horizontal ? "right" : "down", hold)) {
    next();
  } else if (Input->take("confirm")) {
    if (auto* item = itemAt(selected_item)) item->onSelected();
  } else if (Input->take("cancel")) {
    if (cancel_callback) cancel_callback.call();
  }
}

SCRIPT_CLASS(BasicMenuComponent, AbstractMenuComponent) {}
