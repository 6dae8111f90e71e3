// The screen "DEFAULTNAME", over the options: the name that new files are offered. Backing out of it empties that.
#pragma once

#include "engine/menu/mainmenunamingscreen.hpp"

class MainMenuDefaultName : public MainMenuNamingScreen {
  SCRIPT_MEMBERS(MainMenuDefaultName)

 public:
  void onEnter_(Screen from, Rest arguments) override;

 private:
  void finish(const std::string& name);
};
