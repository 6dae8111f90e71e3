// An area that runs a script and starts a cutscene when the player walks in.
#pragma once

#include "engine/game/world/event.hpp"

class Character;

class Script : public Event {
  SCRIPT_MEMBERS(Script)

 public:
  FIELD(Text, script);           // runs first, with (area, player)
  FIELD(Value, cutscene){this};  // gets the same. While another one runs, the area does nothing.
  FIELD(Text, set_flag);
  FIELD(Value, set_value){this};  // none: true
  FIELD(bool, once) = true;       // in the whole save file
  FIELD(bool, temp) = false;      // no, only once in each visit of the map

  METHOD(init) void init_(Any x = {}, Any y = {}, Any shape = {}, Properties properties = {});
  METHOD(onEnter) virtual std::optional<bool> onEnter_(Character& character);

  void onAdd_(Object* parent) override;
  void draw_() override;
  std::vector<std::string> getDebugInfo_() override;
};
