/*
 * Runs the three save slots as a small state machine. The state says what confirming a slot means:
 * to play, copy or erase it. While focused_button is set, that slot has a question open and the
 * keys answer it; copied_button is the source already picked for a copy. Confirm leads to one of
 * the choose methods, which refuses, asks or acts, and answer carries out what was asked. Finished
 * or cancelled tasks go through endTask, which clears both pointers and returns to SELECT.
 */
#include "engine/menu/mainmenufileselect.hpp"

#include "engine/core/report.hpp"
#include "engine/core/vantora.hpp"
#include "engine/game/common/data/capitals.hpp"
#include "engine/input/input.hpp"
#include "engine/menu/mainmenustate.hpp"
#include "engine/menu/objects/filebutton.hpp"
#include "engine/objects/stage.hpp"

using namespace mainmenu;

namespace {

constexpr Point slots_mod_name{16, 8};
constexpr Point slots_title{80, 60};
constexpr Rect first_slot{110, 110, 422, 82};
constexpr double slot_step = 90;
constexpr int slot_count = 3;

// One row past the slots, where getSelectedFile finds no button. Confirming and placing the heart
// both tell the words from the slots by that.
constexpr int words_row = slot_count + 1;
enum SlotWord { copy_word = 1, erase_word, back_word };
// The words stand 172 apart: at 108, 280 and 452.
Point slotWordPlace(int word) { return {108 + (word - 1.0) * 172, 384}; }

constexpr double result_time = 3;
constexpr Color copy_source_color{1, 1, 0.5};
constexpr Color erase_warning_color{1, 0, 0};

std::string fileOfSlot(const FileButton& slot) { return "file_" + std::to_string(slot.id); }

// Turns a std::runtime_error into a warning and false, so that a bad file can't end the menu.
// Other exceptions pass through.
bool attemptOnSlot(const std::string& what, const std::function<void()>& work) try {
  work();
  return true;
} catch (const std::runtime_error& error) {
  warn("A save file can't be " + what + ": " + error.what());
  return false;
}

}  // namespace

// --- entering and leaving

void MainMenuFileSelect::onEnter_(Screen from, Rest) {
  // The naming screen only hid the slots, so they are shown again with the same mod, cursor and
  // state, and nothing is read anew.
  if (from == Screen::FILENAME) {
    container->visible = container->active = true;
    return;
  }
  mod = menu->selected_mod.get();
  // These point at slots of an earlier visit, so they are cleared before addSlots makes new ones.
  focused_button = copied_button = nullptr;
  selected_x = selected_y = erase_stage = 1;
  setState(State::SELECT);
  addSlots();
  updateSelected();
}

void MainMenuFileSelect::onLeave_(Screen to) {
  container->visible = container->active = false;
  // The naming screen may come back here and also uses the picked row, so the slots outlive that
  // change of screen alone.
  if (to != Screen::FILENAME) container->remove();
}

void MainMenuFileSelect::addSlots() {
  container = menu->stage->addChild(*script::make<Object>());
  container->setLayer(MainMenuState::screen_layer);
  files.clear();
  for (int number = 1; number <= slot_count; ++number) {
    FileButton* slot =
        script::make<FileButton>(this, number, nullptr, first_slot.x, first_slot.y + (number - 1) * slot_step,
                                 first_slot.width, first_slot.height);
    container->addChild(*slot);
    files.add(slot);
    readSlot(*slot);
  }
}

void MainMenuFileSelect::readSlot(FileButton& slot) {
  // Emptied first, so a slot without a file, or one whose reading throws, doesn't keep old data.
  slot.setData();
  if (!Vantora->hasSaveFile(slot.id, mod->id())) return;
  attemptOnSlot("read", [&] { slot.setData(Vantora->loadData(fileOfSlot(slot), mod->id()).as<Table>()); });
  // The file does exist at this point, so no data means that it couldn't be read. The mark keeps
  // it from passing for an empty slot, which would be started as a new game.
  if (!slot.data) slot.showAsDamaged();
}

void MainMenuFileSelect::goBack() {
  // With a target mod there is no list of mods to go back to.
  if (*TARGET_MOD)
    menu->returnToTitle("play");
  else
    menu->setState(Screen::MODSELECT);
}

void MainMenuFileSelect::setState_(State next, Message result) {
  // Called without a result, this also removes a message that is still showing.
  setResultText(result);
  state = next;
}

void MainMenuFileSelect::setResultText_(Message text) {
  result_text = text;
  result_timer = result_time;
}

// --- keys

void MainMenuFileSelect::onKeyPressed_(std::string key, bool is_repeat) {
  // Repeats are dropped so that a held confirm key can't answer the question it has just opened.
  // Once the mod is loading, no key counts.
  if (is_repeat || state == State::TRANSITIONING) return;
  if (Input->isCancel(key))
    cancel();
  else if (Input->isConfirm(key))
    confirm();
  else if (focused_button)
    moveWithin(focused_button->selected_choice, horizontalStep(key), 2);
  else
    moveCursor(key);
}

void MainMenuFileSelect::moveCursor(const std::string& key) {
  // The row moves first, and the column then follows the new row. On a slot it falls back to 1, so
  // coming down again starts at the first word.
  moveWithin(selected_y, verticalStep(key), words_row);
  if (selected_y == words_row)
    moveWithin(selected_x, horizontalStep(key), int64_t(bottomWords().size()));
  else
    selected_x = 1;
}

// One step back.
void MainMenuFileSelect::cancel() {
  play("ui_cancel");
  if (focused_button || copied_button) {
    // Read before dropSource clears the pointer: the cursor returns to the source, and the state
    // stays COPY so that another can be picked. An open erase question is likewise just closed,
    // and a second cancel ends the task.
    if (copied_button) selected_y = copied_button->id;
    dropQuestion();
    dropSource();
  } else if (state == State::SELECT) {
    goBack();
  } else {
    endTask();
  }
}

void MainMenuFileSelect::confirm() {
  FileButton* slot = getSelectedFile();
  if (focused_button)
    answer(focused_button->selected_choice == 1);
  else if (!slot)
    chooseWord();
  else if (state == State::COPY)
    chooseToCopy(*slot);
  else if (state == State::ERASE)
    chooseToErase(*slot);
  else
    chooseToPlay(*slot);
}

void MainMenuFileSelect::chooseWord() {
  play("ui_select");
  // While copying or erasing, the one word shown is "Cancel".
  if (state != State::SELECT) return endTask();
  if (selected_x == back_word) return goBack();
  setState(selected_x == copy_word ? State::COPY : State::ERASE);
  // Only after the line above, which still needs to know the chosen word.
  selected_x = selected_y = 1;
}

void MainMenuFileSelect::chooseToPlay(FileButton& slot) {
  if (slot.damaged) return refuse("It can't be read.");
  ask(slot, slot.data ? "Continue" : "Start", "Back");
}

void MainMenuFileSelect::chooseToCopy(FileButton& slot) {
  // The order matters: the source itself is refused before it could be asked about as a full
  // target. A target is judged by holdsFile, a source by its data, because only what was read can
  // be copied.
  if (&slot == copied_button) return refuse("You can't copy there.");
  if (copied_button && slot.holdsFile()) return ask(slot, "Yes", "No", "Copy over this file?");
  if (copied_button) return copyTo(slot);
  if (!slot.data) return refuse("It can't be copied.");
  play("ui_select");
  copied_button = &slot;
  slot.setColor(copy_source_color);
  selected_y = 1;
}

void MainMenuFileSelect::chooseToErase(FileButton& slot) {
  if (!slot.holdsFile()) return refuse("There's nothing to erase.");
  ask(slot, "Yes", "No", "Erase this file?");
}

void MainMenuFileSelect::refuse(const char* reason) {
  play("ui_cancel");
  setResultText(reason);
}

// --- questions

void MainMenuFileSelect::ask(FileButton& slot, const char* first, const char* second, const Message& prompt) {
  play("ui_select");
  focused_button = &slot;
  slot.setChoices(FileButton::Answers{first, second}, prompt);
}

void MainMenuFileSelect::answer(bool first) {
  FileButton& slot = *focused_button;
  if (!first) {
    play("ui_select");
    // A "no" to playing just closes the question; in the other states it ends the whole task.
    state == State::SELECT ? dropQuestion() : endTask();
  } else if (state == State::SELECT) {
    start(slot);
  } else if (state == State::COPY) {
    copyTo(slot);
  } else if (erase_stage == 1) {
    // The first "yes" only raises the stage and asks again in red; the second one gets to erase.
    erase_stage = 2;
    slot.setColor(erase_warning_color);
    ask(slot, "Yes!", "No!", "Really erase it?");
  } else {
    erase(slot);
  }
}

void MainMenuFileSelect::dropQuestion() {
  // Reset even when no question is open, so that an erase always starts with its first question.
  erase_stage = 1;
  if (!focused_button) return;
  focused_button->setChoices();
  focused_button->setColor(white);
  focused_button = nullptr;
}

void MainMenuFileSelect::dropSource() {
  if (copied_button) copied_button->setColor(white);
  copied_button = nullptr;
}

// Copying or erasing is over, and the cursor is on the word that began it.
void MainMenuFileSelect::endTask(const Message& result) {
  dropQuestion();
  dropSource();
  // The state still names the task here, so this must come before setState.
  selected_x = state == State::COPY ? copy_word : erase_word;
  selected_y = words_row;
  setState(State::SELECT, result);
}

// --- what is done with a file

void MainMenuFileSelect::start(FileButton& slot) {
  play("ui_select");
  if (!slot.data && mod->asksForName()) {
    // Closed now, or the question would still be open on returning from the naming screen.
    dropQuestion();
    return menu->setState(Screen::FILENAME);
  }
  std::optional<std::string> name;
  // A name is passed only for a new file, with the setting on and a default that isn't empty.
  if (!slot.data && Vantora->setting("skipNameEntry") && !mod->defaultName().empty()) name = mod->defaultName();
  // If the mod doesn't start, the question stays open and can be answered again.
  if (menu->startMod(*mod, slot.id, name)) setState(State::TRANSITIONING);
}

// The source is read again: it may be gone or damaged by now, and then the slot keeps what it has.
void MainMenuFileSelect::copyTo(FileButton& slot) {
  readSlot(*copied_button);
  const auto write = [&] { Vantora->saveData(fileOfSlot(slot), *copied_button->data, mod->id()); };
  // The check comes first because write dereferences the data.
  const bool copied = copied_button->data && attemptOnSlot("copied", write);
  play(copied ? "ui_spooky_action" : "ui_cancel");
  // Read back from the file, so the slot shows what is stored, whether or not the copy worked.
  readSlot(slot);
  endTask(copied ? "Copy complete." : "It can't be copied.");
}

void MainMenuFileSelect::erase(FileButton& slot) {
  attemptOnSlot("erased", [&] { Vantora->eraseData(fileOfSlot(slot), mod->id()); });
  // The outcome is judged by what is found now, not by whether erasing threw: a slot that still
  // holds a file has failed.
  readSlot(slot);
  play(slot.holdsFile() ? "ui_cancel" : "ui_spooky_action");
  endTask(slot.holdsFile() ? "It can't be erased." : "Erase complete.");
}

// --- each tick

void MainMenuFileSelect::update_() {
  result_timer = utils::approach(result_timer, 0, *DT);
  // An empty message lets getTitle fall back to the text for the state.
  if (result_timer == 0) result_text.reset();
  updateSelected();
  const auto [x, y] = getHeartPos();
  menu->aimHeart({x, y});
}

void MainMenuFileSelect::updateSelected_() {
  // The source of a copy stays marked while the cursor looks for a target.
  for (FileButton* slot : files) slot->selected = slot->id == selected_y || slot == copied_button;
}

MainMenuScreen::Pair MainMenuFileSelect::getHeartPos_() {
  if (FileButton* slot = getSelectedFile()) {
    const auto [x, y] = slot->getHeartPos();
    // The slot gives the place relative to itself, but the menu's heart is aimed in screen
    // coordinates.
    return slot->localToScreenPos(x, y);
  }
  const Point heart = heartBeside(slotWordPlace(selected_x));
  return {heart.x, heart.y};
}

std::string MainMenuFileSelect::getTitle_() {
  // A message goes before all else; after that the text follows the step of the task.
  if (result_text) return *result_text;
  if (state == State::ERASE) return "Choose a file to erase.";
  if (state != State::COPY) return "Please select a file.";
  if (!copied_button) return "Choose a file to copy.";
  return focused_button ? "The file will be overwritten." : "Choose a file to copy to.";
}

std::vector<std::string> MainMenuFileSelect::bottomWords() const {
  // The number of words bounds the cursor in moveCursor, and the order of the three must be that
  // of SlotWord.
  if (state == State::COPY || state == State::ERASE) return {"Cancel"};
  return {"Copy", "Erase", "Back"};
}

void MainMenuFileSelect::drawModName() { print(capitals(mod->shownName()), slots_mod_name); }

void MainMenuFileSelect::draw_() {
  drawModName();
  print(getTitle(), slots_title);
  int position = 0;
  for (const std::string& word : bottomWords()) {
    ++position;
    print(word, slotWordPlace(position), selected_y == words_row && selected_x == position ? white : dimming);
  }
}

SCRIPT_CLASS(MainMenuFileSelect, MainMenuScreen) {}
