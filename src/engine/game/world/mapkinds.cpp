/*
 * Makes the engine's own objects and controllers from a map's records, and warns of properties
 * that lead nowhere. Two tables map a kind to a class and to the arguments it takes;
 * makeBuiltInObject works out the place, and makeOfKind adds extent and properties and calls the
 * class. After a map has loaded, warnOfMissingNames runs the checks that name_checks lists for
 * each built-in kind. Those checks report and let the game go on, whereas a missing class or actor
 * ends in an error.
 */
#include "engine/game/world/mapkinds.hpp"

#include "engine/colliders/pointcollider.hpp"
#include "engine/core/report.hpp"
#include "engine/game/world/map.hpp"
#include "engine/game/world/world.hpp"
#include "engine/mods/advice.hpp"
#include "engine/mods/registry.hpp"
#include "engine/objects/sprite.hpp"
#include "utils/typos.hpp"

using script::Any;

namespace {

// --- making them

// What a class is made with, in this order.
enum class KindPlace { none, corner, center, actor_and_feet };
enum class KindExtent { none, size, shape };  // {width, height}, and for a shape its polygon too
// Stands in a row's property for the whole table of properties. A row with an empty property
// passes none of them.
constexpr std::string_view all_properties = "*";

struct BuiltInKind {
  std::string_view kind;
  const char* class_name;  // taken as it stands now: a mod may have put its own class there
  KindPlace place;
  KindExtent extent = KindExtent::none;
  std::string_view property = {};  // the name of one, or all of them
};

// findKind compares letter by letter, so the kinds here must be in lower case. A row spells out a
// call: "npc" gives NPC(actor, x, y, properties), and "hideparty" gives HideParty(x, y, {width,
// height, polygon}, alpha). What a row leaves out is not passed, so a change here must fit the
// constructor of the class.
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

// Controllers have no place: "toggle" is called with its properties alone, and "fountainshadow"
// with nothing.
constexpr BuiltInKind controller_kinds[] = {
    {"toggle", "ToggleController", KindPlace::none, KindExtent::none, all_properties},
    {"fountainshadow", "FountainShadowController", KindPlace::none},
};

// The result points into one of the constant tables, so it stays valid; it is null for an unknown
// kind.
const BuiltInKind* findKind(std::span<const BuiltInKind> kinds, std::string_view kind) {
  const auto found = std::ranges::find(kinds, kind, &BuiltInKind::kind);
  return found == kinds.end() ? nullptr : &*found;
}

// Neither missing nor fail returns, so an id that comes out of here is one that the registry
// knows. Without that, the class would be called with an actor that doesn't exist.
std::string actorOfObject(const MapObject& record) {
  const auto actor = record.properties().read<Properties::Text>("actor");
  if (!actor) Properties::missing("actor", "the id of whom it shows");
  if (!Registry->getActor(*actor))
    script::fail(Properties::owner + ": Attempt to create non existent actor \"" + *actor + "\"" +
                 advice::onMissingId(*actor, "data/actors", Any::of(Registry)["actors"]));
  return *actor;
}

// The centre of a shape; for a tile, the middle of its lower edge.
script::Rest feetOfObject(Map& map, const MapObject& record) {
  if (!record.gid()) return {actorOfObject(record), record.center_x(), record.center_y()};
  // The rectangle is asked for because a tile's x and y need not be its upper left corner. One at
  // 80, 40 that is 40 wide and 60 high has its feet at 100, 100.
  const auto [left, top, width, height] = map.getTileObjectRect(record);
  return {actorOfObject(record), left + width / 2, top + height};
}

// The arguments arrive with the place already in them, and are taken by value to be extended:
// first the extent, then the properties. Constructors rely on this order.
Object* makeOfKind(const BuiltInKind& kind, const MapObject& record, script::Rest arguments) {
  if (kind.extent != KindExtent::none) {
    script::Array<Any> extent{record.width(), record.height()};
    // The polygon is a third entry of the extent, and is left out for plain rectangles: 80 by 40
    // gives {80, 40}.
    if (kind.extent == KindExtent::shape && record.polygon()) extent.add(*record.polygon());
    arguments.push_back(extent);
  }
  if (kind.property == all_properties)
    arguments.push_back(record.properties());
  else if (!kind.property.empty())
    arguments.push_back(record.properties()[kind.property]);

  const Any made_by = Any::global(kind.class_name);
  // Scripts can clear a global, so the class may be missing even though the table names it.
  if (!made_by) script::fail(Properties::owner + ": the class " + kind.class_name + " is gone");
  return made_by.call<Object*>(arguments);
}

// A sprite has no row in object_kinds, since its constructor wants the texture before the place,
// and its speed and scale are set by calls afterwards. Without a scale it is shown at double size.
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

void collectMarkers(const script::Array<MapLayer>& layers, const Any& names) {
  const script::Level level("groups of layers that hold each other without end");
  for (MapLayer layer : layers) {
    collectMarkers(layer.layers(), names);
    if (!layer.lowerName().starts_with("markers")) continue;
    for (MapObject object : layer.objects()) names.set(object.name(), true);
  }
}

// The cast keeps std::isdigit defined for bytes above 127, with which a name in another script may
// end.
bool isNumbered(const std::string& name) { return !name.empty() && std::isdigit(uint8_t(name.back())); }

// Checks the properties of one object.
class NameCheck {
 public:
  NameCheck(Map& map, MapObject record) : map_(map), record_(std::move(record)) {}

  void marker() const {
    // An absent property is fine here; only a name that the map doesn't have is reported.
    if (const auto name = given("marker"); name && !map_.hasMarker(*name))
      complain("marker", "marker of this map", Any::of(&map_)["markers"]);
  }
  void savedPlace() const {
    marker();
    // A marker that is given but wrong was already reported by the line above, so this goes on
    // only where the property is absent.
    if (!record_.properties()["marker"].absent() || map_.hasMarker("spawn")) return;
    // There is no such marker at this point, so getMarker returns the map's centre, and without a
    // warning, as it excepts "spawn".
    const auto [x, y] = map_.getMarker("spawn");
    const bool in_wall = std::get<bool>(map_.world->checkCollision(*script::make<PointCollider>(map_.world, x, y)));
    const bool has_others = !map_.markers.keys().empty();  // else everybody begins at the centre
    if (in_wall || has_others)
      remark("it has no \"marker\", and the map none called \"spawn\": who loads that save stands at the map's centre");
  }
  void area() const {
    // A polygon may have no width and height in its record and still cover an area, hence the
    // third condition.
    if (record_.width() == 0 && record_.height() == 0 && !record_.polygon())
      remark("it is a point, past which the player walks. Draw it as a rectangle.");
  }
  void path() const {
    if (const auto name = given("path"); name && !map_.getPath(*name))
      complain("path", "path of this map", Any::of(&map_)["paths"]);
  }
  // "id:2" is the second of that id. A battle may bring an enemy that has no definition.
  void opponent() const {
    const auto name = given("enemy");
    if (!name) return;
    // Without a colon, find gives npos and substr keeps the whole text; "id:2" is cut to "id".
    const std::string id = name->substr(0, name->find(':'));
    const Any known = Any::of(Registry)["enemies"];
    // With an encounter given, an unknown enemy is accepted unless it looks like a misspelt known
    // one. Without an encounter each unknown id is reported.
    if (Registry->getEnemy(id) || (given("encounter") && utils::ifMisspelt(id, known).empty())) return;
    tell("enemy", "is \"" + *name + "\", which is no enemy" + utils::didYouMean(id, known));
  }
  void item() const { definition("item", "getItem", "items"); }
  void encounter() const { definition("encounter", "getEncounter", "encounters"); }
  void shop() const { definition("shop", "getShop", "shops"); }
  void story() const {
    // The two are independent: an object with both properties has both checked.
    namedScript("cutscene", "cutscene", "getWorldCutscene", "world_cutscenes");
    namedScript("script", "event script", "getEventScript", "event_scripts");
  }

  // Whether there is one of that number. A map with a class of its own may make markers in code.
  bool destination(const std::string& number = "") const {
    const auto target = given("map" + number);
    // The result says whether the property is there, not whether the map exists: a wrong "map1" is
    // reported, and destinations still goes on to "map2".
    if (!target) return false;
    if (Registry->getMap(*target)) return true;
    const auto data = Registry->getMapData(*target).as<MapData>();
    // If the map itself is unknown, its marker isn't checked, as there is nothing to compare it
    // with.
    if (!data) {
      complain("map" + number, "map", Any::of(Registry)["map_data"]);
    } else if (const auto marker = given("marker" + number)) {
      // The other map isn't loaded, so its markers are gathered from its record instead of a
      // lookup.
      const Any markers = Any::table();
      collectMarkers(data->layers(), markers);
      if (!markers[*marker]) complain("marker" + number, "marker of the map \"" + *target + "\"", markers);
    }
    return true;
  }
  void destinations() const {
    // Counts up from "map1" and stops at the first gap: with "map1", "map2" and "map4", the last
    // is not looked at.
    for (int number = 1; destination(std::to_string(number));) ++number;
  }

 private:
  void definition(const char* property, const char* getter, const char* list) const {
    const Any registry = Any::of(Registry);
    // The property's name also serves as the word for the thing in the message, which works
    // because "item", "encounter" and "shop" are both.
    if (const auto id = given(property); id && !registry[getter].call<Any>(*id))
      complain(property, property, registry[list]);
  }

  void namedScript(const char* property, const char* what, const char* getter, const char* list) const {
    const auto name = given(property);
    if (!name) return;
    const Any registry = Any::of(Registry);
    // The first dot parts the group from the script: "room1.intro" asks for "room1" and "intro".
    // Without a dot the whole text goes first and the second argument is absent.
    const size_t dot = name->find('.');
    const Any id = dot == std::string::npos ? Any() : Any(name->substr(dot + 1));
    if (!registry[getter].call<Any>(name->substr(0, dot), id))
      complain(property, what, advice::namesOfScripts(registry[list]));
  }

  // Goes past Properties::read on purpose: that would refuse a value of the wrong kind with an
  // error, and would add the name to asked_for.
  Properties::Text given(const std::string& property) const { return record_.properties()[property].as<std::string>(); }

  void complain(const std::string& property, const std::string& what, const Any& known) const {
    // Callers have already found a text under this property with given, so there is one to quote.
    const auto name = record_.properties()[property].to<std::string>();
    tell(property, "is \"" + name + "\", which is no " + what + utils::didYouMean(name, known));
  }
  void tell(const std::string& property, const std::string& problem) const {
    remark("the property \"" + property + "\" " + problem);
  }
  // All checks end here, in a warning that begins with the map and the object, so a maker can find
  // it in the editor.
  void remark(const std::string& problem) const { warnOfContent(map_.describe(record_) + ": " + problem); }

  Map& map_;
  MapObject record_;
};

// A kind may have several rows, and each of them runs, in this order. The kind must be spelt as in
// object_kinds, or its check never runs. The lambdas capture nothing, which lets them be plain
// function pointers.
constexpr std::pair<std::string_view, void (*)(const NameCheck&)> name_checks[] = {
    {"savepoint", [](const NameCheck& check) { check.story(); }},
    {"savepoint", [](const NameCheck& check) { check.savedPlace(); }},
    {"interactable", [](const NameCheck& check) { check.story(); }},
    {"script", [](const NameCheck& check) { check.story(); }},
    {"transition", [](const NameCheck& check) { check.destination(); }},
    {"transition", [](const NameCheck& check) { check.shop(); }},
    {"npc", [](const NameCheck& check) { check.story(); }},
    {"npc", [](const NameCheck& check) { check.path(); }},
    {"enemy", [](const NameCheck& check) { check.encounter(); }},
    {"enemy", [](const NameCheck& check) { check.opponent(); }},
    {"enemy", [](const NameCheck& check) { check.path(); }},
    {"chest", [](const NameCheck& check) { check.item(); }},
    {"cybertrash", [](const NameCheck& check) { check.item(); }},
    {"cameratarget", [](const NameCheck& check) { check.marker(); }},
    {"tilebutton", [](const NameCheck& check) { check.story(); }},
    {"warpdoor", [](const NameCheck& check) { check.destinations(); }},
    {"quicksave", [](const NameCheck& check) { check.savedPlace(); }},
    {"quicksave", [](const NameCheck& check) { check.area(); }},
    {"transition", [](const NameCheck& check) { check.area(); }},
    {"script", [](const NameCheck& check) { check.area(); }},
    {"setflag", [](const NameCheck& check) { check.area(); }},
    {"cameratarget", [](const NameCheck& check) { check.area(); }},
    {"hideparty", [](const NameCheck& check) { check.area(); }},
    {"slidearea", [](const NameCheck& check) { check.area(); }},
};

}  // namespace

// Null means that the engine has no such kind. The name is compared as it comes, so it must be in
// lower case already; an error is raised only for a known kind whose class or actor is missing.
Object* makeBuiltInObject(Map& map, const std::string& kind, const MapObject& record) {
  if (kind == "sprite") return makeSpriteObject(record);
  const BuiltInKind* found = findKind(object_kinds, kind);
  if (!found) return nullptr;
  switch (found->place) {
    case KindPlace::center:
      return makeOfKind(*found, record, {record.center_x(), record.center_y()});
    case KindPlace::actor_and_feet:
      return makeOfKind(*found, record, feetOfObject(map, record));
    // This is the corner: no row of object_kinds has the place none.
    default:
      return makeOfKind(*found, record, {record.x(), record.y()});
  }
}

Object* makeBuiltInController(const std::string& kind, const MapObject& record) {
  const BuiltInKind* found = findKind(controller_kinds, kind);
  return found ? makeOfKind(*found, record, {}) : nullptr;
}

bool isObjectKind(const std::string& kind) {
  // The engine's kinds match in any letter case, but an event of the registry is asked for exactly
  // as written.
  return findKind(object_kinds, lowerCase(kind)) || Registry->getEvent(kind);
}

// "chest2" is a name of its own.
std::string guessKind(const std::string& kind, bool controller) {
  // A kind that exists on the other side is answered first, as the layer is then at fault and not
  // the spelling. Numbered names come next and get no guess, and what remains is compared with the
  // kinds of its own side.
  const bool is_other =
      controller ? isObjectKind(kind) : findKind(controller_kinds, lowerCase(kind)) || Registry->getController(kind);
  if (is_other) return std::string(". It belongs into the layer \"") + (controller ? "objects" : "controllers") + "\".";
  if (isNumbered(kind)) return {};
  const Any kinds = Any::table();
  if (!controller) kinds.set("sprite", true);
  // The two tables differ in length and so in type; the span gives both branches a common one.
  for (const BuiltInKind& known : controller ? std::span<const BuiltInKind>(controller_kinds) : object_kinds)
    kinds.set(known.kind, true);
  // What the mod registered joins the candidates, so a slip in the name of a mod's own event is
  // recognised too.
  Any::of(Registry)[controller ? "controllers" : "events"].each(
      [&](const Any& id, const Any&) { kinds.set(id, true); });
  return utils::didYouMean(kind, kinds);
}

// "text1_2" is one of those that begin with "text", and "!flag" turns "flag" round.
static std::string plainName(const std::string& property) {
  // The start is 1 after a "!" and else 0. For "text1_2" the last other character is at 3, so 4
  // are kept: "text". A name of digits alone finds none, npos + 1 wraps to 0, and the result is
  // empty.
  const size_t start = property.starts_with('!');
  return property.substr(start, property.find_last_not_of("0123456789_") + 1 - start);
}

void warnOfUnreadProperties(const std::string& owner, const Properties& properties,
                            const std::set<std::string>& asked_for) {
  // Guesses are drawn from the absent names alone: whoever writes "musik" has left "music" unset.
  // If "music" is set as well, the odd property passes as the mod's own.
  const Any read = Any::table(), absent = Any::table();
  for (const std::string& name : asked_for) {
    read.set(plainName(name), true);
    if (properties[name].absent()) absent.set(plainName(name), true);
  }
  properties.each([&](const Any& key, const Any&) {
    const auto property = key.as<std::string>("");
    const std::string name = plainName(property);
    // A key that isn't a text, or that consists of digits, has an empty plain name and is passed
    // over.
    if (name.empty() || read[name]) return;
    const std::string guess = utils::ifMisspelt(name, absent);
    // A name that resembles nothing absent is not reported, since mods may keep properties of
    // their own in a map.
    if (!guess.empty() && !advice::isUsed(name))
      warnOfContent(owner + ": the property \"" + property + "\" is not one of the engine's" + guess);
  });
}

void warnOfMissingNames(Map& map) {
  for (Object* event : map.events) {
    // Events without a record, such as those made in code, have no properties to check and are
    // skipped by the test below.
    const auto record = Any::of(event)["data"].as<MapObject>();
    const BuiltInKind* kind = record ? findKind(object_kinds, lowerCase(record->objectKind())) : nullptr;
    // A mod may have claimed the kind for a class of its own, whose properties mean what they like.
    if (!kind || !script::invoke<bool>(event, "includes", Any::global(kind->class_name))) continue;
    // No break after a match, as the further rows of the same kind must run too.
    for (const auto& [checked_kind, check] : name_checks)
      if (checked_kind == kind->kind) check(NameCheck(map, *record));
  }
}
