/*
 * Sets up the Cutscene class by running its embedded Lua script.
 */
#include "engine/cutscene/cutscene.hpp"

SCRIPT_CLASS(Cutscene) { script::runEmbedded("src/engine/cutscene/cutscene.lua"); }
