// Lets the player choose from labels without a box around them: a blurred heart glides from one to the next.
//
//   GonerChoice(x, y, {{{"YES", 0, 0}, {"<<"}, {">>"}, {"NO", 80, 0}}}, function(label) ... end)
//
// A cell is {label, x, y, further x of the heart, further y}, a row a list of cells. The labels "<<", ">>", "^^" and
// "vv" aren't shown: who comes there goes on that way. With a backslash in front they are labels like all others.
#pragma once

#include "engine/objects/object.hpp"

class GonerChoice : public Object {};
