// Something that the player examines with confirm: it runs a script, then a cutscene or its text. Both get
// (interactable, player, facing). Only without a cutscene and a text may the script begin a scene itself.
#pragma once

#include "engine/game/world/events/trigger.hpp"

class Interactable : public Trigger {
  SCRIPT_MEMBERS(Interactable)

 public:
  FIELD(Value, text){this};           // a list of lines, or one such list for each interaction
  FIELD(double, interact_count) = 0;  // in this visit of the map

  METHOD(init)  // one tile large, without a shape
  void init_(Any x = {}, Any y = {}, Any shape = {}, Properties properties = {});
  METHOD(onInteract) virtual bool onInteract_(Object* player = nullptr, Text facing = {});
  METHOD(onTextEnd) virtual void onTextEnd_();  // its cutscene, its text or its script's scene is over
  METHOD(applyTileObject) virtual void applyTileObject_(MapObject record, Map& map);  // for the property "usetile"

  void onAdd_(Object* parent) override;
  std::vector<std::string> getDebugInfo_() override;
};
