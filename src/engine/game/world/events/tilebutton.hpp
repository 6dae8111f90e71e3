// A button in the floor, held down by characters or by push blocks. Buttons of one group are a puzzle that is solved
// while all of them are down; what happens then is the business of the one that went down last.
#pragma once

#include "engine/game/world/event.hpp"

class Character;
class PushBlock;

class TileButton : public Event {
  SCRIPT_MEMBERS(TileButton)

 public:
  FIELD(bool, pressed) = false;
  FIELD(Text, idle_sprite);
  FIELD(Text, pressed_sprite);
  FIELD(Text, on_sound);
  FIELD(Text, off_sound);
  // who presses it; an "npc" is any character but the player
  FIELD(bool, player_activated) = true;
  FIELD(bool, npc_activated) = true;
  FIELD(bool, block_activated) = false;
  FIELD(bool, keep_down) = false;  // when the character has left

  FIELD(Value, group){this};  // a text or a number: 1 is not "1"
  FIELD(bool, once) = false;  // solved, it stays so in the whole save file
  FIELD(Text, flag);          // of the game: whether it is solved
  // when it is solved; both get the button
  FIELD(Text, script);
  FIELD(Value, cutscene){this};

  METHOD(init)  // the sprites are a subclass's own, over which the properties win
  void init_(Any x = {}, Any y = {}, Any shape = {}, std::optional<Properties> properties = {}, Text idle_sprite = {},
             Text pressed_sprite = {});
  METHOD(setPressed) virtual bool setPressed_(bool pressed = false);  // whether that was a change
  METHOD(onPressed) virtual void onPressed_();
  METHOD(onReleased) virtual void onReleased_();
  METHOD(checkCompletion) virtual void checkCompletion_();
  METHOD(onCompleted) virtual void onCompleted_();
  METHOD(onIncompleted) virtual void onIncompleted_();
  METHOD(onCollide) virtual void onCollide_(Character& character);
  METHOD(onExit) virtual void onExit_(Character& character);

  void onLoad_() override;
  void update_() override;

 private:
  bool yieldsTo(const Character& character) const;
  PushBlock* blockOnTop();
  void checkGroup();
  void playScene();

  bool scene_waits_ = false;  // for another's end
};
