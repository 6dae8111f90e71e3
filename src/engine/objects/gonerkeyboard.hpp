// The keyboard on which players enter a name: letters in a GonerChoice, BACK and END.
//
//   GonerKeyboard(12, "default", function(text, keyboard) ... end)
//
// Without a limit it is -1. A function as fourth argument is called with (key, x, y, keyboard) for each key; when it
// answers true, the key does nothing else. GonerKeyboard.MODES holds the layouts.
#pragma once

#include "engine/objects/object.hpp"

class GonerKeyboard : public Object {};
