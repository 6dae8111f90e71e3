// The light world's menu: a box about the leader, and the entries ITEM, STAT and CELL, each of which opens a box.
// The menu reads key events; its boxes read actions in their update.
#pragma once

#include "engine/game/world/ui/menupanel.hpp"

class LightMenu : public MenuPanel {
  SCRIPT_MEMBERS(LightMenu)

 public:
  // TEXT: a cutscene speaks over the menu, and closes it when it ends. One that begins in ITEMMENU sets that itself.
  ENUM(State, MAIN, ITEMMENU, STATMENU, CELLMENU, TEXT)

  FIELD(State, state) = State::MAIN;
  FIELD(int, current_selecting) = 1;
  FIELD(Ref<Object>, box){this};          // the open one
  FIELD(std::string, storage) = "items";  // that ITEM lists
  FIELD(bool, top) = false;               // the leader stands low on the screen, and the info box goes down too
  FIELD(Ref<UIBox>, info_box){this};
  FIELD(Ref<UIBox>, choice_box){this};
  FIELD(Ref<Font>, font_small){this};

  METHOD(init) void init_();
  METHOD(getMaxSelecting) virtual int getMaxSelecting_();  // CELL needs the flag has_cell_phone
  METHOD(closeBox) virtual void closeBox_();
  METHOD(onKeyPressed) virtual void onKeyPressed_(std::string key);
  METHOD(onButtonSelect) virtual void onButtonSelect_(int button);
  METHOD(realign) virtual void realign_();
  void close_() override;
  void onAddToStage_(Stage* stage) override;
  void update_() override;
  void draw_() override;

 private:
  bool isOffered(int entry);
  template <class Box>
  void openBox(State box_state);
  void drawInfo();
  void drawEntries();
};
