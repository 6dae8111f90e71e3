// How a map comes into the world: at once or behind a fade, with its music and its border.
#include "engine/assets/music.hpp"
#include "engine/core/constants.hpp"
#include "engine/core/events.hpp"
#include "engine/game/game.hpp"
#include "engine/game/world/follower.hpp"
#include "engine/game/world/map.hpp"
#include "engine/game/world/ui/healthbar.hpp"
#include "engine/game/world/world.hpp"
#include "engine/mods/registry.hpp"
#include "engine/objects/camera.hpp"
#include "engine/objects/fader.hpp"
#include "engine/objects/rectangle.hpp"

using script::Any;
using script::Rest;

namespace {

// What follows the map among the arguments of loadMap.
struct MapArrival {
  Any place = "spawn";  // a marker's name, or {x, y}
  Any facing;
  Any callback;
  Rest for_map;

  explicit MapArrival(Rest arguments) {
    arguments.erase(std::ranges::find_if(arguments, &Any::absent), arguments.end());
    if (arguments.first().isText())
      place = arguments.take<Any>("the marker");
    else if (arguments.first().isNumber())
      place = script::Array<double>{arguments.take<double>("x"), arguments.take<double>("y")};
    facing = arguments.take<Any>("the facing");
    callback = arguments.take<Any>("the callback");
    for_map = arguments;
  }
};

void removeTransientChildren(Object& parent) {
  for (Object* child : parent.children.copy())
    if (child->parent == &parent && !Any(child)["persistent"]) parent.removeChild(*child);
}

// Mods may have another border or other music for a map than it names itself.
Any askModAbout(Map& map, const char* event, const Any& own) {
  const Any answer = callEvent(event, map, own).first();
  return answer ? answer : own;
}

void showBorderOf(Map& map, bool changes_worlds) {
  if (const Any border = map.getBorder(changes_worlds)) game().setBorder(askModAbout(map, "onMapBorder", border));
}

// Stopped alone it could resume, which shops and fades ask for when they end. What a scene plays next is heard in full.
void forgetTrack(MusicHandler& music) {
  if (music.isPlaying()) music.stop();
  music.source = nullptr;
  music.setVolume(1);
}

Any musicOfMap(Map& map) { return askModAbout(map, "onMapMusic", Any(map.music)); }

// An empty map has no id, and a game without a map goes back to the menu.
void needMap(const Any& map) {
  if (!map.isText() && !map.isTable())
    script::fail("there is no map to load: the first argument is " + map.kind() + ", not a map's id");
}

bool isUnregistered(const Any& map) { return map.isText() && !Registry->getMap(map) && !Registry->getMapData(map); }

}  // namespace

// --- at once

void World::loadMap_(Any next, Rest arguments) {
  needMap(next);
  const MapArrival arrival(arguments);
  // A mod's own createMap or setupMap may know that id. If none does, the error comes before the party has lost the map
  // that it is on.
  if (isUnregistered(next) && !script::isReplaced(*this, setupMap_number)) next = makeMap(next, arrival.for_map);
  if (game().fader) game().fader->forgetDisplaced();  // a door that it was to open
  if (map) map->onExit();
  setupMap(next, arrival.for_map);

  if (map->hasMarker("spawn")) {
    const auto [spawn_x, spawn_y] = map->getMarker("spawn");
    camera->setPosition(spawn_x, spawn_y);
  }
  spawnParty(arrival.place, std::optional<Array<Any>>(), std::optional<Array<Any>>(), arrival.facing);
  setState(State::GAMEPLAY);

  for (Object* event : map->events) callState(event, "postLoad");
  map->onEnter();
  if (arrival.callback) arrival.callback.call(map);
}

void World::setupMap_(Any next, Rest arguments) {
  removeTransientChildren(*this);
  removeTransientChildren(*controller_parent);
  updateChildList();  // events take their leave of the old map
  healthbar = nullptr;
  if (menu && !menu->parent) menu = nullptr;
  followers.clear();
  forgetRemovedBullets();
  game().encounter_enemies = Array<Any>();  // they would keep their map, and the battle that they were in
  camera->resetModifiers(true);
  camera->setAttached(true, true);

  map = makeMap(next, arguments);
  map->load();
  const bool changes_worlds = map->light != game().isLight();
  game().setLight(map->light);
  takeSizeOfMap();
  resetBattle();

  showBorderOf(*map, changes_worlds);
  if (!map->keep_music) transitionMusic(musicOfMap(*map));
}

Map* World::makeMap(const Any& wanted, const Rest& arguments) {
  if (Map* made = wanted.object<Map>()) return made;
  if (wanted.isText()) return &Registry->createMap(wanted, this, arguments).need<Map>();
  return script::make<Map>(this, wanted ? wanted : Any(), arguments);
}

void World::takeSizeOfMap() {
  width = map->width * map->tile_width;
  height = map->height * map->tile_height;
}

void World::resetBattle() {
  battle_fader = script::make<Rectangle>(0, 0, *SCREEN_WIDTH, *SCREEN_HEIGHT);
  battle_fader->setParallax(0, 0);
  battle_fader->setColor(0, 0, 0, 0);
  battle_fader->layer = map->battle_fader_layer;
  battle_fader->debug_select = false;
  addChild(*battle_fader);
  in_battle = in_battle_area = false;
  battle_alpha = 0;
}

// --- behind a fade

void World::mapTransition_(Any next, Rest arrival) {
  needMap(next);
  if (next.isText()) {
    Map& preview = Registry->createMap(next).need<Map>();  // never loaded
    if (!preview.keep_music) transitionMusic(musicOfMap(preview), true);
    showBorderOf(preview, preview.light != game().isLight());
  }
  fadeInto(closure([this](Any next, Rest arrival) { loadMap(next, arrival); }, next, arrival));
}

void World::shopTransition_(Any shop, Any options) {
  if (!shop) script::fail("Attempt to enter shop with nil shop");  // once it is dark, no line of the mod runs
  fadeInto(closure([](Any shop, Any options) { game().enterShop(shop, options); }, shop, options));
}

void World::fadeInto_(Function callback) {
  putMenuAway();
  setState(State::FADING);
  const auto lead = [this](Function callback) {
    try {
      if (callback) callback();
    } catch (...) {  // the player stays here
      if (state == State::FADING) setState(menu ? State::MENU : State::GAMEPLAY);
      throw;
    }
  };
  game().fader->transition(closure(lead, callback));
  game().fader->secure();
}

void World::transitionMusic_(Any next, bool fade_out) {
  constexpr double fade_time = 10.0 / 30;
  const Any request = next.isTable() ? next : Any(Array<Any>{next});
  const std::string track = request[1] ? request[1].to<std::string>("the music's name") : "";
  const double volume = request.get(2, 1.0);
  const bool playing = music->isPlaying();

  if (playing && !track.empty() && music->current == track)
    music->fade(volume, fade_time);
  else if (playing && fade_out)
    music->fade(0, fade_time, closure([](MusicHandler& faded) { forgetTrack(faded); }, music));
  else if (!fade_out && track.empty())
    forgetTrack(*music);
  else if (!fade_out)
    music->play(track, volume, request.get(3, 1.0));
}

// --- what the map holds

double World::parseLayer_(Any name) {
  if (name.isNumber()) return name.to<double>();
  if (!name) return map->object_layer;
  if (const auto depth = Any::global("WORLD_LAYERS")[name].as<double>()) return *depth;
  return map->layers[name].value_or(map->object_layer);
}

Object* World::getEvent_(Any id) { return map->getEvent(id); }
script::Array<Object*> World::getEvents_(Map::Text name) { return map->getEvents(name); }
