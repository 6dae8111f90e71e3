// The row of heads with which a page of the dark menu lets the player choose whom it shows.
#pragma once

#include "engine/objects/object.hpp"

class PartyMember;

class DarkMenuPartySelect : public Object {
  SCRIPT_MEMBERS(DarkMenuPartySelect)

 public:
  FIELD(bool, focused) = false;  // it takes "left" and "right", and shows the heart
  FIELD(int, selected_party) = 1;
  FIELD(Held<Function>, on_select){this};  // (new position, old position)
  FIELD(bool, highlight_party) = true;     // the chosen member is marked on the health bar
  FIELD(double, heart_siner) = 0;          // frames

  METHOD(init) void init_(Number x = {}, Number y = {});
  METHOD(getSelected) virtual PartyMember* getSelected_();
  METHOD(updateSelectedParty) virtual void updateSelectedParty_();  // wraps the position around the party
  void update_() override;
  void draw_() override;

 private:
  void readKeys();
  void drawHeart();
};
