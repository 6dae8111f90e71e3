// Switches objects and walls of the map on and off with a flag. It does so in every tick: whatever else sets their
// `active`, `visible` or `collidable` is undone.
#pragma once

#include "engine/game/world/event.hpp"

class ToggleController : public Event {
  SCRIPT_MEMBERS(ToggleController)

 public:
  FIELD(std::string, flag);   // of the game, or else of the map
  FIELD(Value, value){this};  // what it has to be; none: anything but false
  FIELD(bool, inverted) = false;
  FIELD(List<MapObject>, target_objs){this};  // the editor's references, each with an id
  // what they turned out to be when the map had loaded
  FIELD(List<Object>, targets){this};
  FIELD(List<Collider>, target_colliders){this};

  METHOD(init) void init_(Properties properties = {});
  METHOD(updateTargets) virtual void updateTargets_();
  void onLoad_() override;
  void update_() override;
};
