// The statue that stays where a chaser stood whose enemy was frozen in battle. It lasts until the map is left.
#pragma once

#include "engine/game/world/events/interactable.hpp"

class Actor;

class FrozenEnemy : public Interactable {
  SCRIPT_MEMBERS(FrozenEnemy)

 public:
  FIELD(Ref<Actor>, actor){this};
  FIELD(Value, encounter){this};  // the property, for mods

  // With the properties of an interactable, and `facing`.
  METHOD(init) void init_(Any actor, Number x = {}, Number y = {}, Properties properties = {});
  std::vector<std::string> getDebugInfo_() override;
};
