// What both kinds of choice box do when the player has chosen.
#pragma once

#include "engine/game/game.hpp"

// Goes on with the cutscene of the battle or the world that waits for a choice.
void passChoiceOn(int choice, bool in_battle);

// The battle keeps its boxes; the world makes one for each question.
template <class Box>
void confirmChoice(Box& box) {
  box.selected_choice = box.current_choice;
  box.done = true;
  const int choice = box.current_choice;
  if (box.battle_box) {
    box.clearChoices();
    box.active = box.visible = false;
  } else {
    box.remove();
  }
  passChoiceOn(choice, box.battle_box);
}
