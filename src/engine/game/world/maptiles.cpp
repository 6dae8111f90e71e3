// A map's tilesets, and what is drawn with them: tile layers and tile objects.
#include "engine/core/report.hpp"
#include "engine/game/world/events/tileobject.hpp"
#include "engine/game/world/map.hpp"
#include "engine/game/world/tilelayer.hpp"
#include "engine/game/world/tileset.hpp"
#include "engine/game/world/world.hpp"
#include "engine/mods/registry.hpp"
#include "utils/maps.hpp"
#include "utils/radians.hpp"

using script::Any;

namespace {

// A tileset entry that names no file is embedded in the map, so a new Tileset is made from the
// entry itself. Otherwise the exported name wins over the plain one, and the file must belong to a
// tileset that the registry already holds.
Tileset& tilesetOfEntry(Map& map, const TilesetData& entry) {
  const std::string map_id = map.id.value_or("");
  const Map::Text file = entry.exportfilename() ? entry.exportfilename() : entry.filename();
  if (!file) return *script::make<Tileset>(entry, map.full_map_path + "/" + map_id, map.full_map_path);

  const Any id = utils::call<Any>("absoluteToLocalPath", "scripts/world/tilesets/", *file, map.full_map_path);
  if (Tileset* registered = Registry->getTileset(id).object<Tileset>()) return *registered;
  // An id that the registry doesn't know means that the path could be resolved but no tileset goes
  // by it. No id means that the path itself led elsewhere, hence the two kinds of advice.
  const char* advice = id ? "Export the tileset as a Lua file into the mod's folder scripts/world/tilesets."
                          : "That path begins at the map's folder, and must lead to the mod's scripts/world/tilesets. "
                            "If the map was moved, export it again, into its new folder.";
  script::fail("Failed to load map \"" + map_id + "\", tileset not found: \"" + entry.filename().value_or(*file) +
               "\". " + advice);
}

// Gives the tileset a range of gids. Without a first gid it starts after the highest one so far:
// if max_gid is 100, a tileset with an id_count of 50 takes 101 to 150, and max_gid becomes 150.
void appendTileset(Map& map, Tileset& tileset, std::optional<double> first_gid) {
  const double first = first_gid.value_or(map.max_gid + 1);
  map.tilesets.add(&tileset);
  map.tileset_gids.set(tileset, first);
  // A given first gid may lie below those already taken, so max_gid must never shrink.
  map.max_gid = std::max(map.max_gid, first + tileset.id_count - 1);
}

}  // namespace

void Map::populateTilesets_(Array<TilesetData> entries) {
  // The order matters: getTileset ends each range where the next tileset in the list begins, so
  // the first gids have to ascend.
  for (TilesetData entry : entries) appendTileset(*this, tilesetOfEntry(*this, entry), entry.firstgid());
}

Tileset* Map::addTileset_(std::string tileset_id) {
  Tileset* tileset = Registry->getTileset(tileset_id).object<Tileset>();
  // Fails before the map is changed.
  if (!tileset) script::fail("No tileset with id '" + tileset_id + "'");
  appendTileset(*this, *tileset, {});
  return tileset;
}

// A tileset's gids reach up to the next one's first.
Map::Tile Map::getTileset_(Any gid_or_name) {
  const auto firstGid = [this](Tileset* tileset) { return tileset_gids[tileset].value_or(0); };
  const std::vector<Tileset*> all = tilesets.copy();
  // Found by name, the second value is the tileset's first gid; found by gid, it is the tile's
  // index within the tileset.
  if (gid_or_name.isText()) {
    for (Tileset* tileset : all)
      if (tileset->name == gid_or_name.as<std::string>()) return {tileset, firstGid(tileset)};
  } else if (gid_or_name.isNumber()) {
    // A gid can carry flip flags, which parseTileGid splits off; only the plain number is compared
    // with the ranges.
    const double gid = std::get<double>(utils::parseTileGid(gid_or_name.as<int64_t>(0)));
    for (size_t i = 0; gid > 0 && i < all.size(); ++i) {
      const double first = firstGid(all[i]);
      // With first gids 1 and 101, gid 105 is tile 4 of the second tileset. The last tileset has
      // no successor, so its id_count sets the end.
      const double end = i + 1 < all.size() ? firstGid(all[i + 1]) : first + all[i]->id_count;
      if (gid >= first && gid < end) return {all[i], gid - first};
    }
  }
  // Index 0 is also a real tile, so callers have to test the tileset pointer.
  return {nullptr, 0};
}

// --- layers

TileLayer* Map::getTileLayer_(Text layer_name) {
  // Without a name the first layer added is taken.
  for (TileLayer* layer : tile_layers)
    if (!layer_name || layer->name == layer_name) return layer;
  return nullptr;
}

TileLayer* Map::addTileLayer_(Number depth, bool battle_border) {
  TileLayer* layer = script::make<TileLayer>(*this);
  layer->layer = depth.value_or(next_layer);
  // Only a layer without a depth of its own moves next_layer on, so explicit depths leave the
  // automatic stacking as it was.
  if (!depth) next_layer += depth_per_layer;
  world->addChild(*layer);
  tile_layers.add(layer);
  if (battle_border) battle_borders.add(layer);
  return layer;
}

Map::Tile Map::getTile_(double x, double y, Text layer_name) {
  TileLayer* layer = getTileLayer(layer_name);
  return layer ? layer->getTile(x, y) : Tile(nullptr, 0);
}

void Map::setTile_(double x, double y, Rest tile) {
  Text layer_name;
  // A text at the end names the layer only if something stands before it. In ("floor", 3, "top")
  // the layer is "top"; a lone "floor" is still the tile's tileset.
  if (tile.size() > 1 && tile.back().isText()) {
    layer_name = tile.back().as<std::string>();
    // The name has to go before the arguments are taken, or it would be read as the index or row.
    tile.pop_back();
  }
  TileLayer* layer = getTileLayer(layer_name);
  if (!layer)
    return warn(describe() + " has no tile layer" + (layer_name ? " \"" + *layer_name + "\"" : "") + " for setTile");

  // Taken in separate statements, because C++ doesn't fix the order in which a call's arguments
  // are evaluated.
  const Any gid_or_tileset = tile.take<Any>("the tile");
  const Number index = tile.take<Number>("the tile's index or column");
  const Number row = tile.take<Number>("the tile's row");
  layer->setTile(x, y, gid_or_tileset, index, row);
}

// --- objects

std::tuple<double, double, double, double> Map::getTileObjectRect_(MapObject record) {
  Tileset* tileset = std::get<Tileset*>(getTileset(record.gid().value_or(0)));
  // Without a tileset the record's point counts as the bottom left corner: one at (40, 100), 20
  // wide and 30 high, gives a rectangle that starts at (40, 70).
  const auto [across, down] = tileset ? tileset->objectOrigin() : Tileset::Pair(0, 1);
  return {record.x() - across * record.width(), record.y() - down * record.height(), record.width(), record.height()};
}

TileObject* Map::createTileObject_(MapObject record, Number x, Number y, Number object_width, Number object_height) {
  if (!record.gid()) return nullptr;
  // The flips are kept for the TileObject, and the plain gid is used to find the tile.
  const auto [gid, flip_x, flip_y, flip_diagonal] = utils::parseTileGid(*record.gid());
  const auto [tileset, tile] = getTileset(gid);
  if (!tileset) {
    warn(describe(record) + ": its tile is in none of the map's tilesets");
    return nullptr;
  }
  // Sizes and positions passed in win over the record's own.
  if (!object_width) object_width = record["width"].as<double>();
  if (!object_height) object_height = record["height"].as<double>();
  return script::make<TileObject>(tileset, tile, x.value_or(record.x()), y.value_or(record.y()), object_width,
                                  object_height, utils::radians(record.rotation()), flip_x, flip_y);
}
