#include "engine/menu/mainmenuoptions.hpp"

#include "engine/core/vantora.hpp"
#include "engine/input/input.hpp"
#include "engine/menu/mainmenustate.hpp"
#include "engine/objects/statemanager.hpp"
#include "utils/texts.hpp"

using namespace mainmenu;

namespace {

constexpr MainMenuScrollingScreen::Window options_window{172, 108, 420, 10, black.faded(0.5)};
constexpr double option_value_indent = 256;

}  // namespace

void MainMenuOptions::init_(MainMenuState& owner) {
  BASE(MainMenuScreen, init)(owner);
  state_manager = script::make<StateManager>(State::MENU, this, true);
  const auto addState = [this](State added, const char* on_enter, const char* on_key) {
    state_manager->addState(added, script::table("enter", method(on_enter), "keypressed", method(on_key)));
  };
  addState(State::MENU, "onEnterMenu", "onKeyPressedMenu");
  addState(State::VOLUME, "onEnterSubOption", "onKeyPressedVolume");
  addState(State::BORDER, "onEnterSubOption", "onKeyPressedBorder");
  addState(State::FPS, "onEnterSubOption", "onKeyPressedFPS");
  addState(State::WINDOWSCALE, "onEnterSubOption", "onKeyPressedWindowScale");
  state_manager->addEvent("update", script::table(State::VOLUME, method("updateVolume")));
  initializeOptions();
}

void MainMenuOptions::setState_(State next) { state_manager->setState(next); }
void MainMenuOptions::onEnterMenu_() { heart_x = 0; }
void MainMenuOptions::onEnterSubOption_() { heart_x = option_value_indent; }

MainMenuOptions::Page MainMenuOptions::pageOf(const std::string& id) const {
  const std::optional<Page> page = options[id];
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
  turnPage(horizontalStep(key));
  const Array<Option> rows = shownPage().options();
  moveAround(selected_option, verticalStep(key), rows.size() + 1, is_repeat);
  if (!Input->isConfirm(key)) return;
  play("ui_select");
  if (isOnBack()) return close();
  if (const Function callback = rows[selected_option].callback()) callback();
}

void MainMenuOptions::turnPage(int step) {
  if (!moveWithin(selected_page, step, pages.size())) return;
  page_scroll_direction = sideOf(step);
  page_scroll_timer = page_nudge_time;
  selected_option = 1;
  scrollToTop();
}

// --- each tick

MainMenuScreen::Pair MainMenuOptions::getHeartPos_() {
  const Point heart = isOnBack() ? heartBesideCentred(*menu->menu_font, "Back", back_y)
                                 : heartPlaceOf(options_window, selected_option - 1.0, heart_x);
  return {heart.x, heart.y};
}

void MainMenuOptions::update_() {
  if (!isOnBack()) scrollToShow(options_window, selected_option - 1.0);
  const auto [x, y] = getHeartPos();
  menu->aimHeart({x, y});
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
  const Any value = option.value() ? option.value()(place.x, place.y) : Any();
  if (!value.absent()) printSqueezed(utils::show(value), place, options_window.width - option_value_indent);
}

SCRIPT_CLASS(MainMenuOptions, MainMenuScrollingScreen) {}
