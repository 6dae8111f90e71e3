/*
 * Lets the player look through the key bindings, page by page, and change them for the keyboard or
 * a gamepad. Control moves between three stages: choosing a row, choosing one of an action's
 * slots, and waiting for the new key. A confirmed action leads to its slots, a confirmed slot
 * starts the wait, and a binding, a cancel or a timeout leads back to the rows through
 * returnToRows. Input holds the bindings themselves; the screen reads them anew for each drawing
 * and has them saved when it closes.
 */
#include "engine/menu/mainmenucontrols.hpp"

#include "engine/core/escape.hpp"
#include "engine/core/state.hpp"
#include "engine/game/common/data/capitals.hpp"
#include "engine/input/input.hpp"
#include "engine/menu/mainmenustate.hpp"
#include "engine/mods/mods.hpp"
#include "utils/texts.hpp"

using namespace mainmenu;

namespace {

constexpr MainMenuScrollingScreen::Window controls_window{120, 112, 460, 10};
constexpr double controls_page_title_y = 74;
constexpr double bindings_indent = 256;
constexpr double binding_gap = 8;
constexpr Color other_slot_color{0.5, 0.5, 0.5};
constexpr double key_wait_time = 5;

constexpr const char* deadzone_row = "Configure Deadzone";
constexpr const char* reset_row = "Reset to defaults";
constexpr const char* close_row = "Back";

// A button's picture is drawn over blanks.
std::string textOfSlot(const std::string& slot, bool is_last) {
  return (Input::isButton(slot) ? "     " : capitals(slot)) + (is_last ? "" : ", ");
}

}  // namespace

// The left and right keys of a modifier share one name and one flag, so a chord does not tell them
// apart. The order here is the order of the names in a chord.
const MainMenuControls::Modifier MainMenuControls::modifiers[4] = {
    {"ctrl", "lctrl", "rctrl", &MainMenuControls::rebinding_ctrl},
    {"alt", "lalt", "ralt", &MainMenuControls::rebinding_alt},
    {"shift", "lshift", "rshift", &MainMenuControls::rebinding_shift},
    {"cmd", "lgui", "rgui", &MainMenuControls::rebinding_cmd},
};

// --- pages and rows

void MainMenuControls::onEnter_(Screen, Rest arguments) {
  // Without a device among the arguments, the one from the last visit stays.
  control_menu = arguments.take<std::optional<Device>>("the device").value_or(control_menu);
  target_mod = arguments.take<std::optional<std::string>>("the mod's id");
  pages.clear();
  registerMainPage();
  registerModPages();
  selected_page = selected_option = 1;
  // A mod without a page closes the screen again at once, before anything below is prepared.
  if (target_mod && !showOnly(*target_mod)) {
    target_mod.reset();
    play("ui_cant_select");
    return menu->popState();
  }
  returnToRows();
  scrollToTop();
  scroll_direction = Side::right;
  scroll_timer = 0;
  followCursor();
}

bool MainMenuControls::showOnly(const std::string& mod) {
  // Searched from the last page down to the second; the first holds the engine's own actions and
  // never counts as a mod's. When nothing matches, the loop ends with page 1 selected.
  for (selected_page = int(pages.size()); selected_page > 1; --selected_page)
    if (getSelectedPage().mod() == mod) return true;
  return false;
}

void MainMenuControls::close() {
  play("ui_select");
  Input->saveBinds();
  menu->popState();
}

void MainMenuControls::addPage(const std::string& title, const std::string& mod, const Array<std::string>& actions) {
  Array<Entry> entries;
  for (const std::string& action : actions) {
    std::string plain = capitals(action);
    std::ranges::replace(plain, '_', ' ');
    // An action that Input has no name for is shown by its id, with blanks in place of
    // underscores.
    entries.add(Entry().keybind(action).name(Input->getBindName(action).value_or(plain)));
  }
  pages.add(Page().title(capitals(title)).mod(mod).entries(entries));
}

void MainMenuControls::registerMainPage_() { addPage("VANTORA", "VANTORA", Input->order); }

void MainMenuControls::registerModPages_() {
  for (const ModRecord& mod : Mods->getMods().to<Array<ModRecord>>("the list of mods"))
    if (mod.showsKeybinds()) addPage(mod.shownName(), mod.id(), *Input->mod_keybinds[mod.id()]);
}

int MainMenuControls::entryCount() { return int(getSelectedPage().entries().size()); }

std::vector<std::string> MainMenuControls::bottomRows() const {
  if (forGamepad()) return {deadzone_row, reset_row, close_row};
  return {reset_row, close_row};
}

std::optional<std::string> MainMenuControls::getSelectedKey_() {
  if (selected_option > entryCount()) return {};
  return getSelectedPage().entries()[selected_option].keybind();
}

std::vector<std::string> MainMenuControls::getBoundKeys_(std::string action) {
  std::vector<std::string> slots;
  for (const KeyEntry& entry : Input->getBoundKeys(action, forGamepad()).value_or(Input::Entries()))
    slots.push_back(entry.text());
  // The chosen action gets one slot more, as room for another binding. So even an action without
  // bindings has a slot to select.
  if (isInSlots() && action == getSelectedKey()) slots.push_back("---");
  return slots;
}

// --- keys

// A modifier may begin the chord that the screen tells of, so it acts by itself only when it is let go.
void MainMenuControls::onKeyPressed_(std::string key, bool is_repeat) {
  const Modifier* modifier = modifierOf(key);
  const auto isHeld = [](const Modifier& one) { return Input->down(one.name); };
  // Remembered just when this modifier is the only one held, which relies on Input already
  // counting it as down. Any other key clears it: after Ctrl and then T, letting go of Ctrl does
  // nothing.
  lone_modifier_ = modifier && std::ranges::count_if(modifiers, isHeld) == 1 ? key : "";
  // The key that was just bound may still be held, and its repeats would otherwise move the cursor
  // or confirm a row.
  if (is_repeat && key == just_bound_) return;
  just_bound_.clear();
  if (rebinding && !is_repeat) return onAwaitedKey(key);  // the key that began the wait may still be held
  if (!rebinding && !modifier) act(key, is_repeat);
}

void MainMenuControls::act(const std::string& key, bool is_repeat) {
  if (selecting_key)
    onKeyInSlots(key);
  else
    onKeyInRows(key, is_repeat);
}

void MainMenuControls::onKeyInRows(const std::string& key, bool is_repeat) {
  moveAround(selected_option, verticalStep(key), entryCount() + int64_t(bottomRows().size()), is_repeat);
  const int step = horizontalStep(key);
  if (!target_mod && moveAround(selected_page, step, pages.size(), is_repeat)) {
    // Pages differ in length, so the old row might not exist on the new one.
    selected_option = 1;
    scroll_direction = sideOf(step);
    scroll_timer = page_nudge_time;
  }
  if (Input->isCancel(key))
    close();
  else if (Input->isConfirm(key))
    confirmRow();
}

void MainMenuControls::confirmRow() {
  // The bottom rows are numbered on from the entries. With 10 entries on the keyboard's page,
  // option 11 is index 0, the reset, and option 12 is index 1, "Back". An action leaves the text
  // empty and so falls through to the last branch.
  const std::string row = getSelectedKey() ? "" : bottomRows().at(selected_option - entryCount() - 1);
  // Leaves before the sound below, because close plays it itself.
  if (row == close_row) return close();
  play("ui_select");
  if (row == reset_row)
    Input->resetBinds(forGamepad(), getSelectedPage().mod());
  else if (row == deadzone_row)
    menu->pushState(Screen::DEADZONE);
  else
    selecting_key = true;
}

void MainMenuControls::onKeyInSlots(const std::string& key) {
  // The value is there, since the slots are entered from an action's row and not from the bottom
  // ones.
  moveWithin(selected_bind, horizontalStep(key), int64_t(getBoundKeys(getSelectedKey().value()).size()));
  if (Input->isConfirm(key))
    awaitKey();
  else if (Input->isCancel(key))
    leaveSlots();
  else if (Input->isMenu(key))
    bind({"escape"});  // which empties the slot
}

const MainMenuControls::Modifier* MainMenuControls::modifierOf(const std::string& key) {
  for (const Modifier& modifier : modifiers)
    if (key == modifier.left_key || key == modifier.right_key) return &modifier;
  return nullptr;
}

std::vector<std::string> MainMenuControls::pressedModifiers() const {
  std::vector<std::string> names;
  for (const Modifier& modifier : modifiers)
    if (this->*modifier.pressed) names.push_back(modifier.name);
  return names;
}

void MainMenuControls::awaitKey() {
  play("ui_select");
  // Just one of the two flags may be set: selecting_key would send keys to the slots, rebinding
  // sends them to onAwaitedKey.
  selecting_key = false;
  rebinding = true;
  rebinding_timer = key_wait_time;
}

void MainMenuControls::onAwaitedKey(const std::string& key) {
  Input->clear(key);  // it may be the console's, or a hotkey
  // Tested before the device, so Escape on a keyboard also ends the wait for a gamepad's button.
  if (key == "escape") {
    useEscape();
    return bind({key});  // which empties the slot
  }
  // A key of the other device is ignored and the wait goes on.
  if (Input::isButton(key) != forGamepad()) return;
  if (const Modifier* modifier = modifierOf(key)) {
    // Only noted for now: the chord is complete when another key comes or a modifier is let go.
    this->*modifier->pressed = true;
    return;
  }
  just_bound_ = key;
  // With Shift and then Ctrl held, T gives ctrl, shift, t, whatever the order of pressing.
  std::vector<std::string> keys = pressedModifiers();
  keys.push_back(key);
  bind(keys);
}

// While a key is awaited, a modifier that is let go before another key comes is the binding itself.
void MainMenuControls::onKeyReleased_(std::string key) {
  const Modifier* modifier = modifierOf(key);
  // The flag is set by a press during the wait, so letting go of a modifier that was already down
  // before it binds nothing. With Ctrl and Shift noted, the first release binds both; returnToRows
  // then clears everything, and the second release has no effect.
  if (rebinding && modifier && this->*modifier->pressed)
    bind(pressedModifiers());
  else if (!rebinding && key == lone_modifier_)
    act(key, false);
}

void MainMenuControls::onBindsRestored() { returnToRows(); }

void MainMenuControls::bind(const std::vector<std::string>& keys) {
  // A single key becomes a plain entry, several become a chord.
  const KeyEntry entry = keys.size() == 1 ? KeyEntry(keys[0]) : KeyEntry(keys);
  play(Input->setBind(getSelectedKey().value(), selected_bind, entry, forGamepad()) ? "ui_select" : "ui_cant_select");
  returnToRows();
}

void MainMenuControls::leaveSlots() {
  play("ui_select");
  returnToRows();
}

// The common way back from the slots and from the wait, whether or not something was bound.
// Modifier flags left standing would slip into the next chord.
void MainMenuControls::returnToRows() {
  selecting_key = rebinding = false;
  selected_bind = 1;
  lone_modifier_.clear();
  for (const Modifier& modifier : modifiers) this->*modifier.pressed = false;
}

// --- each tick

void MainMenuControls::update_() {
  // Not while a slot is chosen or a key awaited, as the slots would change to the other device's
  // under the cursor.
  if (target_mod && !isInSlots()) followDevice();
  rebinding_timer = utils::approach(rebinding_timer, 0, *BASE_DT);  // also while the game runs faster
  // When the time runs out, the slot keeps what it had.
  if (rebinding && rebinding_timer == 0) leaveSlots();
  followCursor();
  BASE(MainMenuScrollingScreen, update)();
  scroll_timer = utils::approach(scroll_timer, 0, *DT);
}

// A gamepad has one row more at the bottom: "Back" stays "Back".
void MainMenuControls::followDevice() {
  if (Input->usingGamepad() == forGamepad()) return;
  control_menu = forGamepad() ? Device::keyboard : Device::gamepad;
  // By now forGamepad tells of the new device. With 10 entries, "Back" is option 12 for the
  // keyboard and 13 for the gamepad, so 12 becomes 13 and the other way round. Options up to 11
  // keep their number.
  if (selected_option - 1 > entryCount()) selected_option += forGamepad() ? 1 : -1;
}

void MainMenuControls::followCursor() {
  const double line = getSelectedKey() ? selected_option - 1.0 : selected_option;  // a blank one is above the others
  scrollToShow(controls_window, line);
  menu->aimHeart(heartPlaceOf(controls_window, line, isInSlots() ? bindings_indent : 0));
}

// --- drawing

void MainMenuControls::draw_() {
  printHeadings("OPTIONS", forGamepad() ? "GAMEPAD CONTROLS" : "KEYBOARD CONTROLS");
  const std::string title = "(" + getSelectedPage().title() + ")";
  printCentred(title, controls_page_title_y, silver);
  if (pages.size() > 1 && !target_mod)
    drawPageArrows(title, controls_page_title_y, {silver, silver, scroll_direction, scroll_timer});
  drawRows(controls_window, entryCount() + 1.0 + double(bottomRows().size()), [this] { drawList(); });
  drawHint();
}

void MainMenuControls::drawHint() {
  if (selecting_key) return printKeyHints({{"confirm", " Change  "}, {"menu", " Remove  "}, {"cancel", " Back"}});
  if (!rebinding) return printHint("CTRL+ALT+SHIFT+T to reset binds.");
  const std::string wanted = forGamepad() ? "Press a button" : "Press a key";
  printHint(wanted + ", ESC for none, or wait: " + utils::numberText(std::ceil(rebinding_timer)));
}

void MainMenuControls::drawList() {
  constexpr double label_width = bindings_indent - 32;  // the heart goes between
  const Point top = placeOf(controls_window, 0);
  int line = 0;
  for (const Entry& entry : getSelectedPage().entries()) {
    printSqueezed(entry.name(), placeOf(controls_window, line), label_width);
    drawKeyBindMenu(entry.keybind(), top.x, top.y, line++);
  }
  // After the entries, line is the number of the blank one, so raising it first leaves that line
  // empty.
  for (const std::string& row : bottomRows()) print(row, placeOf(controls_window, ++line));
}

// While modifiers wait for their key, they stand in the chosen slot.
std::vector<std::string> MainMenuControls::shownSlots(const std::string& action) {
  std::vector<std::string> slots = getBoundKeys(action);
  std::string begun;
  for (const std::string& name : pressedModifiers()) begun += name + "+";
  // Held Ctrl and Shift show as "ctrl+shift+". The size is checked because selected_bind may lie
  // beyond the slots, and at would throw.
  if (!begun.empty() && action == getSelectedKey() && size_t(selected_bind) <= slots.size())
    slots.at(selected_bind - 1) = begun;
  return slots;
}

void MainMenuControls::drawKeyBindMenu_(std::string action, double list_x, double list_y, double line) {
  const std::vector<std::string> slots = shownSlots(action);
  // 0 stands for no chosen slot, which is the case for every action but the selected one.
  const size_t chosen = isInSlots() && action == getSelectedKey() ? selected_bind : 0;  // from 1
  const auto text = [&](size_t slot) { return textOfSlot(slots[slot - 1], slot == slots.size()); };
  Point place{list_x + bindings_indent, list_y + line * row_height};
  // Slots before the chosen one are not drawn. With slot 2 of 3 chosen, slot 2 stands at the
  // indent where followCursor aims the heart, and slot 3 follows.
  for (size_t slot = std::max<size_t>(chosen, 1); slot <= slots.size(); ++slot) {  // the chosen one is by the heart
    // A row without a chosen slot is all white. Otherwise the chosen slot is white, or cyan while
    // its key is awaited, and the rest are grey.
    const Color color = !chosen ? white : slot != chosen ? other_slot_color : rebinding ? cyan : white;
    print(text(slot), place, color);
    if (Input::isButton(slots[slot - 1]))
      drawWithShadow(Input->getButtonTexture(slots[slot - 1]), {place.x, place.y + 2}, color);
    place.x += widthOf(text(slot)) + binding_gap;
  }
}

SCRIPT_CLASS(MainMenuControls, MainMenuScrollingScreen) {}
