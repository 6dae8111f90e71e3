/*
 * Registers SmallFaceText as an Object and runs its embedded Lua script.
 */
#include "engine/boxes/smallfacetext.hpp"

SCRIPT_CLASS(SmallFaceText, Object) { script::runEmbedded("src/engine/boxes/smallfacetext.lua"); }
