// How a character gets out of something solid: a gate that has closed on it, or somebody who has walked into it.
#pragma once

#include "engine/objects/object.hpp"

class Character;

// Whether it may take the step from there to where it stands now, though that place isn't free. It may if it touches
// only what it stood in before, and if the nearest free place, straight up, down, left or right, isn't further away.
bool leadsOut(Character& character, const Object::Pair& before);
