/*
 * Shows one slot in a box: the name and level come from the stored file, or are "[EMPTY]" and 0
 * where it has none.
 */
#include "engine/game/world/ui/simplesavemenu.hpp"

#include "engine/game/game.hpp"
#include "engine/game/world/ui/saveslots.hpp"

void SimpleSaveMenu::init_(std::optional<int> slot, Any place) {
  constexpr platform::Rect inside{132, 130, 376, 112};
  beginBox(slot, place, inside);
}

void SimpleSaveMenu::draw_() {
  const SaveRecord file = stored();
  drawBox({file.name().value_or("[EMPTY]"), file.level().value_or(0), save_slots::longTime(game().playtime)}, 1);
  BASE(Object, draw)();
}

SCRIPT_CLASS(SimpleSaveMenu, Object) {}
