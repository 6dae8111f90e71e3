// A question with up to four answers, one for each direction key.
#pragma once

#include "engine/object.hpp"

class Choicebox : public Object {  // Choicebox(x, y, width, height, battle_box, {color = ..., highlight = ...})
 public:
  HOOK(clearChoices)
  HOOK(addChoice)  // (label): left, right, top, bottom
  HOOK(setColors)  // (main, hover): a colour, or four of them
  HOOK(getBorder)
};
