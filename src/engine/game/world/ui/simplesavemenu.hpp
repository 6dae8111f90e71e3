// The dark world's short save menu. Its clock is the running game's.
#pragma once

#include "engine/game/world/ui/oneslotsavemenu.hpp"

class SimpleSaveMenu : public OneSlotSaveMenu {
  SCRIPT_MEMBERS(SimpleSaveMenu)

 public:
  METHOD(init) void init_(std::optional<int> save_id = {}, Any marker = {});  // no slot: the running file's
  void draw_() override;
};
