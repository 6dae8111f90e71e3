// A heart that eases towards a target, as the cursor of a menu. With `use_parent` its owner moves it, by moveSoul.
#pragma once

#include "engine/objects/sprite.hpp"

class EasingSoul : public Object {
  SCRIPT_MEMBERS(EasingSoul)

 public:
  FIELD(script::Ref<Sprite>, sprite){this};
  FIELD(double, target_x) = 0;
  FIELD(double, target_y) = 0;
  FIELD(bool, use_parent) = false;
  FIELD(bool, throw_error) = true;

  METHOD(init) void init_(Number x = {}, Number y = {}, Number target_x = {}, Number target_y = {});
  METHOD(setTarget) virtual void setTarget_(double x, double y);
  METHOD(moveSoul) virtual void moveSoul_();
  void update_() override;
};

// What all menus with a heart share.
double glide(double place, double target);  // this tick's step: half of the way in a frame, and the last 2 pixels
Color menuHeartColor();                     // the running game's soul's, else red
Sprite* makeMenuHeart(double x, double y);
