/*
 * Makes StateClass known to scripts, with its methods written in an embedded Lua script.
 */
#include "engine/objects/stateclass.hpp"

SCRIPT_CLASS(StateClass) { script::runEmbedded("src/engine/objects/stateclass.lua"); }
