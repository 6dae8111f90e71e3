// Runs a script's functions later: after a while, again and again, or as a script that can wait. Times are in seconds.
//
// It is an object of the tree, so its jobs stand still while it isn't updated, and keep its timescale.
#pragma once

#include "engine/object.hpp"

class Timer : public Object {
 public:
  script::Value timer{this};  // the list of jobs

  HOOK(after)         // (delay, func)
  HOOK(script)        // (func): called with wait(seconds)
  HOOK(every)         // (delay, func, count)
  HOOK(everyInstant)  // (delay, func, count): the first run is at once
  HOOK(during)        // (delay, func, after)
  HOOK(tween)         // (duration, subject, target, method, after)
  HOOK(doWhile)       // (condition, func, after)
  HOOK(afterCond)     // (condition, func)
  HOOK(approach)      // (time, from, to, callback, easing, after)
  HOOK(cancel)        // (job)
  HOOK(pause)
  HOOK(unpause)
  HOOK(clear)

  void update_() override;

 private:
  HOOK(_runJobs)
};
