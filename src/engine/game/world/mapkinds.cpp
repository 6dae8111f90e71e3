#include "engine/game/world/mapkinds.hpp"

#include "engine/core/report.hpp"
#include "engine/game/world/map.hpp"
#include "engine/mods/registry.hpp"
#include "engine/objects/sprite.hpp"

using script::Any;

namespace {

// --- making them

// What a class is made with, in this order.
enum class KindPlace { none, corner, center, actor_and_feet };
enum class KindExtent { none, size, shape };  // {width, height}, and for a shape its polygon too
constexpr std::string_view all_properties = "*";

struct BuiltInKind {
  std::string_view kind;
  const char* class_name;  // taken as it stands now: a mod may have put its own class there
  KindPlace place;
  KindExtent extent = KindExtent::none;
  std::string_view property = {};  // the name of one, or all of them
};

constexpr BuiltInKind object_kinds[] = {
    {"savepoint", "Savepoint", KindPlace::center, KindExtent::none, all_properties},
    {"interactable", "Interactable", KindPlace::corner, KindExtent::shape, all_properties},
    {"script", "Script", KindPlace::corner, KindExtent::shape, all_properties},
    {"transition", "Transition", KindPlace::corner, KindExtent::shape, all_properties},
    {"npc", "NPC", KindPlace::actor_and_feet, KindExtent::none, all_properties},
    {"enemy", "ChaserEnemy", KindPlace::actor_and_feet, KindExtent::none, all_properties},
    {"outline", "Outline", KindPlace::corner, KindExtent::size},
    {"silhouette", "Silhouette", KindPlace::corner, KindExtent::size},
    {"slidearea", "SlideArea", KindPlace::corner, KindExtent::size, all_properties},
    {"mirror", "MirrorArea", KindPlace::corner, KindExtent::size, all_properties},
    {"chest", "TreasureChest", KindPlace::center, KindExtent::none, all_properties},
    {"cameratarget", "CameraTarget", KindPlace::corner, KindExtent::shape, all_properties},
    {"hideparty", "HideParty", KindPlace::corner, KindExtent::shape, "alpha"},
    {"setflag", "SetFlagEvent", KindPlace::corner, KindExtent::shape, all_properties},
    {"cybertrash", "CyberTrashCan", KindPlace::center, KindExtent::none, all_properties},
    {"forcefield", "Forcefield", KindPlace::corner, KindExtent::size, all_properties},
    {"pushblock", "PushBlock", KindPlace::corner, KindExtent::size, all_properties},
    {"tilebutton", "TileButton", KindPlace::corner, KindExtent::size, all_properties},
    {"magicglass", "MagicGlass", KindPlace::corner, KindExtent::size},
    {"warpdoor", "WarpDoor", KindPlace::corner, KindExtent::none, all_properties},
    {"darkfountain", "DarkFountain", KindPlace::corner},
    {"fountainfloor", "FountainFloor", KindPlace::corner, KindExtent::size},
    {"quicksave", "QuicksaveEvent", KindPlace::corner, KindExtent::shape, "marker"},
};

constexpr BuiltInKind controller_kinds[] = {
    {"toggle", "ToggleController", KindPlace::none, KindExtent::none, all_properties},
    {"fountainshadow", "FountainShadowController", KindPlace::none},
};

const BuiltInKind* findKind(std::span<const BuiltInKind> kinds, std::string_view kind) {
  const auto found = std::ranges::find(kinds, kind, &BuiltInKind::kind);
  return found == kinds.end() ? nullptr : &*found;
}

std::string actorOfObject(const MapObject& record) {
  const auto actor = record.properties().read<Properties::Text>("actor");
  if (!actor) Properties::missing("actor", "the id of whom it shows");
  if (!Registry->getActor(*actor))
    script::fail(Properties::owner + ": Attempt to create non existent actor \"" + *actor + "\"");
  return *actor;
}

// The centre of a shape; for a tile, the middle of its lower edge.
script::Rest feetOfObject(Map& map, const MapObject& record) {
  if (!record.gid()) return {actorOfObject(record), record.center_x(), record.center_y()};
  const auto [left, top, width, height] = map.getTileObjectRect(record);
  return {actorOfObject(record), left + width / 2, top + height};
}

Object* makeOfKind(const BuiltInKind& kind, const MapObject& record, script::Rest arguments) {
  if (kind.extent != KindExtent::none) {
    script::Array<Any> extent{record.width(), record.height()};
    if (kind.extent == KindExtent::shape && record.polygon()) extent.add(*record.polygon());
    arguments.push_back(extent);
  }
  if (kind.property == all_properties)
    arguments.push_back(record.properties());
  else if (!kind.property.empty())
    arguments.push_back(record.properties()[kind.property]);

  const Any made_by = Any::global(kind.class_name);
  if (!made_by) script::fail(Properties::owner + ": the class " + kind.class_name + " is gone");
  return made_by.call<Object*>(arguments);
}

Object* makeSpriteObject(const MapObject& record) {
  struct Options : Properties {
    PROPERTY(Text, texture)
    PROPERTY(Number, speed)
    PROPERTY(double, scalex, 2)
    PROPERTY(double, scaley, 2)
  };
  const Options options{record.properties()};
  Sprite* sprite = script::make<Sprite>(options.texture(), record.x(), record.y());
  sprite->play(options.speed(), true);
  sprite->setScale(options.scalex(), options.scaley());
  return sprite;
}

// --- what their properties name

bool layersHoldMarker(const script::Array<MapLayer>& layers, const std::string& marker) {
  const script::Level level("groups of layers that hold each other without end");
  for (MapLayer layer : layers) {
    if (layersHoldMarker(layer.layers(), marker)) return true;
    if (!layer.lowerName().starts_with("markers")) continue;
    for (MapObject object : layer.objects())
      if (object.name() == marker) return true;
  }
  return false;
}

// Checks the properties of one object.
class NameCheck {
 public:
  NameCheck(Map& map, MapObject record) : map_(map), record_(std::move(record)) {}

  void marker() const {
    need("marker", "marker of this map", [&](const std::string& name) { return map_.hasMarker(name); });
  }
  void path() const {
    need("path", "path of this map", [&](const std::string& name) { return map_.getPath(name).has_value(); });
  }
  void item() const {
    need("item", "item", [](const std::string& id) { return bool(Registry->getItem(id)); });
  }
  void encounter() const {
    need("encounter", "encounter", [](const std::string& id) { return bool(Registry->getEncounter(id)); });
  }
  void shop() const {
    need("shop", "shop", [](const std::string& id) { return bool(Registry->getShop(id)); });
  }
  void story() const {
    need("cutscene", "cutscene", [](const std::string& name) { return isScript("getWorldCutscene", name); });
    need("script", "event script", [](const std::string& name) { return isScript("getEventScript", name); });
  }

  // Whether there is one of that number. A map with a class of its own may make markers in code.
  bool destination(const std::string& number = "") const {
    const auto target = record_.properties()["map" + number].as<std::string>();
    if (!target) return false;
    const auto data = Registry->getMapData(*target).as<MapData>();
    if (Registry->getMap(*target)) return true;
    need("map" + number, "map", [&](const std::string&) { return data.has_value(); });
    need("marker" + number, "marker of the map \"" + *target + "\"",
         [&](const std::string& name) { return !data || layersHoldMarker(data->layers(), name); });
    return true;
  }
  void destinations() const {
    for (int number = 1; destination(std::to_string(number));) ++number;
  }

 private:
  static bool isScript(const char* getter, const std::string& name) {
    const size_t dot = name.find('.');
    const Any id = dot == std::string::npos ? Any() : Any(name.substr(dot + 1));
    return bool(Any::of(Registry)[getter].call<Any>(name.substr(0, dot), id));
  }

  template <class F>
  void need(const std::string& property, const std::string& what, F&& exists) const {
    const auto name = record_.properties()[property].as<std::string>();
    if (name && !exists(*name))
      warn(map_.describe(record_) + ": the property \"" + property + "\" is \"" + *name + "\", which is no " + what);
  }

  Map& map_;
  MapObject record_;
};

constexpr std::pair<std::string_view, void (*)(const NameCheck&)> name_checks[] = {
    {"savepoint", [](const NameCheck& check) { check.story(); }},
    {"savepoint", [](const NameCheck& check) { check.marker(); }},
    {"interactable", [](const NameCheck& check) { check.story(); }},
    {"script", [](const NameCheck& check) { check.story(); }},
    {"transition", [](const NameCheck& check) { check.destination(); }},
    {"transition", [](const NameCheck& check) { check.shop(); }},
    {"npc", [](const NameCheck& check) { check.story(); }},
    {"npc", [](const NameCheck& check) { check.path(); }},
    {"enemy", [](const NameCheck& check) { check.encounter(); }},
    {"enemy", [](const NameCheck& check) { check.path(); }},
    {"chest", [](const NameCheck& check) { check.item(); }},
    {"cybertrash", [](const NameCheck& check) { check.item(); }},
    {"cameratarget", [](const NameCheck& check) { check.marker(); }},
    {"tilebutton", [](const NameCheck& check) { check.story(); }},
    {"warpdoor", [](const NameCheck& check) { check.destinations(); }},
    {"quicksave", [](const NameCheck& check) { check.marker(); }},
};

}  // namespace

Object* makeBuiltInObject(Map& map, const std::string& kind, const MapObject& record) {
  if (kind == "sprite") return makeSpriteObject(record);
  const BuiltInKind* found = findKind(object_kinds, kind);
  if (!found) return nullptr;
  switch (found->place) {
    case KindPlace::center:
      return makeOfKind(*found, record, {record.center_x(), record.center_y()});
    case KindPlace::actor_and_feet:
      return makeOfKind(*found, record, feetOfObject(map, record));
    default:
      return makeOfKind(*found, record, {record.x(), record.y()});
  }
}

Object* makeBuiltInController(const std::string& kind, const MapObject& record) {
  const BuiltInKind* found = findKind(controller_kinds, kind);
  return found ? makeOfKind(*found, record, {}) : nullptr;
}

void warnOfMissingNames(Map& map) {
  for (Object* event : map.events) {
    const auto record = Any::of(event)["data"].as<MapObject>();
    const BuiltInKind* kind = record ? findKind(object_kinds, lowerCase(record->objectKind())) : nullptr;
    // A mod may have claimed the kind for a class of its own, whose properties mean what they like.
    if (!kind || !script::invoke<bool>(event, "includes", Any::global(kind->class_name))) continue;
    for (const auto& [checked_kind, check] : name_checks)
      if (checked_kind == kind->kind) check(NameCheck(map, *record));
  }
}
