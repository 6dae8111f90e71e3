// A script that tells a scene: it waits for times, conditions and choices while the game goes on, and its owner's
// update wakes it. It runs up to its first wait inside the constructor; so a subclass sets itself up before `begin`.
//
// What waits can't have native code below it, so this base is written in Lua (cutscene.lua). A native subclass declares
// again what it replaces, `METHOD(update) void update_();`, and reaches the base's with CUTSCENE_BASE(update).
// conditions.hpp and boxes/textoptions.hpp hold what the scenes of the world and of battles share.
#pragma once

#include "script/script.hpp"

class Cutscene : public script::Instance {
  SCRIPT_MEMBERS(Cutscene)

 public:
  FIELD(std::optional<std::string>, id);  // the name of its script, or "<function>"
  FIELD(bool, ended) = false;
  FIELD(bool, paused) = false;
  FIELD(Held<Function>, finished_callback){this};  // all that `after` was given
  FIELD(int, choice) = 0;                          // the player's last answer; the boxes write it

  SCRIPTED(init, void)       // (script, ...)
  SCRIPTED(update, void)     // once a tick, by the owner
  SCRIPTED(tryResume, bool)  // goes on if what it waits for is there
  SCRIPTED(resume, void)     // (values): goes on in any case
  HOOK(canResume)
  SCRIPTED(canEnd, bool)  // whether it may end now that its script has
  SCRIPTED(onEnd, void)
  SCRIPTED(endCutscene, void)
  HOOK(after)   // (callback, replace): when it ends
  HOOK(during)  // (callback, replace): every tick, until it answers false

  SCRIPTED(wait, script::Wait)          // (seconds or condition): answers what the condition has after its `true`
  SCRIPTED(pause, script::Wait)         // until somebody resumes it
  SCRIPTED(gotoCutscene, script::Wait)  // (script or name, ...)
  SCRIPTED(playSound, Function)         // (sound, volume, pitch): a condition that holds once it has ended
  SCRIPTED(parseFromGetter, std::tuple<Function, Any>)  // (getter, name, ...): the script, and a list of its arguments

 protected:
  // The script that is named, followed by its arguments. `getter` is the registry's: "getWorldCutscene".
  Rest findScript(const char* getter, const Rest& named);
  void begin(const Rest& script_and_arguments);

  // A script may end its scene itself, and comes to its next wait then. A box that it opened there would never close.
  bool stopsBefore(bool waiting) const { return ended && waiting; }
  // Ends a method that waits unless it is told not to. Without waiting, the script gets the condition and the others.
  script::Wait waitIf(bool waiting, const Function& condition, Rest others = {});
  void callBase(int method, const Rest& arguments = {});
};

#define CUTSCENE_BASE(name) callBase(Cutscene::name##_number)
