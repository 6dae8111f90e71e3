// A tile that was placed as an object, with a size, a turn and flips of its own. Its position lies where its tileset's
// object alignment says, and it turns about that point.
#pragma once

#include "engine/game/world/event.hpp"

class Tileset;

class TileObject : public Event {
  SCRIPT_MEMBERS(TileObject)

 public:
  FIELD(Ref<Tileset>, tileset){this};
  FIELD(double, tile) = 0;
  FIELD(bool, tile_flip_x) = false;
  FIELD(bool, tile_flip_y) = false;

  METHOD(init)
  void init_(Tileset& tileset, double tile, Number x = {}, Number y = {}, Number width = {}, Number height = {},
             Number rotation = {}, bool flip_x = false, bool flip_y = false);  // the tile's own size, unless given
  void draw_() override;                                                       // the tile alone, no children
};
