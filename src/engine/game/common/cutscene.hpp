// A script that tells a scene: it waits for times, conditions and choices while the game goes on, and its owner's
// update wakes it. It runs up to its first wait inside the constructor; so a subclass sets itself up before the base's
// init.
//
// What waits can't have native code below it, so all of this is written in Lua (cutscene.lua).
#pragma once

#include "script/script.hpp"

class Cutscene : public script::Instance {
  SCRIPT_MEMBERS(Cutscene)

 public:
  SCRIPTED(update, void)     // once a tick, by the owner
  SCRIPTED(tryResume, bool)  // goes on if what it waits for is there
  HOOK(resume)               // (values): goes on in any case
  HOOK(canResume)
  HOOK(canEnd)  // whether it may end now that its script has
  HOOK(onEnd)
  SCRIPTED(endCutscene, void)
  HOOK(after)   // (callback, replace): when it ends
  HOOK(during)  // (callback, replace): every tick, until it answers false

  HOOK(wait)          // (seconds or condition)
  HOOK(pause)         // until somebody resumes it
  HOOK(gotoCutscene)  // (script or name, ...)
  HOOK(playSound)     // (sound, volume, pitch): a condition that holds once it has ended
  HOOK(parseFromGetter)
};
