// The last entry of the list of mods, which leads to the wizard.
#pragma once

#include "engine/menu/objects/mainmenubutton.hpp"

class ModCreateButton : public MainMenuButton {
  SCRIPT_MEMBERS(ModCreateButton)

 public:
  METHOD(init) void init_(Number width = {}, Number height = {});
  void draw_() override;

 private:
  Color selectedColor() override { return {1, 1, 0.7}; }
};
