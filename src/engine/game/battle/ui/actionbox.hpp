// A party member's place in the battle panel: head, name and health, which rise to uncover a row of buttons while the
// member chooses. A mod or a library changes the row with getActionButtons(battler, list).
#pragma once

#include "engine/objects/object.hpp"

class ActionBoxDisplay;
class ActionButton;
class PartyBattler;
class Sprite;

class ActionBox : public Object {
  SCRIPT_MEMBERS(ActionBox)

 public:
  FIELD(int, index) = 1;  // in the battle's party
  FIELD(Ref<PartyBattler>, battler){this};
  FIELD(List<ActionButton>, buttons){this};  // from the left
  FIELD(int, selected_button) = 1;
  FIELD(double, selection_siner) = 0;  // moves the lines behind the buttons

  FIELD(Ref<ActionBoxDisplay>, box){this};  // the part that rises; it carries the sprites
  FIELD(Ref<Sprite>, head_sprite){this};
  FIELD(Ref<Sprite>, name_sprite){this};  // none: the name is written
  FIELD(Ref<Sprite>, hp_sprite){this};
  FIELD(double, head_offset_x) = 0;
  FIELD(double, head_offset_y) = 0;
  FIELD(bool, force_head_sprite) = false;  // setHeadIcon chose it; else it follows the battler
  FIELD(double, data_offset) = 0;          // lifts head, name and health while the panel slides

  METHOD(init) void init_(Number x, Number y, int index, PartyBattler& battler);
  METHOD(createButtons) virtual void createButtons_();  // anew
  METHOD(setHeadIcon) virtual void setHeadIcon_(std::string icon);
  METHOD(resetHeadIcon) virtual void resetHeadIcon_();
  METHOD(select) virtual void select_();  // presses the selected button, if there is one
  METHOD(unselect) virtual void unselect_();
  void update_() override;
  void draw_() override;
  METHOD(drawActionBox) virtual void drawActionBox_();
  METHOD(drawSelectionMatrix) virtual void drawSelectionMatrix_();

  bool isChoosing() const;  // it is this member's turn to choose
  void clipArrival(double bottom);

 private:
  Array<Any> listButtons();
  void addButton(const Any& entry, double x);
  void showHead(const std::string& icon);
  void updateRise();
};
