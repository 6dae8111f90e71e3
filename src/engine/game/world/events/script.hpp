// An area that runs a script and starts a cutscene when the player walks in. Both get (area, player). While another
// cutscene runs, an area that has one does nothing.
#pragma once

#include "engine/game/world/events/trigger.hpp"

class Character;

class Script : public Trigger {
  SCRIPT_MEMBERS(Script)

 public:
  FIELD(bool, temp) = false;  // `once` counts in each visit of the map anew

  METHOD(init) void init_(Any x = {}, Any y = {}, Any shape = {}, Properties properties = {});
  METHOD(onEnter) virtual std::optional<bool> onEnter_(Character& character);

  void onAdd_(Object* parent) override;
  void draw_() override;
  std::vector<std::string> getDebugInfo_() override;
};
