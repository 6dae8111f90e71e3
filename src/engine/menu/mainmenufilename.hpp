// The screen "FILENAME": names the new file in the slot that was picked, and starts the mod with it.
#pragma once

#include "engine/menu/mainmenunamingscreen.hpp"

class MainMenuFileName : public MainMenuNamingScreen {
  SCRIPT_MEMBERS(MainMenuFileName)

 public:
  void onEnter_(Screen from, Rest arguments) override;
  void draw_() override;

 private:
  void start(const ModRecord& mod, const std::string& name);
};
