/*
 * Wraps an object as a menu item and keeps 28 free at its left for a heart, which draw paints.
 * When it is added to an EasingSoulMenuComponent it gives up both the room and the heart, because
 * that menu moves one itself.
 */
#include "engine/ui/components/soulmenuitemcomponent.hpp"

#include "engine/assets/assets.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/objects/easingsoul.hpp"
#include "engine/ui/components/easingsoulmenucomponent.hpp"

constexpr double soul_item_room = 28, soul_item_heart_y = 10;

void SoulMenuItemComponent::init_(Object* child, Function on_chosen, Any options) {
  initFitting(on_chosen, options);
  if (child) addChild(*child);
  setPadding(soul_item_room, 0, 0, 0);
}

void SoulMenuItemComponent::onAdd_(Object* to) {
  BASE(AbstractMenuItemComponent, onAdd)(to);
  if (!script::castTo<EasingSoulMenuComponent>(to)) return;
  setPadding(0);
  draw_soul = false;
}

void SoulMenuItemComponent::draw_() {
  BASE(AbstractMenuItemComponent, draw)();
  Component* menu = script::castTo<Component>(parent);
  // The heart also goes while the menu lacks the focus, such as when another item is being edited.
  if (!draw_soul || !selected || !menu || !menu->isFocused()) return;
  Draw->setColor(menuHeartColor());
  Draw->draw(Assets->getTexture("player/heart_menu"), 0, soul_item_heart_y, 0, 2, 2);
}

SCRIPT_CLASS(SoulMenuItemComponent, AbstractMenuItemComponent) {}
