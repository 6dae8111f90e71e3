// The dark menu's page of settings: the volume, the keys of the seven main actions, three switches, and the way out of
// the game. The list of keys reads key events, since any key may be bound; the rest reads actions in its update.
#pragma once

#include "engine/game/world/ui/dark/darkpage.hpp"

class DarkConfigMenu : public DarkPage {
  SCRIPT_MEMBERS(DarkConfigMenu)

 public:
  ENUM(State, MAIN, VOLUME, CONTROLS)

  FIELD(State, state) = State::MAIN;
  FIELD(int, currently_selected) = 1;
  FIELD(bool, rebinding) = false;        // the next key is bound to the action under the cursor
  FIELD(double, noise_timer) = 0;        // frames since the volume last sounded
  FIELD(double, reset_flash_timer) = 0;  // frames that the row "reset" still flashes

  METHOD(init) void init_();
  METHOD(onKeyPressed) virtual void onKeyPressed_(std::string key);
  void update_() override;
  void draw_() override;

 private:
  void updateSettings();
  void chooseSetting();
  void updateVolume();
  void chooseControl();
  void bind(const std::string& key);
  void resetBindings();

  void drawSettings();
  void drawControls();
  void drawBinding(const std::string& action, double top);
  Color controlColor(int row);
};
