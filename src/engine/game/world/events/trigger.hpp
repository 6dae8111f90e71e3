// What interactables and script areas have in common: a script, a cutscene and a flag, which the player sets off.
//
// Scripts don't see this class. To them both derive from Event, and have these fields themselves.
#pragma once

#include "engine/game/world/event.hpp"
#include "engine/objects/debuglines.hpp"

class Trigger : public Event {
  SCRIPT_MEMBERS(Trigger)

 public:
  FIELD(Text, script);            // runs first
  FIELD(Value, cutscene){this};   // gets the same arguments
  FIELD(Text, set_flag);          // set once the cutscene has come to its first wait
  FIELD(Value, set_value){this};  // none: true
  FIELD(bool, once) = false;      // in the whole save file

 protected:
  void readTrigger(const Properties& properties, bool usually_once);
  DebugLines linesOfTrigger();
};
