// Holding Escape leaves the game, and from the menu ends the program.
#pragma once

#include "engine/core/vantora.hpp"

// For whoever acts on a press of Escape: held on, that press doesn't leave as well.
inline void useEscape() { Vantora->field("Overlay").set("quit_release", true); }
