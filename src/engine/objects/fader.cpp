/*
 * Has an embedded Lua script supply the fading when the class is registered.
 */
#include "engine/objects/fader.hpp"

SCRIPT_CLASS(Fader, Object) { script::runEmbedded("src/engine/objects/fader.lua"); }
