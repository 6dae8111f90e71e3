// A block that moves one step each time the player interacts with it. Walls, solid things and the map's
// "blockcollision" stop it. Where it stands is not saved.
#pragma once

#include "engine/game/world/event.hpp"

class PushBlock : public Event {
  SCRIPT_MEMBERS(PushBlock)

 public:
  ENUM(State, IDLE, PUSH, RESET)

  FIELD(State, state) = State::IDLE;
  FIELD(bool, solved) = false;  // it rests on a button
  FIELD(Text, default_sprite);
  FIELD(Text, solved_sprite);
  FIELD(double, push_dist) = 40;
  FIELD(double, push_time) = 0.2;  // seconds
  FIELD(Text, push_sound);
  FIELD(std::optional<bool>, press_buttons) = true;  // only false turns it off
  FIELD(bool, lock_in_place) = false;                // once it is solved
  // the player waits for each push; none: as the rule "pushBlockInputLock" says
  FIELD(std::optional<bool>, input_lock);
  // where reset puts it
  FIELD(double, start_x) = 0;
  FIELD(double, start_y) = 0;

  METHOD(init)  // the sprites are a subclass's own, over which the properties win
  void init_(Any x = {}, Any y = {}, Any shape = {}, std::optional<Properties> properties = {}, Text sprite = {},
             Text solved_sprite = {});
  METHOD(onInteract) virtual bool onInteract_(Object* player, std::string facing);
  METHOD(playPushSound) virtual void playPushSound_();
  METHOD(checkCollision) virtual bool checkCollision_(std::string facing);  // whether anything is in the way
  METHOD(onPush) virtual void onPush_(std::string facing);
  METHOD(reset) virtual void reset_();  // for content: it fades out, and in again where it began

  METHOD(onSolved) virtual void onSolved_();  // these two change its sprite
  METHOD(onUnsolved) virtual void onUnsolved_();
  EMPTY_HOOK(onPushEnd)   // (facing)
  EMPTY_HOOK(onPushFail)  // (facing)
  EMPTY_HOOK(onReset)     // back at its start, still invisible

  void onLoad_() override;
  void onRemove_(Object* old_parent) override;

 private:
  platform::Point goalTowards(const std::string& facing) const;
  void unsolve();
  void releaseKeys();
  void cutPushShort();

  bool holds_keys_ = false;
};
