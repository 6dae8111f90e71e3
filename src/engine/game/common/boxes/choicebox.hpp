// A question with up to four answers, one for each direction key.
#pragma once

#include "engine/assets/media.hpp"
#include "engine/game/common/boxes/uibox.hpp"

class Choicebox : public Object {
  SCRIPT_MEMBERS(Choicebox)

 public:
  struct Options : Table {  // each a colour, or four of them
    KEY(Any, color)
    KEY(Any, highlight)
  };

  FIELD(Ref<UIBox>, box){this};
  FIELD(bool, battle_box) = false;
  FIELD(List<std::string>, choices){this};  // left, right, top, bottom
  FIELD(int, current_choice) = 0;           // 0: none yet
  FIELD(std::optional<int>, selected_choice);
  FIELD(bool, done) = false;
  FIELD(List<Any>, main_colors){this};
  FIELD(List<Any>, hover_colors){this};
  FIELD(Ref<Font>, font){this};
  FIELD(Ref<Texture>, heart){this};

  METHOD(init)
  void init_(Number x = {}, Number y = {}, Number width = {}, Number height = {}, bool in_battle = false,
             Options options = {});
  METHOD(clearChoices) virtual void clearChoices_();
  METHOD(addChoice) virtual void addChoice_(std::string label) { choices.add(label); }
  METHOD(setColors) virtual void setColors_(Any main = {}, Any hover = {});
  METHOD(getBorder) virtual Pair getBorder_();
  void setSize_(Number width = {}, Number height = {}) override;
  void update_() override;
  void draw_() override;

 private:
  void readKeys();
  platform::Point placeOf(int choice);
};
