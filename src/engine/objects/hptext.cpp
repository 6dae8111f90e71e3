#include "engine/objects/hptext.hpp"

SCRIPT_CLASS(HPText, Object) { script::runEmbedded("src/engine/objects/hptext.lua"); }
