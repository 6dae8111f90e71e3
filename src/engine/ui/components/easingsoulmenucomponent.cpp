/*
 * Eases a heart and the scrolling towards targets. keepSelectedOnScreen works the targets out from
 * the selected item, and update glides to them. The heart is either a sprite of this menu's own,
 * or a soul given from outside that is steered only while this menu has the focus.
 */
#include "engine/ui/components/easingsoulmenucomponent.hpp"

#include "engine/objects/easingsoul.hpp"
#include "engine/ui/components/abstractmenuitemcomponent.hpp"
#include "engine/ui/sizing/sizing.hpp"

void EasingSoulMenuComponent::init_(Sizing* across, Sizing* down, Options options) {
  BASE(BasicMenuComponent, init)(across, down, options);
  soul = options["soul"].to<EasingSoul*>("the key soul");
  if (!soul) addOwnHeart();
  // With the default offset of -28, this leaves 28 at the left for the heart.
  setPadding(-soul_offset_x, 0, 0, 0);
}

void EasingSoulMenuComponent::addOwnHeart() {
  soul_sprite = makeMenuHeart(soul_target_x, soul_target_y);
  soul_sprite->layer = 100;
  addChild(*soul_sprite);
}

std::vector<Object*> EasingSoulMenuComponent::getComponents_() {
  std::vector<Object*> placed = BASE(BasicMenuComponent, getComponents)();
  // update moves the heart, so it isn't placed with the items. With a shared soul there is no
  // sprite to take out.
  std::erase(placed, static_cast<Object*>(soul_sprite));
  return placed;
}

// The heart aims at where the item will stand once the scrolling has arrived.
void EasingSoulMenuComponent::keepSelectedOnScreen_() {
  AbstractMenuItemComponent* item = itemAt(selected_item);
  if (!item) return;
  scroll_target_x = scrollToShow(*item, Axis::across).value_or(scroll_target_x);
  scroll_target_y = scrollToShow(*item, Axis::down).value_or(scroll_target_y);
  // What is still to be scrolled comes off the item's present place. An item at 200 with 50 left
  // to scroll will stand at 150, so the heart aims at 122 if the item adds no offset.
  soul_target_x = item->x - (scroll_target_x - scroll_x) + item->soul_offset_x + soul_offset_x;
  soul_target_y = item->y - (scroll_target_y - scroll_y) + item->soul_offset_y + soul_offset_y;
  if (!soul || !isFocused()) return;
  // The shared soul has another parent, so the target is turned into that parent's coordinates.
  const auto [to_x, to_y] = getRelativePos(soul_target_x, soul_target_y, soul->parent);
  soul->setTarget(to_x, to_y);
}

void EasingSoulMenuComponent::update_() {
  BASE(BasicMenuComponent, update)();
  if (soul_sprite) {
    soul_sprite->x = glide(soul_sprite->x, soul_target_x);
    soul_sprite->y = glide(soul_sprite->y, soul_target_y);
  }
  scroll_x = glide(scroll_x, scroll_target_x);
  scroll_y = glide(scroll_y, scroll_target_y);
  if (soul && isFocused()) soul->moveSoul();
}

SCRIPT_CLASS(EasingSoulMenuComponent, BasicMenuComponent) {}
