// An area that sets a flag when the player walks in.
#pragma once

#include "engine/game/world/event.hpp"

class Character;

class SetFlagEvent : public Event {
  SCRIPT_MEMBERS(SetFlagEvent)

 public:
  FIELD(Text, flag);          // of the game
  FIELD(Text, map_flag);      // of the map, in its place
  FIELD(Value, value){this};  // none: true
  FIELD(bool, once) = false;  // in the whole save file

  METHOD(init) void init_(Any x = {}, Any y = {}, Any shape = {}, Properties properties = {});
  METHOD(onEnter) virtual std::optional<bool> onEnter_(Character& character);
  std::vector<std::string> getDebugInfo_() override;
};
