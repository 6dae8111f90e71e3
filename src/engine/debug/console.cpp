#include "engine/debug/console.hpp"

SCRIPT_CLASS(Console, Object) { script::runEmbedded("src/engine/debug/console.lua"); }
