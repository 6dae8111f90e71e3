#include "engine/objects/gonerchoice.hpp"

SCRIPT_CLASS(GonerChoice, Object) { script::runEmbedded("src/engine/objects/gonerchoice.lua"); }
