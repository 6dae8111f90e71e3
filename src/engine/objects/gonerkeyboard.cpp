#include "engine/objects/gonerkeyboard.hpp"

SCRIPT_CLASS(GonerKeyboard, Object) { script::runEmbedded("src/engine/objects/gonerkeyboard.lua"); }
