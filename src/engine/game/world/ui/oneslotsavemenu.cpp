/*
 * Runs the whole exchange of saving into a single slot. A derived menu calls beginBox from its
 * init and drawBox from its draw, and passes in the summary to show. Confirming Save either writes
 * at once or first asks, when the slot holds another game; after a successful write the box only
 * waits to be closed.
 */
#include "engine/game/world/ui/oneslotsavemenu.hpp"

#include "engine/assets/assets.hpp"
#include "engine/game/common/menudrawing.hpp"
#include "engine/game/game.hpp"
#include "engine/game/world/ui/saveslots.hpp"

using namespace menus;

// From the corner of the box.
namespace one_slot {

constexpr double summary_y = -8;
constexpr double level_x = 172;
constexpr double name_width = level_x - 12;
constexpr double room_y = 32;
constexpr Spacing options{46, 180};
constexpr double options_y = 88;
constexpr Point heart{-28, 9};  // from its option

}  // namespace one_slot

void OneSlotSaveMenu::beginBox(std::optional<int> slot, const Any& place, Rect inside) {
  beginScreen();
  box = addFrame(inside);
  marker = place;
  // Without a slot given, the running game's own slot is used.
  save_id = slot.value_or(game().save_id);
  readSlot();
}

void OneSlotSaveMenu::readSlot() {
  const save_slots::Slot found = save_slots::read(save_id);
  saved_file = found.file;
  unreadable = found.unreadable;
}

SaveRecord OneSlotSaveMenu::stored() { return saved_file ? *saved_file : SaveRecord(); }

void OneSlotSaveMenu::update_() {
  if (state != State::SAVED) toggleOn(selected_x, "left", "right");
  // False once saved, so that confirm then closes the menu instead of writing a second time.
  const bool on_save = state != State::SAVED && selected_x == 1;
  const bool confirmed = pressed("confirm");
  // Cancel also leaves from the overwrite question, without a step back to the first choice.
  if (pressed("cancel") || (confirmed && !on_save))
    returnToWorld();
  else if (confirmed && state == State::MAIN && save_slots::holdsAnotherGame(save_id))
    state = State::OVERWRITE;
  else if (confirmed)
    save();
  BASE(Object, update)();
}

void OneSlotSaveMenu::save() {
  save_failed = !save_slots::write(save_id, marker);
  // The state stays as it was, so another confirm tries again, without asking anew if the question
  // was already answered.
  if (save_failed) return restart(ui_cant_select);
  state = State::SAVED;
  // Read back so that the box shows the file just written and not the one it replaced.
  readSlot();
  Assets->playSound("save");
}

void OneSlotSaveMenu::drawBox(const Summary& summary, double heart_scale) {
  using namespace one_slot;
  const SavedTransform saved;
  Graphics->translate(box->x, box->y);
  useFont();
  usePalette(state == State::SAVED ? "world_text_selected" : "world_text");
  printSqueezed(summary.name, 0, summary_y, name_width);
  print(save_slots::levelText(summary.level), level_x, summary_y);
  printRight(summary.time, box->width, summary_y);
  // Later notices win: a failed write hides the overwrite question, which hides the room's name or
  // the word of a damaged file.
  std::string notice = unreadable ? "Unreadable file." : stored().room_name().value_or("");
  if (state == State::OVERWRITE) notice = "Overwrite Slot " + std::to_string(save_id) + "?";
  printSqueezed(save_failed ? "Could not save." : notice, 0, room_y, box->width);

  if (state == State::SAVED) {
    print("File saved.", options.at(1), options_y);
  } else {
    print("Save", options.at(1), options_y);
    print("Return", options.at(2), options_y);
    drawHeart(options.at(selected_x) + heart.x, options_y + heart.y, heart_scale);
  }
  Draw->setColor();
}
