/*
 * Turns key presses into cursor moves, a choice or a cancel. The tests form one chain, so previous
 * wins over next, and a direction over confirm.
 */
#include "engine/ui/components/basicmenucomponent.hpp"

#include "engine/core/state.hpp"
#include "engine/input/input.hpp"
#include "engine/ui/components/abstractmenuitemcomponent.hpp"
#include "engine/ui/sizing/sizing.hpp"

// Also scripts' components leave it alone then.
static bool takePress(const char* action, bool repeatable = false) {
  if (!Input->take(action, repeatable)) return false;
  Input->clear(action);
  return true;
}

void BasicMenuComponent::init_(Sizing* across, Sizing* down, Options options) {
  BASE(AbstractMenuComponent, init)(across, down, options);
  horizontal = options.horizontal();
  hold = options.hold();
}

void BasicMenuComponent::update_() {
  BASE(AbstractMenuComponent, update)();
  // Tested after the base's update, so a focus that moved during it already counts here.
  if (!isFocused() || OVERLAY_OPEN) return;
  if (takePress(horizontal ? "left" : "up", hold)) {
    previous();
  } else if (takePress(horizontal ? "right" : "down", hold)) {
    next();
  } else if (takePress("confirm")) {
    // The cursor may stand on no item, as in an empty menu; the press is used up all the same.
    if (auto* item = itemAt(selected_item)) item->onSelected();
  } else if (takePress("cancel")) {
    if (cancel_callback) cancel_callback.call();
  }
}

SCRIPT_CLASS(BasicMenuComponent, AbstractMenuComponent) {}
