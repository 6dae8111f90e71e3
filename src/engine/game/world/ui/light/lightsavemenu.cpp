/*
 * Saves from the light world through OneSlotSaveMenu, which handles keys and state; each draw
 * reads the stored record again, with "Tolan" and level 1 for missing values.
 */
#include "engine/game/world/ui/light/lightsavemenu.hpp"

#include "engine/assets/assets.hpp"
#include "engine/game/world/ui/saveslots.hpp"

void LightSaveMenu::init_(std::optional<int> slot, Any place) {
  constexpr platform::Rect inside{136, 142, 368, 114};
  beginBox(slot, place, inside);
  heart_sprite = Assets->getTexture("player/heart_menu");
}

void LightSaveMenu::draw_() {
  const SaveRecord file = stored();
  drawBox({file.name().value_or("Tolan"), file.level().value_or(1), save_slots::shortTime(file.playtime())}, 2);
  BASE(Object, draw)();
}

SCRIPT_CLASS(LightSaveMenu, Object) {}
