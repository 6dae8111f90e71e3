// The dark menu's page of items: three headers (use, toss, key items) over a list of two columns.
//
// The listed items take part through their hooks onMenuOpen, onMenuClose, onMenuUpdate and onMenuDraw. These get the
// dark menu, or nothing while the page isn't its child.
#pragma once

#include "engine/game/world/ui/dark/darkpage.hpp"

class DarkItemMenu : public DarkPage {
  SCRIPT_MEMBERS(DarkItemMenu)

 public:
  ENUM(State, MENU, SELECT, USE)  // choosing a header, an item, or party members

  FIELD(State, state) = State::MENU;
  FIELD(int, item_header_selected) = 1;
  FIELD(int, item_selected_x) = 1;  // column
  FIELD(int, item_selected_y) = 1;  // row
  FIELD(int, selected_item) = 1;    // position in the storage

  METHOD(init) void init_();
  METHOD(getCurrentItemType) virtual std::string getCurrentItemType_();  // the id of the listed storage
  METHOD(getCurrentStorage) virtual Any getCurrentStorage_();
  METHOD(getSelectedItem) virtual Item* getSelectedItem_();
  METHOD(updateSelectedItem) virtual void updateSelectedItem_();  // cursor and description, after a change
  METHOD(useItem) virtual void useItem_(Item& item, Any target);  // on a member, or a list of them
  void update_() override;
  void draw_() override;

 private:
  std::vector<Item*> listed();
  void updateHeaders();
  void updateList();
  void placeCursor(int position);
  void askToToss(Item& item);
  void beginUse(Item& item);
  void drawHeaders();
  void drawList();
};
