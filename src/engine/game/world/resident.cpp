/*
 * Gives events and characters their world, their saved flags and the shaking and flashing of their
 * sprite. Flags go to the game under an id built from unique_id, object_id and the map of origin,
 * so that map has to be settled when the resident first joins a world.
 */
#include "engine/game/world/resident.hpp"

#include "engine/game/game.hpp"
#include "engine/game/world/map.hpp"
#include "engine/game/world/world.hpp"
#include "engine/objects/sprite.hpp"

void Resident::settleIn(World& joined) {
  world = &joined;
  // Only the first map is kept, and only for something with an object_id.
  if (object_id && !origin_) origin_ = joined.map;
}

World& Resident::home() { return world ? *world : *game().world; }

// --- flags

Resident::Text Resident::getUniqueID_() {
  Map* map = origin_;
  // home() needs a world to exist, so this is tested first.
  if (!map && (world || game().world)) map = home().map;
  return Map::uniqueIdOf(unique_id, object_id, map);
}

void Resident::setFlag_(std::string flag, Any value) {
  if (const Text id = getUniqueID()) game().setFlag(*id + ":" + flag, value);
}

script::Any Resident::getFlag_(std::string flag, Any otherwise) {
  const Text id = getUniqueID();
  return id ? game().getFlag(*id + ":" + flag, otherwise) : otherwise;
}

// --- shaking and flashing

void Resident::shakeSelf_(Number across, Number down, Number friction, Number delay) {
  // Calls Object's version directly; going through shake would lead back here when there is no
  // sprite.
  BASE(Object, shake)(across, down, friction, delay);
}

void Resident::stopShakeSelf_() { BASE(Object, stopShake)(); }

void Resident::shake_(Number across, Number down, Number friction, Number delay) {
  if (Sprite* shaken = ownSprite()) return shaken->shake(across, down, friction, delay);
  shakeSelf(across, down, friction, delay);
}

void Resident::stopShake_() {
  if (Sprite* shaken = ownSprite()) return shaken->stopShake();
  stopShakeSelf();
}

Object* Resident::flash_(Sprite* flashed, Number offset_x, Number offset_y, Number flash_layer) {
  if (!flashed) flashed = ownSprite();
  if (!flashed) script::fail("it has no sprite to flash: give it one with setSprite, or name one");
  return flashed->flash(offset_x, offset_y, flash_layer);
}
