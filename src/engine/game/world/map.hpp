// The room that the overworld shows. It turns the editor's record into tile layers, pictures, walls, markers, paths and
// events, and finds them again by name or id. It is no object of the tree: what it makes are children of the world.
//
// A map is built (which finds its tilesets), loaded once, and dropped when the world sets up the next. A mod's subclass
// may replace any loader.
#pragma once

#include "engine/game/world/mapdata.hpp"
#include "utils/colors.hpp"

class Collider;
class Object;
class Sprite;
class TileLayer;
class TileObject;
class Tileset;
class Timer;
class World;

class Map : public script::Instance {
  SCRIPT_MEMBERS(Map)

 public:
  using Text = std::optional<std::string>;
  using Tile = std::tuple<Tileset*, double>;  // a tileset and an index in it; none and 0 for no tile

  FIELD(Ref<World>, world){this};
  FIELD(Held<MapData>, data){this};  // none for a map that is made in code
  FIELD(Text, id);
  FIELD(std::string, full_map_path);  // the folder that the record's paths start from
  FIELD(double, tile_width) = 40;
  FIELD(double, tile_height) = 40;
  // in tiles
  FIELD(double, width) = 16;
  FIELD(double, height) = 12;

  FIELD(Text, name);  // what a save calls the room
  FIELD(Text, music);
  FIELD(bool, keep_music) = false;  // what plays goes on
  FIELD(bool, light) = false;       // entering it takes the party to the light world
  FIELD(Text, border);
  FIELD(Held<Color>, bg_color){this};  // below every layer
  FIELD(Ref<Timer>, timer){this};      // its jobs end with the map

  METHOD(init) void init_(World* world = nullptr, std::optional<MapData> data = {});
  METHOD(load) virtual void load_();  // every layer, then each object's onLoad

  EMPTY_HOOK(onEnter)     // the party stands in it, and the objects had their postLoad
  EMPTY_HOOK(onExit)      // before the next map is built
  EMPTY_HOOK(onFootstep)  // (character, number of the step)
  EMPTY_HOOK(onGameOver)  // the party fell in the overworld: true prevents the game over
  EMPTY_HOOK(update)      // before the world's children
  EMPTY_HOOK(draw)        // over them

  METHOD(getBorder) virtual Any getBorder_(bool dark_transition = false);  // whether the party changes worlds

  // --- flags of this map: "#room1:name" among the game's

  METHOD(getUniqueID) virtual std::string getUniqueID_();
  METHOD(setFlag) virtual void setFlag_(std::string flag, Any value = {});
  METHOD(getFlag) virtual Any getFlag_(std::string flag, Any otherwise = {});
  METHOD(addFlag) virtual double addFlag_(std::string flag, Number amount = {});

  // What the flags of an object begin with, for the loader and for the object itself: its own `unique_id` ("gate"),
  // else one made of the map's and its `object_id` ("#room1#12"), else nothing.
  static Text uniqueIdOf(const Any& unique_id, Number object_id, Map* map);
  // For messages: `Map "room1", object 12 (npc)`.
  std::string describe();
  std::string describe(const MapObject& object);

  // --- layers (maplayers.cpp). They lie at the depths 0.1, 0.2... in the editor's order.

  FIELD(double, depth_per_layer) = 0.1;
  FIELD(double, next_layer) = 0.1;
  FIELD(Lookup<double>, layers){this};      // depths by name
  FIELD(double, object_layer) = 1;          // the party's
  FIELD(double, battle_fader_layer) = 0.5;  // what lies below it darkens in a world battle
  FIELD(double, tile_layer) = 0;            // the highest tiles below the party

  FIELD(List<TileLayer>, tile_layers){this};
  FIELD(Lookup<Sprite*>, image_layers){this};
  FIELD(List<Object>, battle_borders){this};  // layers that show only in a world battle

  FIELD(List<Collider>, collision){this};
  FIELD(List<Collider>, enemy_collision){this};  // further walls for chasers
  FIELD(List<Collider>, block_collision){this};  // and for push blocks
  FIELD(List<Collider>, battle_areas){this};
  FIELD(Lookup<Collider*>, hitboxes_by_id){this};
  FIELD(ListLookup<Collider*>, hitboxes_by_name){this};

  FIELD(Lookup<MapMarker>, markers){this};
  FIELD(Lookup<MapPath>, paths){this};
  // the records of all object layers, whatever became of them
  FIELD(Lookup<MapLayer>, shape_layers){this};
  FIELD(Lookup<MapObject>, shapes_by_id){this};
  FIELD(ListLookup<MapObject>, shapes_by_name){this};

  METHOD(getMarker) virtual std::tuple<double, double> getMarker_(Any name);  // its centre, or else the map's
  METHOD(hasMarker) virtual bool hasMarker_(Any name);
  METHOD(getPath) virtual std::optional<MapPath> getPath_(Any name);
  METHOD(getShape) virtual std::optional<MapObject> getShape_(Any id_or_name);
  METHOD(getHitbox) virtual Collider* getHitbox_(Any id_or_name);
  METHOD(getImageLayer) virtual Sprite* getImageLayer_(Any name);
  METHOD(getShapeLayer) virtual std::optional<MapLayer> getShapeLayer_(Any name);
  METHOD(getShapes) virtual Array<MapObject> getShapes_(Text prefix = {});  // of the layers' names in lower case

  METHOD(loadMapData) virtual void loadMapData_(MapData data);
  METHOD(loadLayer) virtual void loadLayer_(MapLayer layer, double depth);  // unless the event "loadLayer" took it
  METHOD(loadTiles) virtual void loadTiles_(MapLayer layer, double depth);
  METHOD(loadImage) virtual void loadImage_(MapLayer layer, double depth);
  METHOD(loadCollision) virtual void loadCollision_(MapLayer layer);
  METHOD(loadEnemyCollision) virtual void loadEnemyCollision_(MapLayer layer);
  METHOD(loadBlockCollision) virtual void loadBlockCollision_(MapLayer layer);
  METHOD(loadBattleAreas) virtual void loadBattleAreas_(MapLayer layer);
  METHOD(loadHitboxes) virtual std::vector<Collider*> loadHitboxes_(MapLayer layer);
  METHOD(loadShapes) virtual void loadShapes_(MapLayer layer);
  METHOD(loadMarkers) virtual void loadMarkers_(MapLayer layer);
  METHOD(loadPaths) virtual void loadPaths_(MapLayer layer);

  // --- events, characters and controllers (mapobjects.cpp, mapkinds.cpp)

  FIELD(List<Object>, events){this};  // all that were loaded, in that order; also those that have left since
  FIELD(ListLookup<Object*>, events_by_name){this};
  FIELD(Lookup<Object*>, events_by_id){this};
  FIELD(ListLookup<Object*>, events_by_layer){this};
  FIELD(double, next_object_id) = 0;  // the highest so far

  METHOD(getEvent) virtual Object* getEvent_(Any id_or_name);
  METHOD(getEvents) virtual Array<Object*> getEvents_(Text name = {});
  void forgetEvent(Object& event, const MapObject& record);  // it is no longer found by its name or id

  METHOD(loadObjects) virtual void loadObjects_(MapLayer layer, double depth, Text layer_type = {});  // "controllers"?
  // Ask the mod, the registry, the libraries and the engine's own kinds, in this order. None: nothing loads.
  METHOD(loadObject) virtual Object* loadObject_(std::string kind, MapObject record);
  METHOD(loadController) virtual Object* loadController_(std::string kind, MapObject record);

  // --- tiles (maptiles.cpp). A gid numbers the tiles of all the map's tilesets; its three highest bits are flips.

  FIELD(List<Tileset>, tilesets){this};
  FIELD(Lookup<double>, tileset_gids){this};  // the first gid of each
  FIELD(double, max_gid) = 0;

  METHOD(populateTilesets) virtual void populateTilesets_(Array<TilesetData> entries);
  METHOD(addTileset) virtual Tileset* addTileset_(std::string id);
  METHOD(getTileset) virtual Tile getTileset_(Any gid_or_name);  // for a name: the tileset and its first gid

  METHOD(getTileLayer) virtual TileLayer* getTileLayer_(Text name = {});  // the first, without a name
  METHOD(addTileLayer) virtual TileLayer* addTileLayer_(Number depth = {}, bool battle_border = false);
  METHOD(getTile) virtual Tile getTile_(double x, double y, Text layer = {});
  METHOD(setTile) virtual void setTile_(double x, double y, Rest tile);  // as TileLayer's, then perhaps a layer's name

  METHOD(getTileObjectRect) virtual std::tuple<double, double, double, double> getTileObjectRect_(MapObject record);
  METHOD(createTileObject)
  virtual TileObject* createTileObject_(MapObject record, Number x = {}, Number y = {}, Number width = {},
                                        Number height = {});
};
