// The engine's log, which the console key opens over the game, with a line to type scripts into. There is one, as
// Vantora.Console, from the end of loading on.
#pragma once

#include "engine/objects/object.hpp"

class Console : public Object {
  SCRIPT_MEMBERS(Console)

 public:
  HOOK(log)    // (text): a line for the log and the standard output
  HOOK(warn)   // (text): something is wrong, and the engine goes on
  HOOK(error)  // (text): something failed
  HOOK(push)   // (text): for the log alone
  HOOK(open)
  HOOK(close)
  HOOK(run)  // (lines): as if they had been typed
};
