// The running game, which scripts know as Game: a state of the engine. Leaving a mod puts a new one in its place.
#pragma once

#include "engine/game/common/data/flags.hpp"

class Stage;

class GameState : public Flags {
  SCRIPT_MEMBERS(GameState)

 public:
  FIELD(double, chapter) = 2;              // whose defaults the game uses
  FIELD(int, save_id) = 1;                 // the slot of the running file
  FIELD(bool, is_new_file) = false;        // whether it began without a save
  FIELD(script::Ref<Stage>, stage){this};  // what the game shows; made when it begins

  METHOD(enter) void enter_(Any previous, Any save = {}, Any name = {}, Any fade = {});
  // (previous), (previous, slot, name, fade) or (previous, save record, slot, fade)
  METHOD(leave) void leave_();
  METHOD(clear) void clear_();
  METHOD(update) void update_();
  METHOD(draw) void draw_();
  METHOD(onKeyPressed) void onKeyPressed_(std::string key, bool is_repeat);
  METHOD(onKeyReleased) void onKeyReleased_(std::string key);
  METHOD(onWheelMoved) void onWheelMoved_(double x, double y);

  HOOK(isLight)        // whether the party is in the light world
  HOOK(getConfig)      // (key, merge, deep_merge): a rule, from the mod or its chapter
  HOOK(giveTension)    // (amount): the change that it made
  HOOK(removeTension)  // (amount)

  METHOD(save) Any save_();
  METHOD(load) void load_(Any data, std::optional<int> slot = {}, Any fade = {});
};

// The one that runs now.
GameState& game();
