#include "engine/game/common/cutscene.hpp"

SCRIPT_CLASS(Cutscene) { script::runEmbedded("src/engine/game/common/cutscene.lua"); }
