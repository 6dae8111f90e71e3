// What the boxes share that open beside the light menu: their place, and a list with the heart before one of its rows.
#pragma once

#include "engine/game/common/menudrawing.hpp"
#include "engine/game/world/ui/menupanel.hpp"

class LightPage : public MenuPanel {
 protected:
  static constexpr double overhang = 12;  // texts may reach so far into the frame's margin
  static constexpr double list_x = 20;
  static constexpr menus::Spacing list_rows{4, 32};

  void beginLightPage(double page_height);
  void drawRow(const std::string& text, int row);
  void drawHeartBefore(double text_x, double text_y);
};
