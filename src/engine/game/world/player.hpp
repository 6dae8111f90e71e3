// The character that the keys steer. It walks, runs and slides, speaks to what stands before it, and leaves the trail
// on which its followers walk. The world makes a new one on every map.
//
// Mods add states of their own to its `state_manager`.
#pragma once

#include "engine/game/world/trailkeeper.hpp"

class BattleOutlineFX;
class Sound;

class Player : public TrailKeeper {
  SCRIPT_MEMBERS(Player)

 public:
  METHOD(init) void init_(Any actor, Number x = {}, Number y = {});
  METHOD(setState) virtual void setState_(std::string state, Rest arguments = {});

  // --- walking and running. Speeds are pixels a frame, timers count frames.

  FIELD(double, walk_speed) = 4;
  FIELD(bool, force_run) = false;
  FIELD(bool, force_walk) = false;     // wins over force_run
  FIELD(double, run_timer) = 0;        // the longer it runs, the faster
  FIELD(double, run_timer_grace) = 0;  // since a direction was last held
  FIELD(double, hurt_timer) = 0;       // it can't move meanwhile
  // the direction of the keys: -1, 0 or 1
  FIELD(double, moving_x) = 0;
  FIELD(double, moving_y) = 0;

  METHOD(isMovementEnabled) virtual bool isMovementEnabled_();
  METHOD(isMoving) virtual bool isMoving_() { return moving_x != 0 || moving_y != 0; }
  METHOD(updateWalk) virtual void updateWalk_();
  METHOD(handleMovement) virtual void handleMovement_();

  // --- sliding: setState("SLIDE", in_place, lock_movement)

  FIELD(Ref<Sound>, slide_sound){this};
  FIELD(Ref<Object>, current_slide_area){this};
  FIELD(bool, auto_moving) = false;          // its followers go on when it has stopped
  FIELD(bool, slide_in_place) = false;       // nothing pulls it down
  FIELD(bool, slide_lock_movement) = false;  // the keys do nothing until it has landed
  FIELD(double, slide_dust_timer) = 0;
  FIELD(double, slide_land_timer) = 0;

  METHOD(beginSlide) virtual void beginSlide_(Text last_state = {}, bool in_place = false, bool lock_movement = false);
  METHOD(updateSlide) virtual void updateSlide_();
  METHOD(updateSlideDust) virtual void updateSlideDust_();
  METHOD(endSlide) virtual void endSlide_(Text next_state = {});

  // --- interaction

  FIELD(Held<Table>, interact_collider){this};  // how far it reaches: a hitbox for each facing
  FIELD(double, interact_buffer) = 0;           // seconds in which confirm does nothing

  // Asks what is in reach, the nearest first, until an onInteract(player, facing) answers true or leads the player
  // away. True: the key was used.
  METHOD(interact) virtual bool interact_();

  // --- its followers

  // where it was when the trail last looked
  FIELD(double, last_move_x) = 0;
  FIELD(double, last_move_y) = 0;

  METHOD(updateHistory) virtual void updateHistory_();
  METHOD(resetFollowerHistory) virtual void resetFollowerHistory_();  // they take over its trail
  METHOD(interpolateFollowers) virtual void interpolateFollowers_();  // they go on from where they stand
  // Lays the trail straight behind a point, with `distance` pixels for each place in the line.
  METHOD(alignFollowers)
  virtual void alignFollowers_(Text facing = {}, Number x = {}, Number y = {}, Number distance = {});

  // --- battles on the map

  FIELD(double, battle_alpha) = 0;  // the strength of its outline, up to 0.8
  FIELD(Ref<BattleOutlineFX>, outlinefx){this};

  void setActor_(Any actor) override;
  bool isCameraAttachable_() override;
  void onAdd_(Object* parent) override;
  void onRemove_(Object* parent) override;
  void onRemoveFromStage_(Stage* stage) override;
  void update_() override;
  void draw_() override;
  std::vector<std::string> getDebugInfo_() override;
  Any getDebugOptions_(Any context) override;

 private:
  void addStates();
  bool wantsToRun() const;
  double runBonus() const;
  void updateRunTimer(bool running);
  bool waitsOnSlide();
  void updateLanding();
  void standUp();
  void updateWorldBattle();
  Collider* reach() const;
  std::vector<Object*> objectsInReach();
  bool isLedAway();  // to a scene, a menu, a battle, a shop or another map
  std::vector<Follower*> ownFollowers();

  bool slide_sound_waits_ = false;
};
