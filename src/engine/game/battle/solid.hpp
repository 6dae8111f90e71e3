// A wall that a wave puts into the arena. It stops the soul as the arena's edges do, pushes it ahead when it moves, and
// squishes it against whatever else is solid. To be on the stage is enough.
#pragma once

#include "engine/objects/object.hpp"

class Soul;

class Solid : public Object {
  SCRIPT_MEMBERS(Solid)

 public:
  FIELD(Number, squish_damage) = 80;
  FIELD(bool, draw_collider) = false;  // filled, in its colour

  // Without a size it has no collider, until it is given one.
  METHOD(init) void init_(bool filled = false, Number x = {}, Number y = {}, Number width = {}, Number height = {});
  // These three answer whether it touched a soul.
  Rest move_(Number x = {}, Number y = {}, Number speed = {}, bool keep_facing = false) override;
  METHOD(moveTo) virtual bool moveTo_(double x, double y);
  METHOD(doMoveAmount) virtual bool doMoveAmount_(double amount, double x_mult, double y_mult);  // along one axis
  METHOD(onSquished) virtual void onSquished_(Soul& soul);  // hurts somebody, and ends the waves
  HOOK(onCollide)                                           // (soul), whenever it stops one
  void draw_() override;

 private:
  void shove(Soul& soul, double x, double y);
};
