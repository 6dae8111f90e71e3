#include "engine/game/common/boxes/textchoicebox.hpp"

SCRIPT_CLASS(TextChoicebox, Textbox) { script::runEmbedded("src/engine/game/common/boxes/textchoicebox.lua"); }
