// A doorway: when the player walks in, the world fades to another map or into a shop.
#pragma once

#include "engine/game/world/event.hpp"

class Character;

class Transition : public Event {
  SCRIPT_MEMBERS(Transition)

 public:
  struct Target : Table {
    KEY(Text, map)
    KEY(Text, shop)  // with one, the rest says where leaving it leads
    KEY(Number, x)
    KEY(Number, y)
    KEY(Text, marker)  // wins over x and y
    KEY(Text, facing)  // none: as the player walked in
  };

  FIELD(Held<Target>, target){this};
  FIELD(Text, sound);
  FIELD(double, pitch) = 1;
  // on the other side
  FIELD(Text, exit_sound);
  FIELD(double, exit_pitch) = 1;
  FIELD(double, exit_delay) = 0;  // seconds until the player may move

  METHOD(init) void init_(Any x = {}, Any y = {}, Any shape = {}, Properties properties = {});
  METHOD(onEnter) virtual void onEnter_(Character& character);
  std::vector<std::string> getDebugInfo_() override;

 private:
  void leadToMap(const Target& goal, const std::string& facing);
};
