// An enemy that can join the player's town: what the recruit menu shows of it, and how far it has been won over.
#pragma once

#include "engine/game/common/data/records.hpp"
#include "script/script.hpp"

class Recruit : public script::Instance {
  SCRIPT_MEMBERS(Recruit)

 public:
  using Text = std::optional<std::string>;

  FIELD(Text, id);  // that of the enemy
  FIELD(Text, name) = "Test Recruit";
  FIELD(double, recruit_amount) = 1;  // how often it must be spared
  FIELD(double, index) = 1;           // its place in the menu
  FIELD(Text, description) = "No description";
  // numbers or texts
  FIELD(script::Value, chapter){this};
  FIELD(script::Value, level){this};
  FIELD(script::Value, attack){this};
  FIELD(script::Value, defense){this};
  FIELD(Text, element) = "UNSET";
  FIELD(Text, like) = "Undefined";
  FIELD(Text, dislike) = "Undefined";
  FIELD(Text, box_gradient_type) = "bright";  // or "dark"
  FIELD(script::Value, box_gradient_color){this};
  FIELD(script::Value, box_sprite){this};  // {sprite, x, y, seconds a frame}
  FIELD(script::Value, recruited){this};   // how often it was spared; true once it has joined, false when it is lost
  FIELD(bool, hidden) = false;

  METHOD(init) void init_();
  METHOD(save) virtual RecruitRecord save_();
  METHOD(load) virtual void load_(RecruitRecord data);

  METHOD(getName) virtual Text getName_() { return name; }
  METHOD(getDescription) virtual Text getDescription_() { return description; }
  METHOD(getChapter) virtual Any getChapter_() { return chapter; }
  METHOD(getLevel) virtual Any getLevel_() { return level; }
  METHOD(getAttack) virtual Any getAttack_() { return attack; }
  METHOD(getDefense) virtual Any getDefense_() { return defense; }
  METHOD(getElement) virtual Text getElement_() { return element; }
  METHOD(getLike) virtual Text getLike_() { return like; }
  METHOD(getDislike) virtual Text getDislike_() { return dislike; }
  METHOD(getBoxGradientType) virtual Text getBoxGradientType_() { return box_gradient_type; }
  METHOD(getBoxGradientColor) virtual Any getBoxGradientColor_() { return box_gradient_color; }
  METHOD(getBoxSprite) virtual Any getBoxSprite_() { return box_sprite; }
  METHOD(getRecruitAmount) virtual double getRecruitAmount_() { return recruit_amount; }
  METHOD(getRecruited) virtual Any getRecruited_() { return recruited; }
  METHOD(setRecruited) virtual void setRecruited_(Any value) { recruited = value; }
  METHOD(getHidden) virtual bool getHidden_() { return hidden; }
  METHOD(setHidden) virtual void setHidden_(bool value) { hidden = value; }
  EMPTY_HOOK(onSave)  // (record)
  EMPTY_HOOK(onLoad)  // (record)
};
