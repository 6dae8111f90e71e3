// An object whose methods handle the events of one state of a StateManager: states->addState("TITLE", title).
#pragma once

#include "script/script.hpp"

class StateClass : public script::Instance {
  SCRIPT_MEMBERS(StateClass)

 public:
  EMPTY_HOOK(registerEvents)     // (master): called once, when it is added to a manager
  SCRIPTED(registerEvent, void)  // (event, method); without a method, the one that is called "draw" or "onDraw"
};
