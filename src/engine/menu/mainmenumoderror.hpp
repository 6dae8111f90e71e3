// The screen "MODERROR": the mods whose manifests can't be read. The reasons go to the console.
#pragma once

#include "engine/menu/mainmenuscreen.hpp"

class MainMenuModError : public MainMenuScreen {
  SCRIPT_MEMBERS(MainMenuModError)

 public:
  struct Failure : Table {
    KEY(std::string, path)  // in the folder "mods"
    KEY(std::string, file)  // "mod.json" or "lib.json"
    KEY(std::string, error)
  };
  static Array<Failure> failures();  // of the latest scan

  FIELD(Screen, next_screen) = Screen::TITLE;  // the one that it stands in for

  void close();

  void onEnter_(Screen from, Rest arguments) override;
  void onKeyPressed_(std::string key, bool is_repeat) override;
  void draw_() override;
};
