// A dialogue box that ends in a question: its answers stand in a row below the text.
#pragma once

#include "engine/game/common/boxes/textbox.hpp"

class TextChoicebox : public Textbox {
  SCRIPT_MEMBERS(TextChoicebox)

 public:
  HOOK(clearChoices)
  HOOK(addChoice)      // (label)
  HOOK(transformText)  // (text): with the answers below
};
