// One party member in the health bar: head, name, health, and below them what the member has just said.
#pragma once

#include "engine/objects/object.hpp"

class Font;
class Item;
class PartyMember;
class Sprite;

class OverworldActionBox : public Object {
  SCRIPT_MEMBERS(OverworldActionBox)

 public:
  FIELD(int, index) = 1;  // in the party
  FIELD(Ref<PartyMember>, chara){this};
  FIELD(Ref<Sprite>, head_sprite){this};
  FIELD(Ref<Sprite>, name_sprite){this};  // none where the member has no picture of the name
  FIELD(Ref<Sprite>, hp_sprite){this};
  FIELD(Ref<Font>, font){this};  // of the numbers
  FIELD(Ref<Font>, main_font){this};
  FIELD(bool, selected) = false;  // its top line has the member's colour
  FIELD(std::string, reaction_text);
  FIELD(double, reaction_alpha) = 0;  // frames until the reaction has faded

  METHOD(init) void init_(Number x, Number y, int index, PartyMember& chara);
  METHOD(setHeadIcon) virtual void setHeadIcon_(std::string icon);                // "head" where there is no such icon
  METHOD(react) virtual void react_(std::string text, Number display_time = {});  // seconds
  void update_() override;
  void draw_() override;

 private:
  void drawTopLine();
  void drawReaction();
};
