/*
 * Gives a character's look out piece by piece, with a fallback wherever content has left a field
 * empty. The lookups by sprite name go through `entry`, so a missing table and a missing name both
 * come out as absent. `parseSpriteOptions` makes the names for those lookups: a sprite tries them
 * in turn, and the first that has an entry wins.
 */
#include "engine/game/common/data/actor.hpp"

#include "engine/assets/assets.hpp"
#include "engine/game/common/data/actorsprite.hpp"
#include "engine/mods/registry.hpp"
#include "utils/colors.hpp"
#include "utils/geometry.hpp"

using script::Any;

// Takes an actor, the id of one (which makes a new actor) or nil. Null comes back for nil alone;
// anything else that is no actor fails with a script error.
Actor* Actor::from(const Any& actor) {
  if (actor.absent()) return nullptr;
  Actor* found = (actor.isText() ? Registry->createActor(actor) : actor).object<Actor>();
  if (!found) script::fail("an actor or the id of one belongs here, not " + actor.kind());
  return found;
}

void Actor::init_() {
  Any::of(this).set("default", "");
  soul_offset = std::vector<double>{10, 24};
  color = std::vector<double>{1, 0, 0};
  for (script::Value* map : {&talk_sprites, &flip_sprites, &mirror_sprites, &animations, &offsets}) *map = Any::table();
  // Up and down change places, since a mirror shows the back of whoever faces it; left and right
  // stay as they are.
  const Any mirrored = mirror_sprites;
  mirrored.set("walk/down", "walk/up");
  mirrored.set("walk/up", "walk/down");
  mirrored.set("walk/left", "walk/left");
  mirrored.set("walk/right", "walk/right");
}

static Any entry(const Any& map, const Any& sprite) { return map ? map[sprite] : Any(); }

std::tuple<Actor::Number, Actor::Number> Actor::getSize_() { return {getWidth(), getHeight()}; }

// Each missing entry falls back by itself: with a size of 20 by 40, a hitbox of {2, 30} gives {2,
// 30, 20, 40}.
Actor::Four Actor::getHitbox_() {
  const double w = getWidth().value_or(0), h = getHeight().value_or(0);
  const Any box = hitbox;
  if (!box) return {0, 0, w, h};
  return {box.get(1, 0.0), box.get(2, 0.0), box.get(3, w), box.get(4, h)};
}

Actor::Pair Actor::getSoulOffset_() { return utils::unpackPoint(soul_offset); }
Actor::Pair Actor::getPortraitOffset_() { return utils::unpackPoint(portrait_offset); }
Actor::Pair Actor::getMinifaceOffset_() { return utils::unpackPoint(miniface_offset); }
Color Actor::getColor_() { return utils::colorOf(color, {1, 0, 0}); }

std::string Actor::getDefault_() {
  if (const Text anim = getDefaultAnim()) return *anim;
  if (const Text sprite = getDefaultSprite()) return *sprite;
  return Any::of(this).get<std::string>("default", "");
}

// `flip` holds for all sprites and hides the table.
Any Actor::getFlipDirection_(Any sprite) { return flip ? Any(*flip) : entry(flip_sprites, sprite); }
bool Actor::hasTalkSprite_(Any sprite) { return !entry(talk_sprites, sprite).absent(); }
double Actor::getTalkSpeed_(Any sprite) { return entry(talk_sprites, sprite).as(0.25); }
Any Actor::getAnimation_(Any name) { return entry(animations, name); }
Any Actor::getMirrorSprite_(Any sprite) { return entry(getMirrorSprites(), sprite); }
bool Actor::hasOffset_(Any sprite) { return !entry(offsets, sprite).absent(); }
Actor::Pair Actor::getOffset_(Any sprite) { return utils::unpackPoint(entry(offsets, sprite)); }

ActorSprite* Actor::createSprite_() { return script::make<ActorSprite>(this); }

// With the folder "hero", "hero/walk/down_1" gives "walk/down_1", then "walk/down" if it is a
// frame of that animation, then "walk". The order matters, since callers stop at the first name
// that has an entry.
script::Array<std::string> Actor::parseSpriteOptions_(std::string full_sprite, bool ignore_frames) {
  const std::string folder = getSpritePath(), prefix = folder + "/";
  const bool inside = full_sprite.starts_with(prefix);
  if (!inside && !folder.empty()) return {""};

  Array<std::string> options{inside ? full_sprite.substr(prefix.size()) : full_sprite};
  const auto add = [&](const std::string& name) {
    if (name.starts_with(prefix)) options.add(name.substr(prefix.size()));
  };
  if (!ignore_frames) {
    const Any frames = std::get<0>(Assets->getFramesFor(full_sprite));
    // The name without its frame number replaces the full one, as the endings below would not
    // match "down_1".
    if (frames) add(full_sprite = frames.as<std::string>(""));
  }
  for (const char* direction : {"left", "right", "up", "down"})
    for (const char* separator : {"_", "/"}) {
      const std::string ending = std::string(separator) + direction;
      if (full_sprite.ends_with(ending)) add(full_sprite.substr(0, full_sprite.size() - ending.size()));
    }
  return options;
}

SCRIPT_CLASS(Actor) {}
