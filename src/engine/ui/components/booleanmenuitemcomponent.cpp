/*
 * Holds a switch's state in `value` and shows it as one of two texts, which choosing it swaps.
 */
#include "engine/ui/components/booleanmenuitemcomponent.hpp"

#include "engine/assets/assets.hpp"
#include "engine/text/text.hpp"
#include "script/resolve.hpp"

void BooleanMenuItemComponent::init_(Any first, Function changed, Options options) {
  initFitting({}, options);
  value = bool(script::resolve(first));
  on_changed = changed;
  on_text = options.on_text();
  off_text = options.off_text();
  text = addText(value ? on_text : off_text);
}

void BooleanMenuItemComponent::onSelected_() {
  Assets->playSound("ui_select");
  value = !value;
  text->setText(value ? on_text : off_text);
  // Called last, so that the callback finds the value and the text already changed.
  if (on_changed) on_changed.call(value);
}

SCRIPT_CLASS(BooleanMenuItemComponent, AbstractMenuItemComponent) {}
