// The light world's save menu. Its clock is the stored file's.
#pragma once

#include "engine/game/world/ui/oneslotsavemenu.hpp"

class LightSaveMenu : public OneSlotSaveMenu {
  SCRIPT_MEMBERS(LightSaveMenu)

 public:
  METHOD(init) void init_(std::optional<int> save_id = {}, Any marker = {});  // no slot: the running file's
  void draw_() override;
};
