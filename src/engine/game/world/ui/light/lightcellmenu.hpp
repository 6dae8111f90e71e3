// The light menu's box of phone calls: those that the world's registerCall has listed.
#pragma once

#include "engine/game/world/ui/light/lightpage.hpp"

class LightCellMenu : public LightPage {
  SCRIPT_MEMBERS(LightCellMenu)

 public:
  FIELD(int, current_selecting) = 1;

  METHOD(init) void init_();
  // {name, cutscene}. The cutscene finds in getCellFlag how often it was called before; its end closes the menu.
  METHOD(runCall) virtual void runCall_(Array<Any> call);
  void update_() override;
  void draw_() override;
};
