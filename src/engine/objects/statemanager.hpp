// The named states of an owner, its master, and what happens in each: entering, leaving, updating, drawing.
//
// Its owner calls update and draw; it is never part of a tree.
#pragma once

#include "engine/objects/object.hpp"

class StateManager : public Object {
  SCRIPT_MEMBERS(StateManager)

 public:
  HOOK(addState)     // (state, table of functions by event, or a StateClass)
  HOOK(removeState)  // (state)
  HOOK(hasState)     // (state)
  HOOK(getHandler)   // (state)
  HOOK(addEvent)     // (event, table of functions by state)
  HOOK(removeEvent)  // (event)
  HOOK(hasEvent)     // (event, state)
  HOOK(callOn)       // (state, event, ...)
  HOOK(call)         // (event, ...): for the current state
  HOOK(doIf)         // (table of functions by state), or (state, function, state, function...)
  HOOK(hook)         // (state, event, func)
  HOOK(setState)     // (state, ...)
  HOOK(pushState)    // (state, ...)
  HOOK(popState)     // (...)
};
