// A character that the player can speak to, and that may walk a path of the map for ever.
#pragma once

#include "engine/game/world/mapdata.hpp"
#include "engine/game/world/pathwalker.hpp"

class NPC : public PathWalker {
  SCRIPT_MEMBERS(NPC)

 public:
  FIELD(bool, solid) = true;
  // what it goes back to after talking
  FIELD(Text, idle_sprite);
  FIELD(Value, idle_animation){this};
  FIELD(std::string, start_facing) = "down";

  FIELD(bool, turn) = false;  // it faces the player while they talk
  FIELD(bool, talk) = true;   // its mouth moves with the text
  FIELD(Text, talk_sprite);

  FIELD(Text, script);                        // runs first, with (npc, player, facing)
  FIELD(Text, set_flag);                      // set before the cutscene begins
  FIELD(Value, set_value){this};              // none: true
  FIELD(Value, cutscene){this};               // gets what the script gets, and takes the place of the text
  FIELD(Value, text){this};                   // a list of lines, or one such list for each interaction
  FIELD(double, interact_count) = 0;          // in this visit of the map
  FIELD(Number, interact_buffer) = 5.0 / 30;  // seconds in which the player can't interact again

  METHOD(init) void init_(Any actor, Number x = {}, Number y = {}, Properties properties = {});
  // True if a cutscene or a text began. Only then does onTextEnd follow.
  METHOD(onInteract) virtual std::optional<bool> onInteract_(Object* player = nullptr, Text facing = {});
  METHOD(onTextEnd) virtual void onTextEnd_();

  void update_() override;

 private:
  Text look() const;
  bool has_new_look_ = false;  // from its own script: that stays after talking
  void showIdleSprite();
};
