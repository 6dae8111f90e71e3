// A floor that shows only under the feet of those who walk on it, in cells of 40 pixels.
#pragma once

#include "engine/game/world/event.hpp"

class Texture;

class MagicGlass : public Event {
  SCRIPT_MEMBERS(MagicGlass)

 public:
  FIELD(Ref<Texture>, texture){this};
  // whole cells
  FIELD(double, tiles_x) = 0;
  FIELD(double, tiles_y) = 0;
  // one for each cell, column by column
  FIELD(List<Collider>, glass_colliders){this};
  FIELD(List<double>, tile_alphas){this};

  METHOD(init) void init_(Any x = {}, Any y = {}, Any shape = {});
  void update_() override;
  void draw_() override;

 private:
  void updateCells();
};
