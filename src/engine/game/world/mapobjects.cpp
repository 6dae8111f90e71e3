// From the objects of a map's layers to events, characters and controllers.
#include "engine/core/meanwhile.hpp"
#include "engine/core/report.hpp"
#include "engine/core/vantora.hpp"
#include "engine/game/game.hpp"
#include "engine/game/world/events/tileobject.hpp"
#include "engine/game/world/map.hpp"
#include "engine/game/world/mapkinds.hpp"
#include "engine/game/world/tileset.hpp"
#include "engine/game/world/world.hpp"
#include "engine/mods/advice.hpp"
#include "engine/mods/registry.hpp"

using script::Any;

namespace {

// What every object may say, whatever its kind.
struct LoaderOptions : Properties {
  // A script expression. Where it is given, flagcheck and flagvalue aren't looked at.
  PROPERTY(Text, cond)
  PROPERTY(Text, flagcheck)
  PROPERTY(Any, flagvalue)
  PROPERTY(Any, uid)
  PROPERTY(bool, usetile)
};

// What the loader writes on an object. Events and characters have these fields; anything else gets them.
struct LoadedObject : script::Table {
  KEY(Any, object_id)
  KEY(Any, unique_id)
  KEY(Any, data)
  KEY(script::Function, applyTileObject, nullptr)
};

// Gives the record its size and centre before anything is made from it. Its x and y stay as they
// are, even where a polygon reaches to the left of them or above.
void measureObject(Map& map, MapObject& record) {
  platform::Rect box{record.x(), record.y(), record.width(), record.height()};
  if (const auto polygon = record.polygon()) {
    // Corners are relative to the object's position, and that position always counts as part of
    // the box. Corners (0, 0), (40, -10) and (20, 30) span 0 to 40 and -10 to 30, so the size is
    // 40 by 40 and the centre lies at 20, 10 from the position.
    double left = 0, top = 0, right = 0, bottom = 0;
    for (MapPoint point : *polygon) {
      left = std::min(left, point.x());
      top = std::min(top, point.y());
      right = std::max(right, point.x());
      bottom = std::max(bottom, point.y());
    }
    box = {record.x() + left, record.y() + top, right - left, bottom - top};
  }
  record.width(box.width).height(box.height);
  // For a tile the centre comes from the rectangle it is drawn in. The record's own width and
  // height were written before this, and stay.
  if (record.gid()) std::tie(box.x, box.y, box.width, box.height) = map.getTileObjectRect(record);
  record.center_x(box.x + box.width / 2).center_y(box.y + box.height / 2);
}

// --- whether an object loads

Any objectOrGameFlag(const std::string& owner, const std::string& name) {
  // An own flag counts only while it is true. One that is false or unset lets the game's flag of
  // the same name speak.
  if (const Any own = game().getFlag(owner + ":" + name)) return own;
  return game().getFlag(name);
}

// Its names are the object's flags, else the game's, else globals.
bool conditionHolds(const std::string& condition, const std::string& owner) {
  // Called as __index, with the table and the missing name. The table is of no use here, and the
  // owner is bound beforehand.
  const auto lookUp = [](std::string owner, Any, std::string name) {
    const Any flag = objectOrGameFlag(owner, name);
    return flag ? flag : Any::global(name.c_str());
  };
  const Any metatable = script::table("__index", script::closure(lookUp, owner));
  // The table stays empty, so each name in the condition misses and goes through lookUp.
  const Any names = Any::global("setmetatable").call<Any>(Any::table(), metatable);
  // "not met" is compiled as "return not met", and holds while neither the object nor the game has
  // a true flag "met" and no such global exists. The "=" makes the script language show the name
  // as it is in its messages, and "t" admits source text only.
  const auto [expression, problem] = Any::global("load").call<std::tuple<script::Any, script::Any>>(
      "return " + condition, "=" + Properties::owner + ", cond", "t", names);
  // A condition that doesn't compile stops the loading with the message, rather than counting as
  // false.
  if (!expression) script::fail(nameFrom(problem));
  return bool(expression.call<Any>());
}

bool flagCheckHolds(const std::string& check, const Any& wanted, const std::string& owner) {
  const bool inverted = check.starts_with("!");
  // inverted serves as the number of characters to skip, 1 for the "!" and otherwise 0.
  const Any value = objectOrGameFlag(owner, check.substr(inverted));
  // With a flagvalue only equality counts: "!plot" with 3 loads the object unless plot is 3.
  if (!wanted.absent()) return (value == wanted) != inverted;
  // A number has to be above 0, though 0 is true in the script language. With plot at 0, "plot"
  // fails and "!plot" holds.
  return (value.isNumber() ? value.as<double>(0) > 0 : bool(value)) != inverted;
}

bool objectMayLoad(Map& map, const MapObject& record) {
  const LoaderOptions options{record.properties()};
  // The prefix of the object's own flags. It takes the uid property into account, so it must be
  // found before the first flag is read.
  const std::string owner = Map::uniqueIdOf(options.uid(), record.id(), &map).value_or("");
  // Comes first, so an object that has been put away for good stays away whatever its condition
  // says.
  if (game().getFlag(owner + ":dont_load")) return false;
  if (const auto condition = options.cond()) return conditionHolds(*condition, owner);
  if (const auto check = options.flagcheck()) return flagCheckHolds(*check, options.flagvalue(), owner);
  return true;
}

void placeObject(Map& map, Object& object, const MapObject& record, const MapLayer& layer, double depth) {
  const LoaderOptions options{record.properties()};
  // Added to where the object has put itself when it was made, since it knew only the record and
  // not the layer.
  object.x += layer.offsetx();
  object.y += layer.offsety();
  object.layer = depth;

  LoadedObject loaded = Any::of(object).to<LoadedObject>();
  // Ids that the object gave itself are left alone.
  if (!loaded.object_id()) loaded.object_id(Any::of(record.id()));
  if (!loaded.unique_id()) loaded.unique_id(options.uid());
  loaded.data(record);
  // Comes last, when position, depth, ids and data are all in place for it to use.
  if (record.gid() && options.usetile() && loaded.applyTileObject()) loaded.applyTileObject()(object, record, map);
}

// --- who makes it

// How the mod and its libraries are asked for an object, or for a controller.
struct KindSource {
  const char* function;  // of their main table; it answers the object, or true for none at all
  const char* classes;   // a table of classes by kind, in the same place
  Any (*registered)(const std::string& kind, const MapObject& record);
};

// Answers nothing if the table has no such kind, so that the search goes on.
Any fromClassTable(const Any& owner, const KindSource& source, const std::string& kind, const MapObject& record) {
  const Any classes = owner[source.classes];
  if (!classes.isTable() || !classes[kind]) return {};
  const Any made = classes[kind].call<Any>(record);
  // A class that answers nothing has still dealt with the record. Passing nothing on would let a
  // later source make a second object.
  return made ? made : Any(true);
}

// The object, true for none at all, or nothing where the engine's own kinds have their turn.
Any askContent(const KindSource& source, World* world, const std::string& kind, const MapObject& record) {
  const Any mod = Any::global("Mod");
  if (!mod.isTable()) return source.registered(kind, record);

  // The first answer wins: the mod's function, its classes, the registry, then each library in
  // turn. As the engine's own kinds come after all of these, content can replace them by using
  // their name.
  if (Any made = Vantora->modCall(source.function, world, kind, record)) return made;
  if (Any made = fromClassTable(mod, source, kind, record)) return made;
  if (Any made = source.registered(kind, record)) return made;

  const script::Function nextLibrary(Vantora->iterLibraries());
  // The iterator's first value is the library's key in Mod.libs, and the loop ends when it gives
  // nothing.
  while (const Any library = nextLibrary()) {
    if (Any made = Vantora->libCall(library, source.function, world, kind, record)) return made;
    if (Any made = fromClassTable(mod["libs"][library], source, kind, record)) return made;
  }
  return {};
}

Object* objectFromAnswer(Map& map, const Any& answer, const MapObject& record) {
  // loadObjects_ passes over a null object without a word, which is what "none at all" asks for.
  if (answer == Any(true)) return nullptr;
  if (Object* object = answer.object<Object>()) return object;
  script::fail(map.describe(record) + ": what is made for it must be an Object, not " + answer.kind());
}

// A bare shape may be there for `getShape`, as may one with properties where a script asks for shapes, reads the map's
// objects itself, or names it. Any other was meant to become something.
void warnOfUnknownKind(Map& map, const std::string& kind, const MapObject& record, bool controllers) {
  const std::string guess = guessKind(kind, controllers);
  bool has_properties = false;
  record.properties().each([&](const Any&, const Any&) { has_properties = true; });
  if (guess.empty() && !has_properties) return;
  // These uses excuse a kind that resembles nothing. A near miss is taken for a typo and goes on.
  for (const char* reader : {"getShape", "getShapes", "objects"})
    if (guess.empty() && advice::isUsed(reader)) return;
  // A script that names the kind itself excuses it, even if it resembles a known one.
  if (advice::isUsed(kind)) return;
  const std::string otherwise = std::string(". Name it like one of the engine's, or like a file of scripts/world/") +
                                (controllers ? "controllers." : "events.");
  warnOfContent(map.describe(record) + ": there is no kind of " + (controllers ? "controller" : "object") + " \"" +
                kind + "\", so it is left out" + (guess.empty() ? otherwise : guess));
}

}  // namespace

void Map::loadObjects_(MapLayer layer, double depth, Text layer_type) {
  const bool controllers = layer_type == "controllers";
  Object& parent = controllers ? *world->controller_parent : *world;
  // Set even before the first object, so that a layer which ends up with no events has an empty
  // list.
  events_by_layer.set(layer.name(), Array<Object*>());

  for (MapObject record : layer.objects()) {
    // Gathers the property names asked for while this one object is loaded. It must be declared
    // before noting, which points to it and so has to end first.
    std::set<std::string> asked_for;
    const Meanwhile reading(Properties::owner, describe(record));
    const Meanwhile noting(Properties::asked_for, &asked_for);
    // Has to come before the measuring, which needs the tile's rectangle.
    if (record.gid() && !std::get<Tileset*>(getTileset(*record.gid()))) {
      warn(describe(record) + ": its tile is in none of the map's tilesets. It is left out.");
      continue;
    }
    measureObject(*this, record);
    // Decided before anything is made, so an object that may not load never runs its own code.
    if (!objectMayLoad(*this, record)) continue;
    Object* object =
        controllers ? loadController(record.objectKind(), record) : loadObject(record.objectKind(), record);
    if (!object) continue;

    placeObject(*this, *object, record, layer, depth);
    // Must wait until the object is made and placed. The checks, the object's code and placeObject
    // all read properties, and an earlier call would take some of them for unread.
    warnOfUnreadProperties(describe(record), record.properties(), asked_for);
    // The object joins the world only once it has its depth, ids and data.
    parent.addChild(*object);
    events.add(object);
    events_by_name.add(record.name(), object);
    events_by_layer.add(layer.name(), object);
    if (const Number number = record.id()) {
      events_by_id.set(*number, object);
      // Keeps the highest id met so far: 3, 12, 7 leaves it at 12.
      next_object_id = std::max(next_object_id, *number);
    }
  }
}

// Content is asked with the kind as it is written, the engine's own kinds in lower case. What
// nobody knows becomes a tile object, so a record with a tile draws no warning.
Object* Map::loadObject_(std::string kind, MapObject record) {
  const auto registered = [](const std::string& kind, const MapObject& record) -> Any {
    return Registry->getEvent(kind) ? Registry->createEvent(kind, record) : Any();
  };
  if (const Any made = askContent({"loadObject", "Events", registered}, world, kind, record))
    return objectFromAnswer(*this, made, record);
  if (Object* made = makeBuiltInObject(*this, lowerCase(kind), record)) return made;
  if (!record.gid()) warnOfUnknownKind(*this, kind, record, false);
  return createTileObject(record);
}

// Goes the same way as loadObject_, but has no tile to fall back on: an unknown kind gives null,
// and loadObjects_ leaves it out.
Object* Map::loadController_(std::string kind, MapObject record) {
  const auto registered = [](const std::string& kind, const MapObject& record) -> Any {
    return Registry->getController(kind) ? Registry->createController(kind, record) : Any();
  };
  if (const Any made = askContent({"loadController", "Controllers", registered}, world, kind, record))
    return objectFromAnswer(*this, made, record);
  Object* made = makeBuiltInController(lowerCase(kind), record);
  if (!made) warnOfUnknownKind(*this, kind, record, true);
  return made;
}

Object* Map::getEvent_(Any id_or_name) {
  // Ids lead to one event, names to the first that was loaded under it. Null if there is none.
  return id_or_name.isNumber() ? events_by_id[id_or_name] : events_by_name.first(id_or_name).value_or(nullptr);
}

script::Array<Object*> Map::getEvents_(Text event_name) {
  if (!event_name) return Any::of(events).to<Array<Object*>>();
  const Array<Object*> named = events_by_name[*event_name].value_or(Array<Object*>());
  Array<Object*> present;  // only events leave the map's own list, in the next tick
  // An event without a parent has left the world, though the list by name may still hold it. If
  // one of three has gone, the caller gets a new list of two.
  for (Object* object : named)
    if (object->parent) present.add(object);
  return present.size() < named.size() ? present : named;  // a script may keep that one, and see it get shorter
}

void Map::forgetEvent(Object& event, const MapObject& record) {
  // Compared by identity, so others of the same name stay in the list.
  if (auto named = events_by_name[record.name()]) named->removeIf([&](Object* other) { return other == &event; });
  // Cleared only while it still leads to this event. Another may have taken the id since, and must
  // remain findable.
  if (record.id() && events_by_id[*record.id()] == &event) events_by_id.set(*record.id(), nullptr);
}
