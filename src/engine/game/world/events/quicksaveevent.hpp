// An area that takes the quick save which a game over goes back to, whenever any character walks in.
#pragma once

#include "engine/game/world/event.hpp"

class QuicksaveEvent : public Event {
  SCRIPT_MEMBERS(QuicksaveEvent)

 public:
  FIELD(Text, marker);  // where the party stands after that; none: at "spawn"

  METHOD(init) void init_(Any x = {}, Any y = {}, Any shape = {}, Any marker = {});
  METHOD(onEnter) virtual void onEnter_();
};
