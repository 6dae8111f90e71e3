// Something that the player examines with confirm: it runs a script, then a cutscene or its text.
#pragma once

#include "engine/game/world/event.hpp"

class Interactable : public Event {
  SCRIPT_MEMBERS(Interactable)

 public:
  FIELD(Text, script);                // runs first, with (interactable, player, facing); it mustn't start a cutscene
  FIELD(Value, cutscene){this};       // gets the same, and takes the place of the text
  FIELD(Value, text){this};           // a list of lines, or one such list for each interaction
  FIELD(Text, set_flag);              // set once the cutscene has come to its first wait
  FIELD(Value, set_value){this};      // none: true
  FIELD(bool, once) = false;          // in the whole save file
  FIELD(double, interact_count) = 0;  // in this visit of the map

  METHOD(init)  // one tile large, without a shape
  void init_(Any x = {}, Any y = {}, Any shape = {}, Properties properties = {});
  METHOD(onInteract) virtual bool onInteract_(Object* player = nullptr, Text facing = {});
  METHOD(onTextEnd) virtual void onTextEnd_();  // its cutscene or its text is over
  METHOD(applyTileObject) virtual void applyTileObject_(MapObject record, Map& map);  // for the property "usetile"

  void onAdd_(Object* parent) override;
  std::vector<std::string> getDebugInfo_() override;
};
