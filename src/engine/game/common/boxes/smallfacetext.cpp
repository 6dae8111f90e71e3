#include "engine/game/common/boxes/smallfacetext.hpp"

SCRIPT_CLASS(SmallFaceText, Object) { script::runEmbedded("src/engine/game/common/boxes/smallfacetext.lua"); }
