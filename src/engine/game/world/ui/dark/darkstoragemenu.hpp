// Moves items between two storages, each shown as a panel with pages of twelve slots. The player chooses a slot above,
// then one below, and the two change contents.
#pragma once

#include "engine/game/world/ui/menupanel.hpp"

class Rectangle;
class Text;

class DarkStorageMenu : public MenuPanel {
  SCRIPT_MEMBERS(DarkStorageMenu)

 public:
  ENUM(State, SELECT, SWAP)          // choosing above, choosing below
  using Panel = std::optional<int>;  // 1 is the upper, 2 the lower; none the active one

  FIELD(State, state) = State::SELECT;
  FIELD(int, list) = 1;  // the active panel
  // by panel: the id of its storage, and its cursor
  FIELD(List<std::string>, storages){this};
  FIELD(List<int>, selected_x){this};
  FIELD(List<int>, selected_y){this};
  FIELD(List<int>, selected_page){this};

  FIELD(Ref<Sprite>, heart){this};
  FIELD(Ref<Rectangle>, description_box){this};
  FIELD(Ref<Text>, description){this};
  FIELD(Ref<Texture>, arrow_left){this};
  FIELD(Ref<Texture>, arrow_right){this};

  METHOD(init) void init_(std::optional<std::string> top_storage = {}, std::optional<std::string> bottom_storage = {});
  METHOD(getStorage) virtual Any getStorage_(Panel list = {});
  METHOD(getSelectedIndex) virtual double getSelectedIndex_(Panel list = {});  // on the last page it may be past `max`
  METHOD(getMaxPages) virtual int getMaxPages_(Panel list = {});
  METHOD(getSelectedItem) virtual Item* getSelectedItem_(Panel list = {});
  METHOD(updateDescription) virtual void updateDescription_();
  METHOD(drawStorage) virtual void drawStorage_(int list);
  void update_() override;
  void draw_() override;

 private:
  double slotCount(int panel);
  platform::Point heartPlace();
  void moveCursor();
  void enter(State next);
  void confirm();
  void drawTitle(int panel);
};
