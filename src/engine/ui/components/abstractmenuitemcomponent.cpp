/*
 * Gives a menu entry its reactions: it notes whether the cursor is on it, plays the sounds, and
 * runs its callback when chosen. Subclasses build on initFitting() and addText().
 */
#include "engine/ui/components/abstractmenuitemcomponent.hpp"

#include "engine/assets/assets.hpp"
#include "engine/text/text.hpp"
#include "engine/ui/sizing/fitsizing.hpp"

void AbstractMenuItemComponent::init_(Sizing* across, Sizing* down, Function on_chosen, Any options) {
  BASE(Component, init)(across, down, options);
  callback = on_chosen;
}

void AbstractMenuItemComponent::initFitting(const Function& on_chosen, const Any& options) {
  BASE(AbstractMenuItemComponent, init)(script::make<FitSizing>(), script::make<FitSizing>(), on_chosen, options);
}

Text* AbstractMenuItemComponent::addText(const Any& given) {
  Text* text = given.object<Text>();
  if (!text) text = script::make<Text>(given.to<std::string>("the text of a menu item"));
  addChild(*text);
  return text;
}

void AbstractMenuItemComponent::onHovered_(bool hovered, bool from_focused) {
  selected = hovered;
  // Only the item that is reached makes a sound, so a move that tells two items is heard once.
  if (hovered && !from_focused) Assets->playSound("ui_move");
}

void AbstractMenuItemComponent::onSelected_() {
  Assets->playSound("ui_select");
  // Gets the item itself, so one function can serve several entries.
  if (callback) callback.call(this);
}

SCRIPT_CLASS(AbstractMenuItemComponent, Component) {}
