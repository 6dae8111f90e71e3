/*
 * Keeps one item of a menu selected and in view. A move goes through setSelected(), which wraps
 * the number round the ends and then tells the old and the new item. Each update reflows first and
 * then adjusts the scroll to the selected item. Items are looked up afresh among the children each
 * time, so the selection is a position, not a particular item.
 */
#include "engine/ui/components/abstractmenucomponent.hpp"

#include "engine/assets/assets.hpp"
#include "engine/objects/stage.hpp"
#include "engine/ui/components/abstractmenuitemcomponent.hpp"
#include "engine/ui/sizing/sizing.hpp"

void AbstractMenuComponent::init_(Sizing* across, Sizing* down, Any options) {
  BASE(Component, init)(across, down, options);
  close_sound = "ui_move";
}

std::vector<AbstractMenuItemComponent*> AbstractMenuComponent::getMenuItems_() {
  std::vector<AbstractMenuItemComponent*> items;
  children.each([&](Object* child) {
    auto* item = script::castTo<AbstractMenuItemComponent>(child);
    if (item && item->parent == this) items.push_back(item);
  });
  return items;
}

AbstractMenuItemComponent* AbstractMenuComponent::itemAt(int index) {
  const auto items = getMenuItems();
  return index >= 1 && index <= std::ssize(items) ? items[index - 1] : nullptr;
}

// --- the selection

void AbstractMenuComponent::setSelected_(int item) {
  const int old_item = std::exchange(selected_item, item);
  keepInBounds();
  // Until the menu has a parent, the selection changes without telling the items, and so without
  // their sound.
  if (parent) updateSelected(old_item);
}

void AbstractMenuComponent::previous_() { setSelected(selected_item - 1); }
void AbstractMenuComponent::next_() { setSelected(selected_item + 1); }

void AbstractMenuComponent::keepInBounds_() {
  const int count = int(getMenuItems().size());
  // Any overshoot lands on the opposite end: of 3 items, 0 becomes 3, and both 4 and 7 become 1.
  // Without items a 0 stays 0, for which itemAt() gives null.
  if (selected_item < 1) selected_item = count;
  if (selected_item > count) selected_item = 1;
}

void AbstractMenuComponent::updateSelected_(int old_item) {
  // Leaving comes first: in a menu with one item both calls reach that item, which has to end up
  // hovered.
  if (auto* left = itemAt(old_item)) left->onHovered(false, false);
  if (auto* reached = itemAt(selected_item)) reached->onHovered(true, false);
}

void AbstractMenuComponent::onFocused_() {
  if (auto* item = itemAt(selected_item)) item->onHovered(true, true);
}

// --- scrolling

AbstractMenuComponent::Number AbstractMenuComponent::scrollToShow(Object& item, Axis axis) {
  if (overflow != Overflow::scroll) return {};
  const double view = along(axis, Pair{width, height});
  const double place = placeAlong(axis, item);
  // The item's place already has the scroll taken off, so adding it back gives a place that
  // doesn't depend on it.
  const double unscrolled = place + along(axis, Pair{scroll_x, scroll_y});
  // A view of 200 and an item at 450 give floor(2.25) * 200 = 400, the start of the third page.
  if (scroll_type == ScrollType::paged) return view > 0 ? std::floor(unscrolled / view) * view : 0;
  if (scroll_type != ScrollType::scroll) return {};
  const double length = along(axis, item.getScaledSize());
  if (length > view) return unscrolled - along(axis, getScaledPadding());  // what shows of it from its start
  if (place < 0) return unscrolled;
  // Puts the item's end at the edge of the view: at 150 with a length of 30 in a view of 100, the
  // scroll becomes 80.
  if (place + length > view) return unscrolled + length - view;
  return {};
}

void AbstractMenuComponent::keepSelectedOnScreen_() {
  Object* item = itemAt(selected_item);
  if (!item) return;
  scroll_x = scrollToShow(*item, Axis::across).value_or(scroll_x);
  scroll_y = scrollToShow(*item, Axis::down).value_or(scroll_y);
}

// --- its life

void AbstractMenuComponent::onAddToStage_(Stage* joined) {
  BASE(Component, onAddToStage)(joined);
  if (getMenuItems().empty()) script::fail("Menu components must have at least one item before becoming active");
  if (open_sound) Assets->playSound(open_sound.get());
}

void AbstractMenuComponent::update_() {
  BASE(Component, update)();
  keepSelectedOnScreen();
}

void AbstractMenuComponent::close_() {
  // Called before remove(), so the callback still finds the menu in its parent.
  if (close_callback) close_callback.call();
  if (close_sound) Assets->playSound(close_sound.get());
  remove();
}

SCRIPT_CLASS(AbstractMenuComponent, Component) {}
