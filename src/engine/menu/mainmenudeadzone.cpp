/*
 * Shows both sticks live and lets the player set the deadzone of each. Keys go through the state
 * manager to one of two handlers: in SELECT they move the cursor between the sticks and "Back", in
 * SLIDER they change the chosen stick's setting by whole percents. The setting itself is the
 * shared state, since the circles, the sliders and the key handler all read it afresh through
 * StickView. Leaving the slider writes the config, and leaving SELECT pops the screen.
 */
#include "engine/menu/mainmenudeadzone.hpp"

#include "engine/core/vantora.hpp"
#include "engine/input/input.hpp"
#include "engine/menu/mainmenustate.hpp"
#include "engine/menu/screenparts.hpp"
#include "engine/objects/statemanager.hpp"

using namespace mainmenu;

namespace {

constexpr double stick_view_y = 208;
constexpr double stick_view_radius = 80;
constexpr double stick_marker_radius = 8;
constexpr double stick_slider_y = 312;
constexpr double stick_slider_reach = 56;  // from its middle to either end
constexpr double deadzone_back_y = 376;

constexpr Color stick_view_color{0.33, 0.33, 0.33};
constexpr Color deadzone_color{0.16, 0.16, 0.16};
constexpr Color resting_color{1, 0, 0};
constexpr Color pushed_color{0, 1, 0};

enum DeadzoneOption { left_stick = 1, right_stick, deadzone_back };
struct StickView {
  const char* setting;
  double x;  // of its middle

  double deadzone() const { return Vantora->setting(setting).as<double>(0); }
};
// Whatever isn't the left stick gives the right one, "Back" included, so callers must rule that
// out first, as aimHeart and moveCursor do.
StickView stickView(int option) {
  return option == left_stick ? StickView{"leftStickDeadzone", 200} : StickView{"rightStickDeadzone", 440};
}

void drawCircle(const char* mode, Point middle, double radius, Color color) {
  Draw->setColor(color);
  Graphics->circle(mode, middle.x, middle.y, radius);
}

void drawStick(const StickView& view, Point lean) {
  const LineWidth lines(2);
  const Point middle{view.x, stick_view_y};
  drawCircle("fill", {middle.x + 2, middle.y + 4}, stick_view_radius + 1, black);
  drawCircle("fill", middle, stick_view_radius, stick_view_color);
  // The setting is a share of the full lean: at 0.25 the dark disc has a radius of 80 * 0.25 = 20.
  drawCircle("fill", middle, stick_view_radius * view.deadzone(), deadzone_color);
  drawCircle("line", middle, stick_view_radius, white);

  const double length = std::hypot(lean.x, lean.y);
  // Keeps the marker inside the circle. Up to a length of 1 the lean is scaled by 80 - 8 = 72. A
  // lean of (1, 1) has a length of about 1.41, so the scale drops to about 50.9 and the marker is
  // again 72 from the middle.
  const double reach = (stick_view_radius - stick_marker_radius) / std::max(length, 1.0);
  const Point marker{middle.x + lean.x * reach, middle.y + lean.y * reach};
  // The length is capped at 1 here as well; otherwise a diagonal lean of 1.41 would show as pushed
  // even with a deadzone of 100%.
  const Color color = std::min(length, 1.0) <= view.deadzone() ? resting_color : pushed_color;
  drawCircle("line", marker, stick_marker_radius, color);
  drawCircle("fill", marker, 2, color);
}

void drawStickSlider(const StickView& view, Color color) {
  const std::string value = percentText(view.deadzone());
  print("<", {view.x - stick_slider_reach, stick_slider_y}, color);
  // Rounded down so that the centred text starts on a whole pixel.
  print(value, {std::floor(view.x - widthOf(value) / 2), stick_slider_y}, color);
  printRight(">", {view.x + stick_slider_reach, stick_slider_y}, color);
}

}  // namespace

void MainMenuDeadzone::init_(MainMenuState& owner) {
  BASE(MainMenuScreen, init)(owner);
  // The handlers must be registered before a key arrives, as onKeyPressed_ does nothing but pass
  // it to the manager.
  state_manager = script::make<StateManager>(State::SELECT, this, true);
  state_manager->addState(State::SELECT, script::table("keypressed", method("onKeyPressedSelect")));
  state_manager->addState(State::SLIDER, script::table("keypressed", method("onKeyPressedSlider")));
}

void MainMenuDeadzone::onEnter_(Screen, Rest) {
  state_manager->setState(State::SELECT);
  selected_option = left_stick;
  aimHeart();
}

void MainMenuDeadzone::aimHeart() {
  if (selected_option == deadzone_back)
    menu->aimHeart(heartBesideCentred(*menu->menu_font, "Back", deadzone_back_y));
  else
    menu->aimHeart(heartBeside({stickView(selected_option).x - stick_slider_reach, stick_slider_y}));
}

void MainMenuDeadzone::onKeyPressed_(std::string key, bool is_repeat) {
  state_manager->call("keypressed", key, is_repeat);
}

void MainMenuDeadzone::onKeyPressedSelect_(std::string key) {
  // The sticks' own keys are left out, or trying a stick would drag the cursor about.
  if (!Input->isThumbstick(key)) moveCursor(key);
  if (!Input->isConfirm(key) && !Input->isCancel(key)) return;
  play("ui_select");
  // Cancel leaves from any row, confirm only from "Back"; on a stick, confirm opens its slider.
  if (Input->isCancel(key) || selected_option == deadzone_back) return menu->popState();
  state_manager->setState(State::SLIDER);
}

void MainMenuDeadzone::moveCursor(const std::string& key) {
  const int before = selected_option;
  // Down goes to "Back" from either stick, and up goes to the left one. Left and right then choose
  // between the sticks, but do nothing on "Back".
  if (const int step = verticalStep(key)) selected_option = step > 0 ? deadzone_back : left_stick;
  if (const int step = horizontalStep(key); step && selected_option != deadzone_back)
    selected_option = step > 0 ? right_stick : left_stick;
  if (selected_option != before) play("ui_move");
  aimHeart();
}

void MainMenuDeadzone::onKeyPressedSlider_(std::string key) {
  if (Input->isConfirm(key) || Input->isCancel(key)) {
    play("ui_select");
    // Each step has already changed the setting, so this writes the result once for the whole
    // visit. Cancel keeps the new value just as confirm does.
    Vantora->saveConfig();
    state_manager->setState(State::SELECT);
  } else if (const int step = horizontalStep(key); step && !Input->isThumbstick(key)) {
    play("ui_move");
    const StickView view = stickView(selected_option);
    // Counts in whole percents, so that steps of 0.01 don't gather rounding errors: 0.2 becomes
    // 20, then 21, and is stored as 0.21. At 0 and 100 a further step changes nothing.
    Vantora->setSetting(view.setting, std::clamp(std::round(view.deadzone() * 100) + step, 0.0, 100.0) / 100);
  }
}

void MainMenuDeadzone::update_() { state_manager->update(); }

void MainMenuDeadzone::draw_() {
  printHeadings("OPTIONS", "DEADZONE CONFIG");
  drawStick(stickView(left_stick), {Input->gamepad_left_x, Input->gamepad_left_y});
  drawStick(stickView(right_stick), {Input->gamepad_right_x, Input->gamepad_right_y});
  // The slider being changed is cyan; in SELECT both are white, and the heart alone shows the
  // choice.
  for (const int stick : {left_stick, right_stick})
    drawStickSlider(stickView(stick), state == State::SLIDER && selected_option == stick ? cyan : white);
  printCentred("Back", deadzone_back_y);
}

SCRIPT_CLASS(MainMenuDeadzone, MainMenuScreen) {}
