// From the editor's layers to depths, tiles, pictures, walls, markers and paths.
#include <numbers>

#include "engine/colliders/collider.hpp"
#include "engine/core/constants.hpp"
#include "engine/core/events.hpp"
#include "engine/core/meanwhile.hpp"
#include "engine/core/report.hpp"
#include "engine/game/world/map.hpp"
#include "engine/game/world/mapkinds.hpp"
#include "engine/game/world/tilelayer.hpp"
#include "engine/game/world/world.hpp"
#include "engine/mods/advice.hpp"
#include "engine/objects/sprite.hpp"
#include "utils/typos.hpp"

using script::Any;
using script::Array;

namespace {

// Read in findPartyLayer for layers whose names begin with "objects". A layer with this set
// carries the party, whatever the names and order of the others would decide.
struct ObjectLayerOptions : Properties {
  PROPERTY(bool, spawn)
};

// Read in loadImage_, on top of the editor's own settings for the layer: wrapx and wrapy add to
// its repeat switches, and can't turn them off.
struct ImageLayerOptions : Properties {
  // pixels a frame
  PROPERTY(double, speedx, 0)
  PROPERTY(double, speedy, 0)
  PROPERTY(bool, wrapx)
  PROPERTY(bool, wrapy)
  PROPERTY(bool, fitscreen)
  PROPERTY(double, scalex, 1)
  PROPERTY(double, scaley, 1)
};

bool isBattleBorder(const MapLayer& layer) { return layer.lowerName().starts_with("battleborder"); }
// Names are compared in lower case and by their beginning, so "Objects_party" counts as "objects".
// With the empty prefix, an object group of whatever name passes.
bool isObjectGroup(const MapLayer& layer, std::string_view prefix = "") {
  return layer.type() == "objectgroup" && layer.lowerName().starts_with(prefix);
}

std::string describeLayer(Map& map, const MapLayer& layer) {
  return map.describe() + ", layer \"" + layer.name() + "\"";
}

// Its objects may be there for `getShape`. But nobody names such a layer as the editor does, or nearly like another
// kind, or puts people on it.
void warnOfIgnoredLayer(Map& map, const MapLayer& layer) {
  const Array<MapObject> objects = layer.objects();
  if (objects.empty()) return;
  const std::string name = layer.lowerName();
  const auto isNameless = [](const MapObject& object) { return object.name().empty(); };
  // Walls are nameless shapes as a rule. A single named object makes the layer look like something
  // else, and then the guess comes from the spelling alone.
  const bool holds_walls = (name == "walls" || name == "solid") && std::ranges::all_of(objects, isNameless);
  const Any kinds =
      script::table("objects", true, "controllers", true, "markers", true, "collision", true, "paths", true);
  const std::string guess = holds_walls ? ". Did you mean \"collision\"?" : utils::didYouMean(name, kinds);
  const auto isKnown = [](const MapObject& object) { return isObjectKind(object.objectKind()); };
  // Silence is the rule for a layer that looks deliberate. A close spelling, a name that begins
  // with "object layer", or one object of a known kind is each enough to go on to the warning.
  if (guess.empty() && !name.starts_with("object layer") && std::ranges::none_of(objects, isKnown)) return;
  // A name that is in use elsewhere was chosen on purpose, so even a good guess is dropped.
  if (advice::isUsed(layer.name())) return;
  warnOfContent(describeLayer(map, layer) + ": a layer of that name is ignored, with all its objects" +
                (guess.empty() ? ". Call it \"objects\", \"collision\" or \"markers\", by what it holds." : guess));
}

// Copies of the layers, a group giving way to what it holds. Only its offset and its parallax pass on.
void flattenLayers(const Array<MapLayer>& layers, const MapLayer* group, std::vector<MapLayer>& flat) {
  // A group that holds itself would recurse here for ever. The level turns that into an error with
  // this text.
  const script::Level level("groups of layers that hold each other without end");
  for (MapLayer original : layers) {
    // The sums below are written on the copy. Written on the record, they would be added once more
    // if the same map data were loaded again.
    MapLayer layer = utils::call<MapLayer>("copy", original);
    // The group handed down is itself a copy with its sums done, so nesting adds up. A layer at 10
    // in a group at 40 in a group at 100 ends at 10 + 140 = 150. Parallax multiplies instead, and
    // a missing one counts as 1: 0.5 within 0.5 gives 0.25.
    if (group) {
      layer.offsetx(layer.offsetx() + group->offsetx());
      layer.offsety(layer.offsety() + group->offsety());
      layer.parallaxx(layer.parallaxx().value_or(1) * group->parallaxx().value_or(1));
      layer.parallaxy(layer.parallaxy().value_or(1) * group->parallaxy().value_or(1));
    }
    // A group is never put in the list, so it takes up no depth of its own.
    if (layer.type() == "group")
      flattenLayers(layer.layers(), &layer, flat);
    else
      flat.push_back(layer);
  }
}

// Places in the list are compared, not depths: those are sums of tenths, in which a tie would go either way.
int objectsNearest(const std::vector<MapLayer>& flat, int place) {
  std::optional<int> nearest;
  // With "<=" the later layer wins a tie. For markers at place 3 and objects at 2 and 4, both are
  // one step away, and 4 is taken.
  for (int other = 0; other < std::ssize(flat); ++other)
    if (isObjectGroup(flat[other], "objects") && (!nearest || std::abs(other - place) <= std::abs(*nearest - place)))
      nearest = other;
  // Without an objects layer the place that was asked about stands, so the party walks at the
  // depth of the markers.
  return nearest.value_or(place);
}

// The layer that the party walks on, by its place in the list.
std::optional<int> findPartyLayer(const std::vector<MapLayer>& flat) {
  // Runs from the top down, so of several layers with the property the topmost is taken. It comes
  // before the search by name, and so outranks even "objects_party".
  for (int place = int(flat.size()) - 1; place >= 0; --place)
    if (isObjectGroup(flat[place], "objects") && ObjectLayerOptions{flat[place].properties()}.spawn()) return place;

  // Until a markers layer turns up, found is the latest object group of whatever kind, and
  // plain_objects the latest one called exactly "objects".
  std::optional<int> found, plain_objects;
  bool past_markers = false;
  for (int place = 0; place < std::ssize(flat); ++place) {
    if (!isObjectGroup(flat[place])) continue;
    const std::string name = flat[place].lowerName();
    if (name == "objects_party") return place;
    // Markers overrule what was gathered so far, and object groups after them no longer count by
    // themselves. A further markers layer decides anew, so the last one has its way.
    if (name.starts_with("markers")) {
      past_markers = true;
      plain_objects.reset();
      found = objectsNearest(flat, place);
    } else if (!past_markers) {
      found = place;
      if (name == "objects") plain_objects = place;
    }
  }
  // plain_objects is only left when there were no markers. For "objects" below "collision", found
  // is 1 but plain_objects is 0, and the party walks on 0. Nothing comes back for a map without
  // object groups.
  return plain_objects ? plain_objects : found;
}

// From the object's own position.
std::vector<platform::Point> cornersOfPath(const MapObject& object) {
  // The first corner is repeated at the end, so that linePath counts the closing side too: 30 by
  // 40 gives a length of 140.
  if (object.shape() == "rectangle")
    return {{0, 0}, {object.width(), 0}, {object.width(), object.height()}, {0, object.height()}, {0, 0}};
  const bool open = object.shape() == "polyline";
  std::vector<platform::Point> corners;
  if (const auto points = open ? object.polyline() : object.polygon())
    for (MapPoint point : *points) corners.push_back({point.x(), point.y()});
  // A polygon's list doesn't repeat its first corner, so it is added here. A shape with neither
  // list has no corners, and its path has no points and length 0.
  if (!open && !corners.empty()) corners.push_back(corners.front());
  return corners;
}

MapPath linePath(const MapObject& object, const MapLayer& layer) {
  const std::vector<platform::Point> corners = cornersOfPath(object);
  Array<MapPoint> points;
  double length = 0;
  for (size_t i = 0; i < corners.size(); ++i) {
    const auto [x, y] = corners[i];
    points.add(MapPoint().x(object.x() + x + layer.offsetx()).y(object.y() + y + layer.offsety()));
    // Measured between the corners before they are moved. The offset shifts them all alike and
    // can't change a length.
    if (i > 0) length += utils::dist_(corners[i - 1].x, corners[i - 1].y, x, y);
  }
  MapPath path = MapPath().shape("line").x(object.x()).y(object.y()).points(points).length(length);
  if (object.shape() != "polyline") path.closed(true);
  return path;
}

// Its length is that of a circle between the two radii.
MapPath ellipsePath(const MapObject& object, const MapLayer& layer) {
  // An ellipse's position is the top left of its box, so the radii are added to reach the centre.
  // For 100 by 60 the radii are 50 and 30, and the length is pi times 80, about 251.3. It is exact
  // only for a circle.
  const double rx = object.width() / 2, ry = object.height() / 2;
  MapPath path = MapPath().shape("ellipse").rx(rx).ry(ry).length(std::numbers::pi * (rx + ry)).closed(true);
  return path.x(object.x() + rx + layer.offsetx()).y(object.y() + ry + layer.offsety());
}

void addColliders(script::List<Collider>& list, const std::vector<Collider*>& colliders) {
  for (Collider* collider : colliders) list.add(collider);
}

}  // namespace

// Works in two rounds. Each layer first gets its depth, and from those come the depths of the
// party and of the fader. Only then are the layers loaded, since the choice of tile_layer compares
// with object_layer, which may belong to a layer further on.
void Map::loadMapData_(MapData record) {
  const Meanwhile reading(Properties::owner, describe());
  std::vector<MapLayer> flat;
  flattenLayers(record.layers(), nullptr, flat);

  std::vector<double> depths;
  for (const MapLayer& layer : flat) {
    depths.push_back(next_layer);
    // Of layers that share a name, the last one's depth is kept here. Loading isn't affected, as
    // it goes by place in the list.
    layers.set(layer.name(), next_layer);
    next_layer += depth_per_layer;
  }

  const std::optional<int> party_place = findPartyLayer(flat);
  // A map without object groups has no party layer, and falls back to depth 1.
  object_layer = party_place ? depths[*party_place] : 1;
  const auto first_border = std::ranges::find_if(flat, isBattleBorder);
  const double above_fader = first_border == flat.end() ? object_layer : depths[first_border - flat.begin()];
  // Half a step down lies strictly between two layers. With steps of 0.1 and the first border at
  // 0.5, the fader is at 0.45: over the layer at 0.4, under the border. Without borders it goes
  // right beneath the party.
  battle_fader_layer = above_fader - depth_per_layer / 2;
  tile_layer = 0;

  for (size_t place = 0; place < flat.size(); ++place) {
    const MapLayer& layer = flat[place];
    const double depth = depths[place];
    // Rises as the loop goes on, and ends at the highest tile layer beneath the party, or at 0 if
    // there is none. It is set before the layer loads, so a loader already sees it.
    if (layer.type() == "tilelayer" && !isBattleBorder(layer) && depth < object_layer) tile_layer = depth;
    // A true answer from the event means that the layer has been dealt with. The engine then does
    // nothing more with it, and doesn't keep its shapes either.
    if (!callEvent("loadLayer", this, layer, depth).first()) loadLayer(layer, depth);
  }
}

void Map::loadLayer_(MapLayer layer, double depth) {
  if (layer.type() == "tilelayer") return loadTiles(layer, depth);
  if (layer.type() == "imagelayer") return loadImage(layer, depth);
  if (layer.type() != "objectgroup") return;

  using Loader = void (*)(Map&, MapLayer, double);
  // None of these prefixes begins with another, so a layer meets one loader at most.
  // "enemycollision" merely contains "collision", and doesn't start with it. A new entry has to
  // keep to this, as the loop doesn't stop at a match.
  static constexpr std::pair<std::string_view, Loader> loaders[] = {
      {"objects", [](Map& map, MapLayer group, double at) { map.loadObjects(group, at, "events"); }},
      {"controllers", [](Map& map, MapLayer group, double at) { map.loadObjects(group, at, "controllers"); }},
      {"markers", [](Map& map, MapLayer group, double) { map.loadMarkers(group); }},
      {"collision", [](Map& map, MapLayer group, double) { map.loadCollision(group); }},
      {"enemycollision", [](Map& map, MapLayer group, double) { map.loadEnemyCollision(group); }},
      {"blockcollision", [](Map& map, MapLayer group, double) { map.loadBlockCollision(group); }},
      {"paths", [](Map& map, MapLayer group, double) { map.loadPaths(group); }},
      {"battleareas", [](Map& map, MapLayer group, double) { map.loadBattleAreas(group); }},
  };
  bool known = false;
  for (const auto& [prefix, loader] : loaders) {
    if (!isObjectGroup(layer, prefix)) continue;
    loader(*this, layer, depth);
    known = true;
  }
  if (!known) warnOfIgnoredLayer(*this, layer);
  // Done for ignored layers as well, so that their shapes can still be looked up.
  loadShapes(layer);
}

void Map::loadTiles_(MapLayer layer, double depth) {
  // This and the next check come before the tile layer is made, so the map maker is told which
  // setting to change.
  if (layer.chunks())
    script::fail(describeLayer(*this, layer) +
                 ": the map is infinite. In the editor's Map Properties turn \"Infinite\" off, and export it again.");
  if (layer.data().isText())
    script::fail(describeLayer(*this, layer) +
                 ": its tiles are packed as base64. In the editor's Map Properties set \"Tile Layer Format\" to "
                 "\"CSV\", and export it again.");

  TileLayer* tiles = script::make<TileLayer>(*this, layer);
  tiles->layer = depth;
  world->addChild(*tiles);
  tile_layers.add(tiles);
  if (isBattleBorder(layer)) battle_borders.add(tiles);
}

void Map::loadImage_(MapLayer layer, double depth) {
  // The picture's path is relative to the map file. Nothing comes back when it can't be turned
  // into a path under assets/sprites.
  const Text texture = utils::call<Text>("absoluteToLocalPath", "assets/sprites/", layer.image(), full_map_path);
  if (!texture)
    script::fail("Invalid image location for layer " + layer.name() + ". " + describe() + " wants \"" + layer.image() +
                 "\", but the picture must lie in the mod's folder assets/sprites.");

  const Meanwhile reading(Properties::owner, describeLayer(*this, layer));
  const ImageLayerOptions options{layer.properties()};
  Sprite* sprite = script::make<Sprite>(*texture, layer.offsetx(), layer.offsety());
  sprite->setParallax(layer.parallaxx(), layer.parallaxy());
  sprite->alpha = layer.opacity();
  sprite->layer = depth;
  // Script arrays count from 1, and the editor's colours go to 255 where the sprite's go to 1:
  // 255, 128, 0 becomes 1, 0.5, 0.
  if (const auto tint = layer.tintcolor()) sprite->setColor((*tint)[1] / 255, (*tint)[2] / 255, (*tint)[3] / 255);
  sprite->physics->speed_x = options.speedx();
  sprite->physics->speed_y = options.speedy();
  sprite->wrap_texture_x = layer.repeatx() || options.wrapx();
  sprite->wrap_texture_y = layer.repeaty() || options.wrapy();
  if (options.fitscreen()) sprite->setSize(*SCREEN_WIDTH, *SCREEN_HEIGHT);
  sprite->setScale(options.scalex(), options.scaley());

  world->addChild(*sprite);
  image_layers.set(layer.name(), sprite);
  if (isBattleBorder(layer)) {
    // Overrides the opacity set above: a border picture starts out invisible. The list lets it be
    // found again.
    sprite->alpha = 0;
    battle_borders.add(sprite);
  }
}

// All four kinds of areas go through loadHitboxes, so they also share its tables by id and by
// name. Only the list they are added to tells them apart.
void Map::loadCollision_(MapLayer layer) { addColliders(collision, loadHitboxes(layer)); }
void Map::loadEnemyCollision_(MapLayer layer) { addColliders(enemy_collision, loadHitboxes(layer)); }
void Map::loadBlockCollision_(MapLayer layer) { addColliders(block_collision, loadHitboxes(layer)); }
void Map::loadBattleAreas_(MapLayer layer) { addColliders(battle_areas, loadHitboxes(layer)); }

std::vector<Collider*> Map::loadHitboxes_(MapLayer layer) {
  std::vector<Collider*> colliders;
  for (MapObject shape : layer.objects()) {
    Collider* collider = utils::call<Collider*>("colliderFromShape", world, shape, shape.x() + layer.offsetx(),
                                                shape.y() + layer.offsety(), shape.properties());
    // A shape that yields no collider is passed over, and gets into none of the tables.
    if (!collider) continue;
    colliders.push_back(collider);
    // An id stands for one collider, while a name gathers all the shapes that bear it.
    if (shape.id()) hitboxes_by_id.set(*shape.id(), collider);
    hitboxes_by_name.add(shape.name(), collider);
  }
  return colliders;
}

void Map::loadShapes_(MapLayer layer) {
  // Shapes are kept where the editor put them. The layer's offset isn't added, as it is for
  // hitboxes and markers.
  shape_layers.set(layer.name(), layer);
  for (MapObject shape : layer.objects()) {
    if (shape.id()) shapes_by_id.set(*shape.id(), shape);
    shapes_by_name.add(shape.name(), shape);
  }
}

void Map::loadMarkers_(MapLayer layer) {
  for (MapObject object : layer.objects()) {
    // Writes back what was read, so that the size stands on the record itself and goes along into
    // the copy below.
    object.width(object.width()).height(object.height());
    object.center_x(object.x() + object.width() / 2).center_y(object.y() + object.height() / 2);

    // The offset goes on the copy, and the record keeps its place. An object at 100, 40 wide, on a
    // layer moved by 10 has its centre at 120; its marker is at 110 with the centre at 130.
    MapMarker marker = utils::call<MapMarker>("copy", object, true);
    marker.x(object.x() + layer.offsetx()).center_x(object.center_x() + layer.offsetx());
    marker.y(object.y() + layer.offsety()).center_y(object.center_y() + layer.offsety());
    // Of markers with the same name the last one loaded stays.
    markers.set(object.name(), marker);
  }
}

void Map::loadPaths_(MapLayer layer) {
  for (MapObject object : layer.objects())
    paths.set(object.name(), object.shape() == "ellipse" ? ellipsePath(object, layer) : linePath(object, layer));
}
