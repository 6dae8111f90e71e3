/*
 * Makes StateManager known to scripts as a kind of Object, with its methods written in Lua.
 */
#include "engine/objects/statemanager.hpp"

SCRIPT_CLASS(StateManager, Object) { script::runEmbedded("src/engine/objects/statemanager.lua"); }
