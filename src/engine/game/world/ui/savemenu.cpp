/*
 * Lets the player save into one of several slots, or go on to the storage or the recruits. MAIN
 * offers a two by two choice; SAVE lists the slots, OVERWRITE asks before another game is
 * replaced, and SAVED waits for a key. Changes of state go through enter, which resets the cursor
 * and shows the boxes that belong to the state. The slots are read once at the start, and again
 * one by one as they are written.
 */
#include "engine/game/world/ui/savemenu.hpp"

#include "engine/assets/assets.hpp"
#include "engine/game/common/data/inventory.hpp"
#include "engine/game/common/menukeys.hpp"
#include "engine/game/game.hpp"
#include "engine/game/world/ui/dark/darkstoragemenu.hpp"
#include "engine/game/world/ui/recruitmenu.hpp"
#include "engine/game/world/ui/saveslots.hpp"
#include "engine/game/world/world.hpp"
#include "engine/objects/rectangle.hpp"

using namespace menus;

void SaveMenu::init_(Any place) {
  beginScreen();
  marker = place;
  divider_sprite = Assets->getTexture("ui/box/dark/top");
  // Where the divider is an animation and not a single picture, its first frame serves.
  if (!divider_sprite) divider_sprite = Assets->getFrames("ui/box/dark/top").as(Array<Texture*>())[1];
  // The boxes must exist before enter, which sets their visibility.
  addBoxes();
  for (int slot = 1; slot <= slot_count; ++slot) readSlot(slot);
  enter(State::MAIN);
}

void SaveMenu::readSlot(int slot) {
  const save_slots::Slot found = save_slots::read(slot);
  saves.set(slot, found.file);
  unreadable.set(slot, found.unreadable);
}

bool SaveMenu::offersStorage() { return bool(game().inventory->storage_enabled); }
bool SaveMenu::offersRecruits() { return game().getConfig("enableRecruits") && !game().getRecruits(true).empty(); }

void SaveMenu::enter(State next) {
  state = next;
  selected_x = 1;
  // Only here, since in the other states selected_y is the chosen slot and has to survive the
  // question and its answer.
  if (state == State::MAIN) selected_y = 1;
  failed_file.reset();
  main_box->visible = state == State::MAIN;
  save_box->visible = state != State::MAIN;
  overwrite_box->visible = state == State::OVERWRITE;
  updateSaveBoxSize();
}

void SaveMenu::update_() {
  if (state == State::MAIN)
    updateOptions();
  else if (state == State::SAVE)
    updateSlots();
  else if (state == State::OVERWRITE)
    updateQuestion();
  else if (state == State::SAVED && (pressed("confirm") || pressed("cancel")))
    returnToWorld();
  BASE(Object, update)();
}

template <class Other>
void SaveMenu::handOverTo() {
  // The order matters: closing after opening would close the new menu instead of this one.
  returnToWorld();
  game().world->openMenu(script::make<Other>());
}

void SaveMenu::updateOptions() {
  if (pressed("cancel")) return returnToWorld();
  toggleOn(selected_x, "left", "right");
  toggleOn(selected_y, "up", "down");
  if (!pressed("confirm")) return;

  if (selected_y == 1 && selected_x == 1) {
    restart(ui_select);
    // Starts on the running game's slot; a save_id beyond the list starts on the nearest slot.
    selected_y = std::clamp(game().save_id, 1, slot_count);
    saved_file.reset();
    enter(State::SAVE);
  } else if (selected_y == 1) {
    returnToWorld();
  } else if (selected_x == 1) {
    // Without storage, confirm does nothing and the menu stays open; the recruits' option below
    // behaves alike.
    if (offersStorage()) handOverTo<DarkStorageMenu>();
  } else if (offersRecruits()) {
    handOverTo<RecruitMenu>();
  }
}

void SaveMenu::updateSlots() {
  // Moving to another row takes away the notice of a failed save.
  if (moveWithin(selected_y, verticalStep(), return_row)) failed_file.reset();
  const bool cancelled = pressed("cancel");
  if (!cancelled && !pressed("confirm")) return;
  restart(ui_select);
  if (cancelled || selected_y == return_row)
    enter(State::MAIN);
  else if (save_slots::holdsAnotherGame(selected_y))
    enter(State::OVERWRITE);
  else
    saveIntoSelected();
}

void SaveMenu::updateQuestion() {
  if (pressed("cancel")) return enter(State::SAVE);
  toggleOn(selected_x, "left", "right");
  if (pressed("confirm")) selected_x == 1 ? saveIntoSelected() : enter(State::SAVE);
}

void SaveMenu::saveIntoSelected() {
  const int slot = selected_y;
  if (!save_slots::write(slot, marker)) {
    enter(State::SAVE);
    // Set after enter, which clears it. The list stays open with the slot marked, for another try.
    failed_file = slot;
    return restart(ui_cant_select);
  }
  saved_file = slot;
  readSlot(slot);
  Assets->playSound("save");
  enter(State::SAVED);
}

SCRIPT_CLASS(SaveMenu, Object) {}
