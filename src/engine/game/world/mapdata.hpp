// What the map editor exports, as views: maps, their layers and objects, and the markers and paths made of those. The
// keys have the editor's names. A map's record is shared by every load of that map.
#pragma once

#include <set>

#include "platform/shapes.hpp"
#include "script/keyed.hpp"

// A member that finds things of one kind by a name or a number: markers["spawn"] is one, or none.
template <class T>
using Lookup = script::Keyed<std::conditional_t<std::is_pointer_v<T>, T, std::optional<T>>>;

// The same with a list under each name.
template <class T>
class ListLookup : public Lookup<script::Array<T>> {
 public:
  explicit ListLookup(script::Instance* owner) : Lookup<script::Array<T>>(owner) {}
  void add(const script::Any& key, const T& value) {
    script::Array<T> list = (*this)[key].value_or(script::Array<T>());
    list.add(value);
    this->set(key, list);
  }
  std::optional<T> first(const script::Any& key) const {
    const auto list = (*this)[key];
    if (!list || list->empty()) return {};
    return (*list)[1];
  }
};

// What a property must be, as errors call it. Each may be absent, so that isn't worth a word.
template <class T>
constexpr auto kindOfProperty = &script::Convert<T>::kind;
template <class T>
constexpr auto kindOfProperty<std::optional<T>> = &script::Convert<T>::kind;

// The custom properties of a map, a layer or an object. Whoever reads some derives a view that lists them:
//
//   struct Options : Properties {
//     PROPERTY(double, speed, 6)    // 6 where it is absent
//     PROPERTY(bool, solid, true)   // only false turns it off
//     PROPERTY(Text, path)          // may be absent
//   };
//
// Unlike a KEY, a property of the wrong kind is reported with the map and the object that is being loaded, and false
// stands for "none" where a number or a text is wanted.
struct Properties : script::Table {
  using Text = std::optional<std::string>;
  using Number = std::optional<double>;

  template <class T>
  T read(const std::string& name, T otherwise = {}) const {
    if (asked_for) asked_for->insert(name);
    return check<T>(name, (*this)[name], otherwise);
  }
  template <class T>
  static T check(const std::string& name, const Any& value, T otherwise = {}) {  // one that came by itself
    if constexpr (std::is_same_v<T, Any>) {
      return value;
    } else if constexpr (std::is_same_v<T, bool> || std::is_same_v<T, std::optional<bool>>) {
      return value.absent() ? otherwise : T(truthOf(name, value));
    } else {
      if (!value) return otherwise;
      if (std::optional<T> fitting = value.as<T>()) return *fitting;
      refuse(name, kindOfProperty<T>(), value);
    }
  }
  script::Array<Any> list(const char* name) const;    // "target", or else "target1", "target2"...
  script::Array<Any> groups(const char* name) const;  // such a list as the only group, or else "text1_1", "text1_2"...

  // Whose properties are being read, for messages: `Map "room1", object 12 (npc)`. Empty outside a map's loading.
  static inline std::string owner;
  // The names that were read since somebody put a set there, for messages too.
  static inline std::set<std::string>* asked_for = nullptr;
  [[noreturn]] static void refuse(const std::string& name, const std::string& wanted, const Any& value);
  [[noreturn]] static void missing(const std::string& name, const std::string& meaning);

 private:
  static bool truthOf(const std::string& name, const Any& value);
};
#define PROPERTY(Type, name, ...) \
  Type name() const { return read<Type>(#name __VA_OPT__(, ) __VA_ARGS__); }

struct MapPoint : script::Table {
  KEY(double, x)
  KEY(double, y)
};

// An entry of an object layer.
struct MapObject : script::Table {
  KEY(std::optional<double>, id)  // unique in its map
  KEY(std::string, name, "")
  KEY(std::string, shape, "")  // "rectangle", "point", "ellipse", "polygon" or "polyline"
  KEY(double, x, 0)
  KEY(double, y, 0)
  KEY(double, width, 0)
  KEY(double, height, 0)
  KEY(double, rotation, 0)          // degrees; only tile objects turn
  KEY(std::optional<int64_t>, gid)  // the tile that it shows, with its flips
  // from the object's x and y
  KEY(std::optional<script::Array<MapPoint>>, polygon)
  KEY(std::optional<script::Array<MapPoint>>, polyline)
  KEY(Properties, properties, Properties())

  // written when the map loads
  KEY(double, center_x, 0)
  KEY(double, center_y, 0)

  std::string objectKind() const;  // its type or class, or else its name
};

// A copy of an object of a markers layer, moved by the layer's offset.
using MapMarker = MapObject;

// A way that characters follow: an ellipse around x and y, or a line through points.
struct MapPath : script::Table {
  KEY(std::string, shape)  // "ellipse" or "line"
  KEY(double, x, 0)
  KEY(double, y, 0)
  KEY(double, rx, 0)
  KEY(double, ry, 0)
  KEY(script::Array<MapPoint>, points, script::Array<MapPoint>())  // in the world's coordinates
  KEY(double, length, 0)
  KEY(bool, closed)

  // The place after a part of its length, from 0 to 1. None at the very end of a line.
  std::optional<platform::Point> pointAt(double part) const;
};

struct MapLayer : script::Table {
  KEY(std::string, type, "")  // "tilelayer", "imagelayer", "objectgroup" or "group"
  KEY(std::string, name, "")  // how it begins, in any letter case, says what an object layer holds
  KEY(double, offsetx, 0)
  KEY(double, offsety, 0)
  KEY(std::optional<double>, parallaxx)
  KEY(std::optional<double>, parallaxy)
  KEY(double, opacity, 1)
  KEY(std::optional<script::Array<double>>, tintcolor)  // from 0 to 255
  KEY(Properties, properties, Properties())

  // of tiles
  KEY(std::optional<double>, width)
  KEY(std::optional<double>, height)
  KEY(Any, data)    // a list of gids, row by row; a text where the editor packed them
  KEY(Any, chunks)  // in its place in an infinite map

  // of a picture
  KEY(std::string, image, "")  // from the map's folder
  KEY(bool, repeatx)
  KEY(bool, repeaty)

  KEY(script::Array<MapObject>, objects, script::Array<MapObject>())
  script::Array<MapLayer> layers() const;  // of a group

  std::string lowerName() const;
};

struct TileFrameData : script::Table {
  KEY(double, tileid)
  KEY(double, duration)  // milliseconds
};

// What a tileset says about one of its tiles.
struct TileData : script::Table {
  KEY(double, id)
  KEY(std::optional<script::Array<TileFrameData>>, animation)
  // a picture of its own, and the part of it that it shows
  KEY(std::optional<std::string>, image)
  KEY(double, x, 0)
  KEY(double, y, 0)
  KEY(std::optional<double>, width)
  KEY(std::optional<double>, height)
};

// A tileset's file, or an entry of a map's list: that refers to such a file or holds the tileset itself.
struct TilesetData : script::Table {
  KEY(std::optional<double>, firstgid)
  KEY(std::optional<std::string>, exportfilename)
  KEY(std::optional<std::string>, filename)

  KEY(std::optional<std::string>, id)
  KEY(std::optional<std::string>, name)
  KEY(double, tilecount, 0)
  KEY(double, tilewidth, 40)
  KEY(double, tileheight, 40)
  KEY(double, margin, 0)
  KEY(double, spacing, 0)
  KEY(double, columns, 0)
  KEY(std::string, objectalignment, "unspecified")
  KEY(std::string, tilerendersize, "tile")
  KEY(std::string, fillmode, "stretch")
  KEY(std::optional<std::string>, image)  // none: each tile has its own
  KEY(script::Array<TileData>, tiles, script::Array<TileData>())
};

struct MapData : script::Table {
  // added by the registry
  KEY(std::optional<std::string>, id)
  KEY(std::optional<std::string>, full_path)

  KEY(double, width, 16)  // cells
  KEY(double, height, 12)
  KEY(double, tilewidth, 40)
  KEY(double, tileheight, 40)
  KEY(std::optional<script::Array<double>>, backgroundcolor)  // from 0 to 255
  KEY(Properties, properties, Properties())
  KEY(script::Array<TilesetData>, tilesets, script::Array<TilesetData>())
  KEY(script::Array<MapLayer>, layers, script::Array<MapLayer>())  // the lowest first
};

std::string lowerCase(std::string text);
std::string nameFrom(const script::Any& value);  // as it stands in the name of a flag: 12, never 12.0
