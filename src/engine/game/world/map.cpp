/*
 * Sets a map up from its record, starts its loading and answers questions about what was loaded.
 * init_ takes over the record's measures and options and populates the tilesets; load_ comes after
 * it, fills the world, calls onLoad on the events and has the names in their properties checked.
 * The getters read the lookups of markers, paths, shapes and hitboxes. Flags are kept among the
 * game's, behind a prefix made from the map's id.
 */
#include "engine/game/world/map.hpp"

#include "engine/colliders/collider.hpp"
#include "engine/core/meanwhile.hpp"
#include "engine/core/report.hpp"
#include "engine/game/game.hpp"
#include "engine/game/world/events/tileobject.hpp"
#include "engine/game/world/mapkinds.hpp"
#include "engine/game/world/tilelayer.hpp"
#include "engine/game/world/tileset.hpp"
#include "engine/game/world/world.hpp"
#include "engine/objects/sprite.hpp"
#include "engine/objects/timer.hpp"
#include "utils/paths.hpp"

using script::Any;

namespace {

struct MapOptions : Properties {
  PROPERTY(Text, name)
  PROPERTY(Text, music)
  PROPERTY(bool, keepmusic)
  PROPERTY(bool, light)
  PROPERTY(Text, border)
};

std::string folderOfMap(const MapData& record) {
  // The registry's full path wins. Without one the mod's own folder stands in, and an empty text
  // if there is no mod either.
  if (const auto file = record.full_path()) return utils::getDirname(*file);
  const Any mod = Any::global("Mod");
  return mod.isTable() ? mod["info"].get<std::string>("path", "") : "";
}

Color backgroundOfMap(const MapData& record) {
  const auto given = record.backgroundcolor();
  if (!given) return {0, 0, 0, 0};
  // Channels are counted from 1 and go from 0 to 255 in the record: 51 becomes 0.2. A missing one
  // counts as 255, so a colour of three numbers is opaque, while no colour at all is fully
  // transparent.
  const auto channel = [&](int position) { return Any(*given).get(position, 255.0) / 255; };
  return {channel(1), channel(2), channel(3), channel(4)};
}

}  // namespace

void Map::init_(World* owner, std::optional<MapData> given) {
  // A map without data reads an empty record, so the defaults of its keys apply: 16 by 12 cells of
  // 40. The member data stays none, by which load_ tells the two cases apart.
  const MapData record = given.value_or(MapData());
  world = owner ? owner : game().world;
  data = given;
  if (record.id()) id = record.id();
  full_map_path = folderOfMap(record);
  tile_width = record.tilewidth();
  tile_height = record.tileheight();
  width = record.width();
  height = record.height();

  // Declared before the guard that points to it, so that the set outlives the pointer.
  std::set<std::string> asked_for;
  const Meanwhile reading(Properties::owner, describe());
  const Meanwhile noting(Properties::asked_for, &asked_for);
  const MapOptions options{record.properties()};
  // Each of these calls reads its property at that moment and puts the name into asked_for. An
  // option that is read after the warning below would be reported as unknown if it resembles an
  // absent one.
  name = options.name();
  music = options.music();
  keep_music = options.keepmusic();
  light = options.light();
  border = options.border();
  warnOfUnreadProperties(describe(), record.properties(), asked_for);
  bg_color = backgroundOfMap(record);

  populateTilesets(record.tilesets());
  timer = script::make<Timer>();
}

void Map::load_() {
  world->addChild(*timer);
  if (data)
    loadMapData(*data);
  else
    addTileLayer(0);

  // This waits until all layers are loaded, so an onLoad can find events of later layers. The
  // check of names comes last, as it looks into the finished markers and paths.
  for (Object* event : events)
    if (Any::of(event)["onLoad"]) script::invoke(event, "onLoad");
  warnOfMissingNames(*this);
}

Any Map::getBorder_(bool dark_transition) {
  // The map's own border counts for any transition; the two defaults are for a change between the
  // worlds.
  if (border) return *border;
  if (!dark_transition) return {};
  return light ? "leaves" : "castle";
}

// --- flags

std::string Map::getUniqueID_() { return "#" + id.value_or(""); }
void Map::setFlag_(std::string flag, Any value) { game().setFlag(getUniqueID() + ":" + flag, value); }
Any Map::getFlag_(std::string flag, Any otherwise) { return game().getFlag(getUniqueID() + ":" + flag, otherwise); }
double Map::addFlag_(std::string flag, Number amount) {
  return game().addFlag(getUniqueID() + ":" + flag, amount.value_or(1));
}

// Both tests of the number ask whether there is one, so an object with the id 0 still gets a name.
Map::Text Map::uniqueIdOf(const Any& unique_id, Number object_id, Map* map) {
  if (unique_id) return nameFrom(unique_id);
  if (!object_id || !map) return {};
  return map->getUniqueID() + "#" + nameFrom(*object_id);
}

std::string Map::describe() { return id ? "Map \"" + *id + "\"" : "A map without an id"; }

std::string Map::describe(const MapObject& object) {
  const std::string number = object.id() ? " " + nameFrom(*object.id()) : "";
  const std::string kind = object.objectKind();
  return describe() + ", object" + number + (kind.empty() ? "" : " (" + kind + ")");
}

// --- finding what was loaded

std::tuple<double, double> Map::getMarker_(Any marker_name) {
  if (const auto marker = markers[marker_name]) return {marker->center_x(), marker->center_y()};
  if (marker_name.isText() && marker_name != "spawn")  // that one is asked for by itself
    warnOfName(describe() + " has no marker \"" + nameFrom(marker_name) + "\": its centre takes the place",
               nameFrom(marker_name), Any::of(this)["markers"]);
  // In pixels: 16 cells of 40 give 320, and 12 give 240. Callers thus get a usable place for an
  // unknown name too, and must ask hasMarker to tell the difference.
  return {width * tile_width / 2, height * tile_height / 2};
}

bool Map::hasMarker_(Any marker_name) { return markers[marker_name].has_value(); }
std::optional<MapPath> Map::getPath_(Any path_name) { return paths[path_name]; }
Sprite* Map::getImageLayer_(Any layer_name) { return image_layers[layer_name]; }
std::optional<MapLayer> Map::getShapeLayer_(Any layer_name) { return shape_layers[layer_name]; }

std::optional<MapObject> Map::getShape_(Any id_or_name) {
  // The kind of the value decides: a number is looked up among the ids, anything else among the
  // names, where the first of several namesakes is taken.
  return id_or_name.isNumber() ? shapes_by_id[id_or_name] : shapes_by_name.first(id_or_name);
}

Collider* Map::getHitbox_(Any id_or_name) {
  return id_or_name.isNumber() ? hitboxes_by_id[id_or_name] : hitboxes_by_name.first(id_or_name).value_or(nullptr);
}

script::Array<MapObject> Map::getShapes_(Text prefix) {
  Array<MapObject> shapes;
  for (const std::string& layer_name : shape_layers.keys()) {
    const auto layer = shape_layers[layer_name];
    // No prefix means all layers, as each name starts with the empty text. The prefix itself isn't
    // lowered: "Markers" matches nothing.
    if (!layer || !layer->lowerName().starts_with(prefix.value_or(""))) continue;
    for (MapObject shape : layer->objects()) shapes.add(shape);
  }
  return shapes;
}

SCRIPT_CLASS(Map) {}
