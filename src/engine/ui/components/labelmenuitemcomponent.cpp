/*
 * Lays a text and another item out at the two ends of a row. The row has no action of its own:
 * hovering, choosing and focusing it are passed on to the item.
 */
#include "engine/ui/components/labelmenuitemcomponent.hpp"

#include "engine/text/text.hpp"
#include "engine/ui/layouts/horizontallayout.hpp"
#include "engine/ui/sizing/fillsizing.hpp"

constexpr const char* label_in_itself = "a label row that is its own child";
constexpr double label_distance = 16;

void LabelMenuItemComponent::init_(Any label, AbstractMenuItemComponent& item, Sizing* across, Sizing* down,
                                   Any options) {
  if (!across) across = script::make<FillSizing>();
  if (!down) down = script::make<FitSizing>();
  // The base gets an empty function, since choosing the row goes to the child.
  BASE(AbstractMenuItemComponent, init)(across, down, Function(), options);
  setLayout(*script::make<HorizontalLayout>(Layout::Options().align("space-between")));
  text = addText(label);
  child = &item;
  if (!item.parent) addChild(item);
}

void LabelMenuItemComponent::onHovered_(bool hovered, bool from_focused) {
  // Guards against a row whose chain of children leads back to itself, where these calls would go
  // round without end.
  const script::Level level(label_in_itself);
  child->onHovered(hovered, from_focused);
}

void LabelMenuItemComponent::onSelected_() {
  const script::Level level(label_in_itself);
  child->onSelected();
}

void LabelMenuItemComponent::setFocused_() {
  const script::Level level(label_in_itself);
  child->setFocused();
}

// Only the distance across matters, as label and item stand side by side.
double LabelMenuItemComponent::spareAlong(Axis axis) { return axis == Axis::across ? label_distance : 0; }

SCRIPT_CLASS(LabelMenuItemComponent, AbstractMenuItemComponent) {}
