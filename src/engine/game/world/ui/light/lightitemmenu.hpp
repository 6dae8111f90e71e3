// The light menu's box of items, with the commands USE, INFO and DROP. An item that shows a text thereby ends the menu.
#pragma once

#include "engine/game/world/ui/light/lightpage.hpp"

class LightItemMenu : public LightPage {
  SCRIPT_MEMBERS(LightItemMenu)

 public:
  ENUM(State, ITEMSELECT, ITEMOPTION)  // choosing an item, choosing a command

  FIELD(State, state) = State::ITEMSELECT;
  FIELD(int, item_selecting) = 1;
  FIELD(int, option_selecting) = 1;
  FIELD(std::string, storage) = "items";  // the menu's

  METHOD(init) void init_();
  METHOD(useItem) virtual void useItem_(Item& item);  // used up if its onWorldUse answers true
  METHOD(dropItem) virtual void dropItem_(Item& item);
  void update_() override;
  void draw_() override;

 private:
  void updateList();
  void updateCommands();
};
