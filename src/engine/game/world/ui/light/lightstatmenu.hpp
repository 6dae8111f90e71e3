// The light menu's box of the leader's stats, equipment and money.
#pragma once

#include "engine/game/world/ui/light/lightpage.hpp"

class LightStatMenu : public LightPage {
  SCRIPT_MEMBERS(LightStatMenu)

 public:
  METHOD(init) void init_();
  void update_() override;
  void draw_() override;
};
