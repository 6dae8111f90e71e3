// The screen "DEADZONE", over the gamepad's controls: how far each stick may lean before it counts, and where it is
// now. The sticks move nothing here, so that the player can watch them.
#pragma once

#include "engine/menu/mainmenuscreen.hpp"

class StateManager;

class MainMenuDeadzone : public MainMenuScreen {
  SCRIPT_MEMBERS(MainMenuDeadzone)

 public:
  ENUM(State, SELECT, SLIDER)

  FIELD(State, state) = State::SELECT;
  FIELD(Ref<StateManager>, state_manager){this};
  FIELD(int, selected_option) = 1;  // the left stick, the right one, "Back"

  METHOD(init) void init_(MainMenuState& menu);
  METHOD(onKeyPressedSelect) void onKeyPressedSelect_(std::string key);
  METHOD(onKeyPressedSlider) void onKeyPressedSlider_(std::string key);

  void onEnter_(Screen from, Rest arguments) override;
  void onKeyPressed_(std::string key, bool is_repeat) override;
  void update_() override;
  void draw_() override;

 private:
  void moveCursor(const std::string& key);
  void aimHeart();
};
