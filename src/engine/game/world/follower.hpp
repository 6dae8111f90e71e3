// A character in the line behind the player. It doesn't steer: it walks its target's trail a little later, and slides
// where the target slid. The trail's clock stands still while the player does, and so does the line.
#pragma once

#include "engine/game/world/trailkeeper.hpp"

class Follower : public TrailKeeper {
  SCRIPT_MEMBERS(Follower)

 public:
  FIELD(int, index) = 1;                // its place in the world's `followers`
  FIELD(Ref<Character>, target){this};  // none: the player
  FIELD(bool, following) = true;        // false: it stands where it is
  FIELD(double, follow_delay) = 0;      // seconds behind the one before it; FOLLOW_DELAY at first
  FIELD(bool, returning) = false;       // on its way back to the trail
  FIELD(double, return_speed) = 6;      // on each axis
  FIELD(double, blush_timer) = 0;       // seconds close to the player
  FIELD(bool, blushing) = false;

  METHOD(init) void init_(Any actor, Number x = {}, Number y = {}, Character* target = nullptr);
  METHOD(getTarget) virtual Character* getTarget_();
  METHOD(updateIndex) virtual void updateIndex_();
  METHOD(getFollowDelay) virtual double getFollowDelay_();  // behind the head of the line

  using Place = std::tuple<double, double, Text, Text, Any>;     // x, y, facing, state and the list of its arguments
  METHOD(getTargetPosition) virtual Place getTargetPosition_();  // where on the trail it belongs now
  METHOD(moveToTarget)
  virtual std::tuple<Number, Number> moveToTarget_(Number speed = {});  // all the way, or one step; answers how far
  METHOD(returnToFollowing) virtual void returnToFollowing_(Number speed = {});

  METHOD(updateHistory) virtual void updateHistory_(bool moved = false, bool automatic = false);  // by the player
  METHOD(copyHistoryFrom) virtual void copyHistoryFrom_(Character& target);
  METHOD(interpolateHistory) virtual void interpolateHistory_();  // the trail becomes a line from here to the target
  METHOD(isAutoMoving) virtual bool isAutoMoving_();              // a slide of the player still lies ahead of it

  METHOD(beginSlide) virtual void beginSlide_();
  METHOD(endSlide) virtual void endSlide_();

  void onAdd_(Object* parent) override;
  void onRemove_(Object* parent) override;
  void update_() override;

 private:
  bool isLedElsewhere() const;
  void updateReturn();
  void updateBlush();
  double blushRate(Player& player);
};
