// Covers the screen, or the rectangle it is given, with a colour whose opacity it moves, and the music with it.
#pragma once

#include "engine/object.hpp"

class Fader : public Object {
 public:
  // Options: speed (seconds of a whole fade), color, alpha (to begin with), blocky, music (true, or seconds).
  HOOK(fadeOut)     // (callback, options) or (options)
  HOOK(fadeIn)      // (callback, options) or (options)
  HOOK(transition)  // (middle_callback, end_callback, options)
};
