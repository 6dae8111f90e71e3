// An enemy that can join the player's town: what the recruit menu shows of it, and how far it has been won over.
#pragma once

#include "script/script.hpp"

class Recruit : public script::Instance {
 public:
  using Any = script::Any;
  using Text = std::optional<std::string>;

  Text id;  // that of the enemy
  Text name = "Test Recruit";
  double recruit_amount = 1;  // how often it must be spared
  double index = 1;           // its place in the menu
  Text description = "No description";
  script::Value chapter{this}, level{this}, attack{this}, defense{this};  // numbers or texts
  Text element = "UNSET", like = "Undefined", dislike = "Undefined";
  Text box_gradient_type = "bright";  // or "dark"
  script::Value box_gradient_color{this};
  script::Value box_sprite{this};  // {sprite, x, y, seconds a frame}
  script::Value recruited{this};   // how often it was spared; true once it has joined, false when it is lost
  bool hidden = false;

  METHOD(init) void init_();
  METHOD(save) virtual Any save_();
  METHOD(load) virtual void load_(Any data);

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
  HOOK(onSave)  // (record)
  HOOK(onLoad)  // (record)
};
