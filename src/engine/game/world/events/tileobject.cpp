/*
 * Shows a single tile as an event of its own size, asking the tileset for size and origin at
 * set-up and for the tile's size again on each draw.
 */
#include "engine/game/world/events/tileobject.hpp"

#include "engine/game/world/tileset.hpp"

void TileObject::init_(Tileset& source, double index, Number at_x, Number at_y, Number given_width, Number given_height,
                       Number angle, bool flip_across, bool flip_down) {
  const auto [own_width, own_height] = source.getTileSize(index);
  BASE(Event, init)
  (at_x.value_or(0), at_y.value_or(0), given_width.value_or(own_width), given_height.value_or(own_height));
  tileset = &source;
  tile = index;
  rotation = angle.value_or(0);
  tile_flip_x = flip_across;
  tile_flip_y = flip_down;
  const auto [across, down] = source.objectOrigin();
  setOrigin(across, down);
}

void TileObject::draw_() {
  const auto [frame_width, frame_height] = tileset->getTileSize(tileset->getDrawTile(tile));
  // For an object of 80 by 40 and a tile of 40 by 40 this gives 2 and 1. With preserve_aspect_fit
  // both become 1, which leaves the tile centred with room at the sides.
  double across = width / frame_width, down = height / frame_height;
  if (tileset->preserve_aspect_fit) across = down = std::min(across, down);
  tileset->drawTile(tile, width / 2, height / 2, 0, tile_flip_x ? -across : across, tile_flip_y ? -down : down,
                    frame_width / 2, frame_height / 2);
}

SCRIPT_CLASS(TileObject, Event) {}
