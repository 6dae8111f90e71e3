// The heart that the player steers through the bullets. Mods derive kinds of their own, most often by replacing
// doMovement; the encounter's createSoul says which one is made.
//
// It stands on whole pixels and keeps the fractions apart. It moves one pixel at a time, so that the arena's edges and
// the solids stop it exactly, however fast it is. Each tick it looks for the bullets that touch it: they don't look
// for it.
#pragma once

#include "engine/objects/object.hpp"

class Bullet;
class GrazeSprite;
class Solid;
class Sprite;

class Soul : public Object {
  SCRIPT_MEMBERS(Soul)

 public:
  FIELD(Ref<Sprite>, sprite){this};

  METHOD(init) void init_(Number x = {}, Number y = {}, std::optional<Color> color = {});  // red
  EMPTY_HOOK(onWaveStart)  // when the battle spawns it for a phase, also if it was there already
  void onRemove_(Object* parent) override;
  void update_() override;
  void draw_() override;

  // --- movement

  FIELD(double, speed) = 4;  // pixels a frame
  FIELD(bool, can_move) = true;
  FIELD(bool, allow_focus) = true;       // holding "cancel" halves the speed
  FIELD(bool, noclip) = false;           // its own steps pass through walls
  FIELD(bool, slope_correction) = true;  // a blocked step may slip up to two pixels to the side
  // the fractions of its position, from 0 up to 1
  FIELD(double, partial_x) = 0;
  FIELD(double, partial_y) = 0;
  // the direction that the player holds, -1, 0 or 1; 0 where that got it nowhere
  FIELD(double, moving_x) = 0;
  FIELD(double, moving_y) = 0;
  // the direction in which the latest steps were blocked, or 0; false before the first one
  FIELD(Value, last_collided_x){this};
  FIELD(Value, last_collided_y){this};

  // How a move along one axis ended: true if done, false if blocked, and by what; nothing if there was no way to go.
  using Step = std::tuple<std::optional<bool>, Object*>;

  METHOD(doMovement) virtual void doMovement_();  // reads the keys; each tick while it `can_move`
  METHOD(isMoving) virtual bool isMoving_();
  METHOD(getExactPosition) virtual Pair getExactPosition_();
  METHOD(setExactPosition) virtual void setExactPosition_(double x, double y);  // whatever is in the way
  // Answers whether it moved and whether it collided: both, where it slides along a wall. What blocks it is told
  // through its onCollide(soul), if it has one.
  Rest move_(Number x = {}, Number y = {}, Number speed = {}, bool keep_facing = false) override;
  // The second amount is that of the other axis: a blocked step doesn't slip against it.
  METHOD(moveX) virtual Step moveX_(double amount, Number move_y = {});
  METHOD(moveY) virtual Step moveY_(double amount, Number move_x = {});
  METHOD(moveXExact) virtual Step moveXExact_(double amount, Number move_y = {});  // whole pixels
  METHOD(moveYExact) virtual Step moveYExact_(double amount, Number move_x = {});  // done if it got anywhere at all
  static void checkDistance(double pixels);  // an error for one that can't be gone pixel by pixel

  // --- bullets and solids

  FIELD(double, inv_timer) = 0;        // seconds of invulnerability that are left
  FIELD(double, inv_flash_timer) = 0;  // and those that have passed
  FIELD(Ref<Collider>, graze_collider){this};
  FIELD(Ref<GrazeSprite>, graze_sprite){this};
  // from the party's stats, when the soul is made
  FIELD(double, graze_tp_factor) = 1;
  FIELD(double, graze_time_factor) = 1;
  FIELD(double, graze_size_factor) = 1;

  METHOD(onCollide) virtual void onCollide_(Bullet& bullet);  // each tick of a touch; leaves the rest to the bullet
  METHOD(onSquished) virtual void onSquished_(Solid& solid);  // it can't give way; leaves the rest to the solid
  EMPTY_HOOK(onDamage)                                        // (bullet, amount), after the party was hurt
  EMPTY_HOOK(onGraze)                                         // (bullet, whether it was grazed before), each tick

  // --- coming and going

  FIELD(bool, transitioning) = false;  // on its way: it reads no keys and meets no bullets
  FIELD(bool, transition_destroy) = false;
  FIELD(double, timer) = 0;  // frames since it set out
  FIELD(double, original_x) = 0;
  FIELD(double, original_y) = 0;
  FIELD(double, target_x) = 0;
  FIELD(double, target_y) = 0;
  FIELD(Number, target_alpha);  // that it fades in to; else 1
  // where the shards begin, from the soul; each list is gone through again and again
  FIELD(List<double>, shard_x_table){this};
  FIELD(List<double>, shard_y_table){this};
  FIELD(List<Sprite>, shards){this};

  METHOD(transitionTo) virtual void transitionTo_(double x, double y, bool should_destroy = false);
  METHOD(shatter) virtual void shatter_(std::optional<int> count = {});  // 6 shards

 private:
  struct Stepped {
    bool began = false;  // at least one pixel was taken before the obstacle
    Object* obstacle = nullptr;
  };
  Stepped stepAlong(double& along, double& across, Value& last_collided, double amount, double amount_across);
  bool slipPast(double& across, double amount_across);
  Object* touchedWall();

  void updateTransition();
  void arrive();
  void meetBullets();
  void graze(Bullet& bullet);
  void updateFlash();
};
