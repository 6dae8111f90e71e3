/*
 * Registers TextChoicebox as a Textbox and runs its embedded Lua script.
 */
#include "engine/boxes/textchoicebox.hpp"

SCRIPT_CLASS(TextChoicebox, Textbox) { script::runEmbedded("src/engine/boxes/textchoicebox.lua"); }
