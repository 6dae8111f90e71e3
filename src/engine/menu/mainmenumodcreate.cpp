/*
 * Runs the page on which a new mod gets its name, id, base chapter and rules, then writes it to
 * disk. The state decides who has the keys: in MENU they move over the rows, in CHAPTER they
 * change the value, and in NAME and ID the text editor works on the lines in options and answers
 * through callbacks. Entering a typing state opens the editor, and closeInput ends it and goes
 * back to MENU. Finishing gathers the fields and the rule page's text into one NewMod, and the
 * list of mods is loaded again once that is written.
 */
#include "engine/menu/mainmenumodcreate.hpp"

#include "engine/assets/assets.hpp"
#include "engine/core/report.hpp"
#include "engine/input/input.hpp"
#include "engine/input/textinput.hpp"
#include "engine/menu/mainmenumodconfig.hpp"
#include "engine/menu/mainmenumodlist.hpp"
#include "engine/menu/mainmenustate.hpp"
#include "engine/menu/newmod.hpp"
#include "engine/objects/statemanager.hpp"
#include "utils/texts.hpp"

using namespace mainmenu;

namespace {

constexpr double wizard_label_x = 64;
constexpr double wizard_input_x = 240;
constexpr double wizard_input_width = 336;
constexpr double wizard_chapter_x = 304;
constexpr double wizard_arrow_room = 28;  // between the heart and a value that has arrows
constexpr Color wizard_warning_color{1, 0.6, 0.6};

// The numbers start at 1 and follow the order of wizard_rows, so a new row needs its place in
// both. create_row has to stay last, because it is the upper end for moving and for clamping.
enum WizardRowNumber { name_row = 1, id_row, chapter_row, config_row, create_row };
struct WizardRow {
  double y;
  const char *label, *hint;
};
constexpr WizardRow wizard_rows[] = {
    {128, "Mod name: ", "The name of your mod. Shows in the menu."},
    {160, "Mod ID:   ", "The ID of your mod. Must be unique."},
    {192, "Base chapter: ",
     "The chapter to base your mod off of in\nterms of features. Individual features\ncan be toggled in the config."},
    {224, "Edit feature config", "Edit individual Vantora features."},
    {288, "Create mod", "Create the mod."},
};
// Row 3 reads wizard_rows[2]. Numbers outside 1 to 5 are clamped to the nearest row, so a stray
// one can't read past the table.
const WizardRow& wizardRow(int number) { return wizard_rows[std::clamp<int>(number, name_row, create_row) - 1]; }

}  // namespace

void MainMenuModCreate::init_(MainMenuState& owner) {
  BASE(MainMenuScreen, init)(owner);
  state_manager = script::make<StateManager>(State::NONE, this, true);
  // options->chapter is a position in this list, counted from 1, and not the chapter itself, even
  // though the two agree for these values.
  chapter_options = {1, 2};
  resetValues();
}

void MainMenuModCreate::resetValues() {
  // Each line starts as a list with one empty text, since textOf reads element 1 without checking
  // that it is there.
  options = Values().name({""}).id({""}).chapter(2);
  id_adjusted = false;
  selected_option = name_row;
}

// Coming back from MODCONFIG keeps what was entered. From elsewhere the page starts afresh, and
// the rules go back to Default with it, or the last mod's choices would end up in the next one.
void MainMenuModCreate::onEnter_(Screen from, Rest) {
  if (from == Screen::MODCONFIG) {
    selected_option = config_row;
  } else {
    resetValues();
    menu->mod_config->registerOptions();
    setState(State::MENU);
  }
  // The way back from MODCONFIG changes no state, so the heart has to be aimed here as well.
  aimHeart();
}

// Only a look into the folder that finds a broken mod leads away from a field.
void MainMenuModCreate::onLeave_(Screen) {
  if (isTyping()) closeInput();
}

void MainMenuModCreate::setState_(State next) { state_manager->setState(next); }

// The name is typed without a restriction. The id puts each character through NewMod::idFrom, the
// function that also makes an id out of a whole name, so both ways follow the same rules.
void MainMenuModCreate::onStateChange_(State, State next) {
  aimHeart();
  if (next == State::NAME) openInput(Field::name);
  if (next == State::ID) openInput(Field::id, closure([](std::string character) { return NewMod::idFrom(character); }));
}

// The heart stands at x 64 in MENU, at 240 while typing, and at 304 - 28 = 276 for the chapter,
// where it leaves room for the arrow.
void MainMenuModCreate::aimHeart() {
  const double value_x = isTyping() ? wizard_input_x : wizard_chapter_x - wizard_arrow_room;
  menu->aimHeart(heartBeside({state == State::MENU ? wizard_label_x : value_x, wizardRow(selected_option).y}));
}

// --- keys

void MainMenuModCreate::onKeyPressed_(std::string key, bool is_repeat) {
  if (state == State::MENU)
    onKeyInRows(key, is_repeat);
  else if (state == State::CHAPTER)
    onKeyInChapter(key);
  else
    setState(State::MENU);  // somebody else took the editor meanwhile, and is done with it
}

void MainMenuModCreate::onKeyInRows(const std::string& key, bool is_repeat) {
  if (Input->isCancel(key)) {
    play("ui_move");
    return menu->setState(Screen::MODSELECT);
  }
  moveAround(selected_option, listStep(key), create_row, is_repeat);
  aimHeart();
  if (!Input->isConfirm(key)) return;
  // Returns before the sound below, because finish plays its own, depending on whether the mod
  // could be made.
  if (selected_option == create_row) return finish();
  play("ui_select");
  if (selected_option == name_row) setState(State::NAME);
  if (selected_option == id_row) setState(State::ID);
  if (selected_option == chapter_row) setState(State::CHAPTER);
  if (selected_option == config_row) menu->setState(Screen::MODCONFIG);
}

// Confirm and cancel do the same here: a changed chapter is stored at once, so there is nothing
// left to accept or undo.
void MainMenuModCreate::onKeyInChapter(const std::string& key) {
  if (Input->isConfirm(key) || Input->isCancel(key)) {
    play("ui_select");
    return setState(State::MENU);
  }
  int chapter = options->chapter();
  if (moveAround(chapter, horizontalStep(key), chapter_options.size())) options->chapter(chapter);
}

// --- typing

void MainMenuModCreate::openInput_(Field field, Function restriction) {
  TextInput->attachInput(lineOf(field), TextInput::oneLine().text_restriction(restriction));
  // The field is bound when the editor opens, so the callback knows which line was submitted even
  // though closeInput resets the state first.
  TextInput->submit_callback = closure([this](Field typed) { onInputSubmit(typed); }, field);
  if (field == Field::name) TextInput->text_callback = closure([this] { attemptUpdateID(Field::name); });
  TextInput->cancel_callback = closure([this] { onInputCancel(); });
}

// Submitting, cancelling and leaving the screen all pass through here, so the name is cut to its
// first line on each of these ways, whichever field was typed.
void MainMenuModCreate::closeInput() {
  TextInput->updateInput(Line{""});
  TextInput->endInput();
  options->name({textOf(Field::name)});  // a pasted text may have had more lines
  setState(State::MENU);
}

void MainMenuModCreate::onInputSubmit_(Field field) {
  play("ui_select");
  closeInput();
  if (field == Field::id) {
    // An id submitted by hand stops following the name. If it was left empty, attemptUpdateID
    // below makes it from the name again and sets the flag back.
    id_adjusted = false;
    lineOf(Field::id).set(1, disallowWindowsFolders(textOf(Field::id)));
  }
  attemptUpdateID(field);
}

void MainMenuModCreate::onInputCancel_() {
  play("ui_move");
  closeInput();
}

std::string MainMenuModCreate::disallowWindowsFolders_(std::string text, bool silently) {
  if (!NewMod::isReservedName(text)) return text;
  if (!silently) Assets->playSound("locker");
  return "disallowed_id";
}

void MainMenuModCreate::adjustCreateID_() {
  // Silent, because this also runs while the name is being typed, where a reserved name may just
  // be the beginning of a longer one.
  lineOf(Field::id).set(1, disallowWindowsFolders(NewMod::idFrom(textOf(Field::name)), true));
  id_adjusted = true;
}

// Fills an empty id, and renews one that was itself made from the name when the name changes. An
// id typed by hand isn't empty and has id_adjusted false, so later changes of the name leave it
// alone.
void MainMenuModCreate::attemptUpdateID_(Field changed) {
  if (textOf(Field::id).empty() || (changed == Field::name && id_adjusted)) adjustCreateID();
}

// --- making the mod

NewMod MainMenuModCreate::plannedMod() {
  return {textOf(Field::id), textOf(Field::name), chapter_options[options->chapter()], menu->mod_config->configText()};
}

void MainMenuModCreate::finish() {
  // The order matters: createMod runs only when both texts are there. A missing text and a failed
  // write sound the same and leave the player on this page with the values kept.
  if (textOf(Field::name).empty() || textOf(Field::id).empty() || !createMod()) return play("ui_cant_select");
  play("ui_select");
  menu->setState(Screen::MODSELECT);
}

// Only a std::runtime_error from writing becomes a report and false; other exceptions pass
// through. The folder is looked through again only after a successful write, which brings the new
// mod into the list.
bool MainMenuModCreate::createMod_() {
  try {
    plannedMod().write();
  } catch (const std::runtime_error& error) {
    reportError(std::string("The mod can't be created: ") + error.what());
    return false;
  }
  menu->mod_list->reloadMods();
  return true;
}

// --- drawing

void MainMenuModCreate::draw_() {
  printCentred("Create New Mod", title_y);
  drawInputLine(wizardRow(name_row).label, wizard_label_x, wizardRow(name_row).y, Field::name);
  drawInputLine(wizardRow(id_row).label, wizard_label_x, wizardRow(id_row).y, Field::id);
  for (const int row : {chapter_row, config_row, create_row})
    print(wizardRow(row).label, {wizard_label_x, wizardRow(row).y});
  drawSelectionField(wizard_chapter_x, wizardRow(chapter_row).y, Field::chapter,
                     Any::of(chapter_options).to<Array<Any>>(), State::CHAPTER);
  drawHint();
  if (TextInput->edits(lineOf(typedField()))) drawTypedText();
}

void MainMenuModCreate::drawInputLine_(std::string label, double x, double y, Field field) {
  const Point place{x + wizard_input_x - wizard_label_x, y};
  print(label, {x, y});
  fill({place.x + 2, place.y + row_height + 2, wizard_input_width, 2}, black);
  fill({place.x, place.y + row_height, wizard_input_width, 2}, silver);
  // The line being edited isn't printed here. Its place is noted instead, for drawTypedText to
  // draw it with the caret.
  if (!TextInput->edits(lineOf(field))) return printSqueezed(textOf(field), place, wizard_input_width);
  input_pos_x = place.x;
  input_pos_y = place.y;
}

void MainMenuModCreate::drawSelectionField_(double x, double y, Field field, Array<Any> choices, State editing) {
  printChoice(utils::show(choices[options->get(field, 1)]), {x, y}, state == editing);
}

// With its caret, and in narrower letters once it is longer than its line.
void MainMenuModCreate::drawTypedText() {
  const SavedTransform saved;
  Graphics->translate(input_pos_x, input_pos_y);
  // A text 420 wide is squeezed to 336 / 420 = 0.8, and a short one stays at 1. The "_" keeps room
  // for the caret and the width above zero when the text is empty.
  Graphics->scale(std::min(wizard_input_width / widthOf(textOf(typedField()) + "_"), 1.0), 1);
  const Function print = closure([](std::string text, double x, double y) { Draw->printShadow(text, x, y); });
  TextInput->draw(TextInput::DrawOptions().font(menu->menu_font).print(print));
}

// On the last row the id is checked before the name, so with both empty only the warning about the
// id shows.
void MainMenuModCreate::drawHint() {
  const std::string way_out = Input->usingGamepad() ? "\nCONFIRM ends the typing." : "\nRETURN ends the typing.";
  if (isTyping())
    printHint(wizardRow(selected_option).hint + way_out);
  else if (selected_option == create_row && textOf(Field::id).empty())
    printHint("You must enter a valid ID.", wizard_warning_color);
  else if (selected_option == create_row && textOf(Field::name).empty())
    printHint("You must enter a valid name.", wizard_warning_color);
  else
    printHint(wizardRow(selected_option).hint);
}

SCRIPT_CLASS(MainMenuModCreate, MainMenuScreen) {}
