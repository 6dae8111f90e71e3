/*
 * Lets the player choose values for a fixed table of rules and turns the choices into config text
 * for a new mod. Registering puts "default" before each rule's own choices; an option without a
 * value is shown as "Default" and left out of the text. Keys go either to the rows or, while
 * editing is set, to the choices of the selected rule, and after each key the view and the heart
 * follow the cursor. The choices live in the options, so they last when the screen is left and
 * entered again.
 */
#include "engine/menu/mainmenumodconfig.hpp"

#include <fmt/format.h>

#include "engine/core/jsonfiles.hpp"
#include "engine/input/input.hpp"
#include "engine/menu/mainmenustate.hpp"
#include "utils/texts.hpp"

using namespace mainmenu;

namespace {

constexpr MainMenuScrollingScreen::Window rules_window{64, 96, 540, 8};
constexpr double rule_value_indent = 392;
constexpr double rule_heart_indent = rule_value_indent - 28;  // beyond the value's arrow

struct OfferedRule {
  const char *id, *name, *description;
  // JSON text, parsed when the rules are registered, so one field can hold booleans, numbers and
  // strings alike. A rule that names none is a plain switch.
  const char* choices = "[true, false]";
};
constexpr OfferedRule offered_rules[] = {
    {"enableStorage", "Enable Storage", "Extra 24-slot item storage"},
    {"enableRecruits", "Enable Recruits", "Enable recruit messages and menu"},
    {"smallSaveMenu", "Small Save Menu", "Single-file save menu with no storage/recruits options"},
    {"lessEquipments", "Less Equipments", "Reduces the amount of available weapons and armor slots in the inventory"},
    {"partyActions", "X-Actions", "Whether X-Actions appear in spell menu by default"},
    {"growStronger", "Grow Stronger", "Stat increases after defeating an enemy with violence"},
    {"growStrongerChara", "Grow Stronger Character", "The character who grows stronger if they're in the party",
     R"([false, "tolan", "pellam", "marvi", "carrow"])"},
    {"marviStyle", "Marvi Style", "What sprite set Marvi should use", "[1, 2]"},
    {"pellamStyle", "Pellam Style", "What sprite set Pellam should use", "[1, 2]"},
    {"oldTensionBar", "Old Tension Bar", "Whether the Tension Bar uses blocky corners or not."},
    {"oldUIPositions", "Old UI Positions", "Whether to use Chapter 1 positions of UI elements or not."},
    {"oldGameOver", "Old Game Over", "Whether to use Chapter 1 game over or not."},
    {"targetSystem", "Targeting System", "Whether battles should use the targeting system or not"},
    {"soulInvBetweenWaves", "Keep Soul Invulnerability",
     "Whether the soul invulnerability will carry between waves in battles"},
    {"speechBubble", "Speech Bubble Style", "The default style for enemy speech bubbles", R"(["round", "cyber"])"},
    {"enemyAuras", "Enemy Aura", "The red aura around enemies"},
    {"mercyMessages", "Mercy Messages", "Seeing +X% when an enemy's mercy goes up"},
    {"mercyBar", "Mercy Bar", "Whether the mercy bar should appear or not"},
    {"enemyBarPercentages", "Stat Bar Percentages", "Whether the HP and Mercy bars should show percentages"},
    {"prioritySpareableText", "Priority Spareable Text",
     "Whether enemies' spareable text should be prioritized over tired / low-health text"},
    {"pushBlockInputLock", "Push Block Input Locking", "Whether pushing a block should freeze the player"},
    {"keepTensionAfterBattle", "Keep Tension After Battle", "Whether TP should be kept after battle instead of reset"},
    {"overworldSpells", "Overworld Spells", "Whether spells should be usable in the overworld"},
    {"damageUnderflowFix", "Damage Underflow Fix", "If disabled, negative enemy damage heals the enemy"},
};

// Absent and false are different answers: the first leaves the rule alone, the second writes
// false. Booleans are tested before the general conversion to get their capitals.
std::string shownChoice(const script::Any& value) {
  if (value.absent()) return "Default";
  return value == true ? "True" : value == false ? "False" : utils::show(value);
}

}  // namespace

void MainMenuModConfig::init_(MainMenuState& owner) {
  BASE(MainMenuScreen, init)(owner);
  registerOptions();
}

void MainMenuModConfig::registerOptions_() {
  // Registering again would otherwise list each rule twice. It also puts every choice back to the
  // default.
  options.clear();
  for (const OfferedRule& rule : offered_rules)
    registerOption(rule.id, rule.name, rule.description, "selection", parseJsonText(rule.choices).to<Array<Any>>());
}

void MainMenuModConfig::registerOption_(std::string id, std::string name, std::string description, std::string kind,
                                        Array<Any> choices) {
  // A new array, so the caller's stays unchanged. With the usual two choices the positions are 1
  // for "default", 2 for true and 3 for false.
  Array<Any> with_default{"default"};
  for (const Any& choice : choices) with_default.add(choice);
  options.add(Option().id(id).name(name).description(description).type(kind).options(with_default).selected(1));
}

std::string MainMenuModConfig::configText() const {
  const std::string indent(12, ' ');
  std::string text;
  for (const Option& option : options) {
    const Any value = option.value();
    if (value.absent()) continue;
    // The indent is used twice, for the description as a comment and for the rule below it. With
    // mercyBar set to false, the second line reads "mercyBar": false, with its comma.
    text += fmt::format("{0}// {1}\n{0}\"{2}\": {3},\n", indent, option.description(), option.id(), jsonText(value));
  }
  // This line is there even when no rule was chosen, so the text is never empty.
  return text + indent + "// End of config";
}

// --- keys

void MainMenuModConfig::onEnter_(Screen, Rest) {
  // Only the cursor and the view start over; the chosen values are kept.
  selected_option = 1;
  editing = false;
  scrollToTop();
  followCursor();
}

void MainMenuModConfig::followCursor() {
  const double line = isOnBack() ? backLine() : selected_option - 1.0;
  scrollToShow(rules_window, line);
  // While a value is edited, the heart moves to 392 - 28 = 364 beyond the row's start, beside the
  // value.
  aimHeartAt(rules_window, line, editing ? rule_heart_indent : 0);
}

void MainMenuModConfig::onKeyPressed_(std::string key, bool is_repeat) {
  if (editing)
    onKeyInChoices(key);
  else
    onKeyInRows(key, is_repeat);
  // The key may have led to another screen, and the heart then belongs to that one.
  if (menu->state == Screen::MODCONFIG) followCursor();
}

void MainMenuModConfig::onKeyInRows(const std::string& key, bool is_repeat) {
  if (Input->isCancel(key)) {
    play("ui_move");
    return menu->setState(Screen::MODCREATE);
  }
  // One row more than there are options, for "Back".
  moveAround(selected_option, listStep(key), options.size() + 1, is_repeat);
  if (!Input->isConfirm(key)) return;
  play("ui_select");
  if (isOnBack()) return menu->setState(Screen::MODCREATE);
  editing = true;
}

void MainMenuModConfig::onKeyInChoices(const std::string& key) {
  // Each step has already been stored, so cancel keeps the new value as confirm does.
  if (Input->isConfirm(key) || Input->isCancel(key)) {
    play("ui_select");
    editing = false;
    return;
  }
  Option option = options[selected_option];
  int choice = option.selected();
  // The position is moved in a local and written back only if it changed.
  if (moveAround(choice, horizontalStep(key), option.options().size())) option.selected(choice);
}

// --- drawing

void MainMenuModConfig::draw_() {
  printCentred("Edit Feature Config", title_y);
  drawRows(rules_window, backLine() + 1, [this] {
    int position = 0;
    for (const Option& option : options) {
      // The place needs the position from 0, and the comparison with selected_option below needs
      // it from 1, so it is raised in between.
      const Point place = placeOf(rules_window, position++);
      print(option.name(), place);
      printChoice(shownChoice(option.value()), {place.x + rule_value_indent, place.y},
                  editing && position == selected_option);
    }
    print("Back", placeOf(rules_window, backLine()));
  });
  // "Back" is no option and has no description to look up, so it is tested first.
  printHint(isOnBack() ? "Return to the mod creation menu" : options[selected_option].description());
}

SCRIPT_CLASS(MainMenuModConfig, MainMenuScrollingScreen) {}
