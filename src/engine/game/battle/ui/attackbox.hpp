// One attacker's row of the battle panel: a bolt slides towards a slot, and a press scores by how close it is. The
// battle decides which boxes a press hits, and when a bolt has gone too far.
#pragma once

#include "engine/objects/object.hpp"

class AttackBar;
class PartyBattler;
class Rectangle;
class Sprite;

class AttackBox : public Object {
  SCRIPT_MEMBERS(AttackBox)

 public:
  FIELD(Ref<PartyBattler>, battler){this};
  FIELD(int, index) = 1;      // in the battle's party
  FIELD(double, offset) = 0;  // frames by which the bolt starts ahead
  FIELD(Ref<Sprite>, head_sprite){this};
  FIELD(Ref<Sprite>, press_sprite){this};
  FIELD(Ref<AttackBar>, bolt){this};
  FIELD(Ref<Rectangle>, fade_rect){this};  // covers the box as it fades out
  FIELD(double, bolt_target) = 82;
  FIELD(double, bolt_start_x) = 0;
  FIELD(double, afterimage_timer) = 0;
  FIELD(double, afterimage_count) = -1;
  FIELD(double, flash) = 0;       // how far the frame is white after a press
  FIELD(bool, attacked) = false;  // hit or missed
  FIELD(bool, removing) = false;

  METHOD(init) void init_(PartyBattler& battler, double offset, int index, Number x = {}, Number y = {});
  METHOD(getClose) virtual double getClose_();  // frames until the bolt is in the slot; below 0 once it is past
  METHOD(hit) virtual double hit_();            // the points; 150 are a critical hit
  METHOD(miss) virtual void miss_();
  METHOD(endAttack) virtual void endAttack_();
  void pushBack(double frames);  // the bolt, by so much of its way
  void update_() override;
  void draw_() override;

 private:
  double boltSpeed();  // AttackBox.BOLTSPEED, in pixels a frame
  void moveBolt();
  void drawTarget();
};
