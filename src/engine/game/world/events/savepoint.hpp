// Says its text, heals everybody, and opens a save menu. It stands centred on its position.
#pragma once

#include "engine/game/world/events/interactable.hpp"

class Savepoint : public Interactable {
  SCRIPT_MEMBERS(Savepoint)

 public:
  FIELD(Text, marker);                      // where the party stands when the save is loaded
  FIELD(std::optional<bool>, simple_menu);  // the menu with one slot; none: as the rule "smallSaveMenu" says
  FIELD(bool, text_once) = false;           // in each visit of the map
  FIELD(bool, used) = false;
  FIELD(bool, heals) = true;

  METHOD(init) void init_(Any x = {}, Any y = {}, Properties properties = {});
  bool onInteract_(Object* player = nullptr, Text facing = {}) override;
  void onTextEnd_() override;

 private:
  Object* makeMenu();
};
