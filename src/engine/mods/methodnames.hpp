// Finds methods that a mod misspelt, such as "onStrat": the engine never calls them, and nothing happens.
//
// A mod's own methods may have any name, also one that is nearly the engine's. But those are called by the mod itself.
#pragma once

#include "script/script.hpp"

namespace methodnames {

void watch();   // from now on, notes each method that a mod gives to a class under a name of its own
void review();  // warns of those that are misspelt, once each. Call this when a script is done, not in the midst of it
void forget();  // when the mod is left

}  // namespace methodnames
