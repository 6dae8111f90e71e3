// A floor in the second colour of the map's fountain. Without a fountain it has shifting colours of its own.
#pragma once

#include "engine/game/world/event.hpp"

class DarkFountain;

class FountainFloor : public Event {
  SCRIPT_MEMBERS(FountainFloor)

 public:
  FIELD(Ref<DarkFountain>, fountain){this};  // looked for once, when the map has loaded
  FIELD(double, siner) = 0;                  // frames

  METHOD(init) void init_(Any x = {}, Any y = {}, Any shape = {});
  void postLoad_() override;
  void update_() override;
  void draw_() override;  // no children
};
