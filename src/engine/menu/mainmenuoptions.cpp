/*
 * Runs the pages of options: which page and row are selected, and who gets the keys. The screen's
 * own key events go on to an inner StateManager, whose state is either the rows or the one value
 * being edited. Confirming a row calls its callback, which may switch that state. Positions count
 * from 1, and the one after the last row is "Back".
 */
#include "engine/menu/mainmenuoptions.hpp"

#include "engine/core/vantora.hpp"
#include "engine/input/input.hpp"
#include "engine/menu/mainmenustate.hpp"
#include "engine/objects/statemanager.hpp"
#include "utils/texts.hpp"

using namespace mainmenu;

namespace {

constexpr MainMenuScrollingScreen::Window options_window{172, 108, 420, 10};
constexpr double option_value_indent = 256;

}  // namespace

void MainMenuOptions::init_(MainMenuState& owner) {
  BASE(MainMenuScreen, init)(owner);
  // The manager must exist before the states are added, and the states before a row can switch to
  // them.
  state_manager = script::make<StateManager>(State::MENU, this, true);
  state_manager->addState(State::MENU, script::table("keypressed", method("onKeyPressedMenu")));
  state_manager->addState(State::VOLUME,
                          script::table("keypressed", method("onKeyPressedVolume"), "update", method("updateVolume")));
  state_manager->addState(State::BORDER, script::table("keypressed", method("onKeyPressedBorder")));
  state_manager->addState(State::FPS, script::table("keypressed", method("onKeyPressedFPS")));
  state_manager->addState(State::WINDOWSCALE, script::table("keypressed", method("onKeyPressedWindowScale")));
  initializeOptions();
}

void MainMenuOptions::setState_(State next) { state_manager->setState(next); }

MainMenuOptions::Page MainMenuOptions::pageOf(const std::string& id) const {
  const std::optional<Page> page = options[id];
  // An unknown id is an error of whoever registers rows, so it fails by name and doesn't make a
  // page.
  if (!page) script::fail("there is no page of options \"" + id + "\": registerOptionsPage comes first");
  return *page;
}

void MainMenuOptions::onEnter_(Screen, Rest) {
  selected_page = selected_option = 1;
  scrollToTop();
  setState(State::MENU);
}

void MainMenuOptions::close() {
  Vantora->saveConfig();
  menu->returnToTitle("options");
}

// --- keys

void MainMenuOptions::onKeyPressed_(std::string key, bool is_repeat) {
  state_manager->call("keypressed", key, is_repeat);
}

void MainMenuOptions::onKeyPressedMenu_(std::string key, bool is_repeat) {
  if (Input->isCancel(key)) {
    play("ui_move");
    return close();
  }
  // The page turns before its rows are read, as what follows must work on the page now shown.
  turnPage(horizontalStep(key));
  const Array<Option> rows = shownPage().options();
  // The extra position is "Back": with 7 rows, 8 selects it.
  moveAround(selected_option, verticalStep(key), rows.size() + 1, is_repeat);
  if (!Input->isConfirm(key)) return;
  play("ui_select");
  if (isOnBack()) return close();
  if (const Function callback = rows[selected_option].callback()) callback();
}

void MainMenuOptions::turnPage(int step) {
  // At either end nothing moves, and the selection and the scrolling stay as they are.
  if (!moveWithin(selected_page, step, pages.size())) return;
  page_scroll_direction = sideOf(step);
  page_scroll_timer = page_nudge_time;
  selected_option = 1;
  scrollToTop();
}

// --- each tick

void MainMenuOptions::update_() {
  if (isOnBack()) {
    menu->aimHeart(heartBesideCentred(*menu->menu_font, "Back", back_y));
  } else {
    // The selection counts from 1, a window's lines from 0.
    scrollToShow(options_window, selected_option - 1.0);
    // While a value is edited, the heart stands by the value's column and not by the label.
    aimHeartAt(options_window, selected_option - 1.0, state == State::MENU ? 0 : option_value_indent);
  }
  // The base glides towards the target just set, so it comes after scrollToShow.
  BASE(MainMenuScrollingScreen, update)();
  page_scroll_timer = utils::approach(page_scroll_timer, 0, *DT);
  state_manager->update();
}

void MainMenuOptions::draw_() {
  const Page page = shownPage();
  printHeadings("OPTIONS", page.name());
  if (state == State::MENU && pages.size() > 1) {
    drawPageArrows(page.name(), title_y,
                   {arrowColor(selected_page > 1), arrowColor(selected_page < pages.size()), page_scroll_direction,
                    page_scroll_timer});
  }
  drawRows(options_window, double(page.options().size()), [&] {
    int line = 0;
    for (const Option& option : page.options()) drawOption(option, placeOf(options_window, line++));
  });
  printCentred("Back", back_y);
}

void MainMenuOptions::drawOption(const Option& option, Point place) {
  print(option.name(), place);
  place.x += option_value_indent;
  // The value's function gets the place because it may draw there by itself; it then answers
  // nothing, and nothing is printed.
  const Any value = option.value() ? option.value()(place.x, place.y) : Any();
  // The value has 420 - 256 = 164 left before the scroll bar.
  if (!value.absent()) printSqueezed(utils::show(value), place, options_window.width - option_value_indent);
}

SCRIPT_CLASS(MainMenuOptions, MainMenuScrollingScreen) {}
