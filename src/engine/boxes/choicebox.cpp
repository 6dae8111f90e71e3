/*
 * Registers Choicebox as an Object and runs its embedded Lua script.
 */
#include "engine/boxes/choicebox.hpp"

SCRIPT_CLASS(Choicebox, Object) { script::runEmbedded("src/engine/boxes/choicebox.lua"); }
