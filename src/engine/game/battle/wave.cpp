/*
 * Performs one attack of a battle: it turns ids, textures or finished objects into things on
 * screen, keeps track of them, and records what arena and soul should be like. The short spawn
 * calls pass through their `To` forms, which enter what they place in `objects`, and bullets in
 * `bullets` as well; clear_ later works from `objects`. The setters store a wish and also apply it
 * to an arena or soul that is already there, so they serve both before and after those are made. A
 * current battle has to exist from init_ on.
 */
#include "engine/game/battle/wave.hpp"

#include "engine/assets/assets.hpp"
#include "engine/core/constants.hpp"
#include "engine/core/report.hpp"
#include "engine/game/battle/arena.hpp"
#include "engine/game/battle/battle.hpp"
#include "engine/game/battle/bullet.hpp"
#include "engine/game/battle/encounter.hpp"
#include "engine/game/battle/enemybattler.hpp"
#include "engine/game/battle/soul.hpp"
#include "engine/game/game.hpp"
#include "engine/mods/registry.hpp"
#include "engine/objects/sprite.hpp"
#include "engine/objects/timer.hpp"
#include "script/trace.hpp"
#include "utils/random.hpp"

using script::Any;
using script::make;

namespace {

// Tries the meanings in a fixed order: a finished bullet, a registered id, then a texture. An id
// therefore wins over a texture of the same name. `arguments` goes whole to a registered kind,
// while the texture form takes x and y off its front.
Bullet& bulletFrom(const Any& what, script::Rest arguments) {
  if (Bullet* ready = what.object<Bullet>()) return *ready;
  if (what.isText() && Registry->getBullet(what)) return Registry->createBullet(what, arguments).need<Bullet>();
  if (what.isText() && !Assets->getFramesOrTexture(what))
    warnOfName("a wave spawns \"" + what.to<std::string>() + "\", which is no bullet in battle/bullets and no sprite",
               what.to<std::string>(), Any::of(Registry)["bullets"]);
  const Object::Number x = arguments.take<Object::Number>("the bullet's x");
  const Object::Number y = arguments.take<Object::Number>("the bullet's y");
  return *make<Bullet>(x, y, what);
}

// One coordinate of the place that a wave's own spawnSoul asks for: an offset counts only where there is a start.
Object::Number soulStartOn(Object::Number given, Object::Number start, Object::Number offset) {
  // With a start of 300 and an offset of 10, no given value yields 310 and a given 100 yields 110.
  // Without a start, a given 100 stays 100 and the offset is dropped.
  return start ? given.value_or(*start) + offset.value_or(0) : given;
}

}  // namespace

void Wave::init_() {
  BASE(Object, init)();
  layer = ::layer("BATTLE_LAYERS", "above_bullets");
  // Read once here, so the battle must already have its encounter when a wave is made.
  encounter = game().battle->encounter;
  timer = make<Timer>();
  // As a child, the timer is driven by the base update, which is why an update that skips its
  // super call stops it.
  addChild(*timer);
}

void Wave::update_() {
  // Only `bullets` is pruned of what has lost its parent; `objects` keeps such entries until
  // clear_.
  bullets.removeIf([](Bullet* bullet) { return bullet && !bullet->parent; });
  BASE(Object, update)();
}

void Wave::finish() {
  finished = true;
  // A wave that was never active, or lasted less than a second, may not have had a chance to run
  // its timer, so it draws no warning.
  const bool had_its_turn = active && time >= 1;
  const bool waits = timer && !timer->timer.empty() && !timer->has_run;  // an update may also call the timer's itself
  const std::string line = had_its_turn && waits ? script::lineOfMethod(Any(this), "update") : "";
  if (!line.empty())
    warnOfContent(line + "this update doesn't call super.update(self), so the wave's timer stands still");
}

bool Wave::canEnd_() { return true; }
bool Wave::canDeepCopy_() { return false; }

// Enemies choose a wave by its id or by itself.
static Any nameOf(const Any& wave) {
  // A wave object with an id is reduced to that id, so it equals an enemy's choice given as text.
  // One without an id is compared as itself.
  const Wave* made = wave.object<Wave>();
  return made && made->id ? Any(made->id) : wave;
}

// Starts from the active enemies and strikes out those whose choice matches none of `waves`, so an
// enemy appears once even if several entries match.
std::vector<EnemyBattler*> Wave::attackersOf(const Array<Any>& waves) {
  std::vector<EnemyBattler*> enemies = game().battle->getActiveEnemies();
  std::erase_if(enemies, [&](EnemyBattler* enemy) {
    return std::ranges::none_of(waves, [&](const Any& wave) { return nameOf(wave) == nameOf(enemy->selected_wave); });
  });
  return enemies;
}

// A wave that nobody has chosen is performed by all who attack beside it.
std::vector<EnemyBattler*> Wave::getAttackers_() {
  // The wave's own choosers come first; only if there are none does the search widen to the waves
  // the battle is running.
  const std::vector<EnemyBattler*> own = attackersOf({this});
  return own.empty() ? attackersOf(Any::of(game().battle->waves).to<Array<Any>>()) : own;
}

// --- spawning

Bullet* Wave::spawnBullet_(Any bullet, Rest arguments) { return spawnBulletTo(nullptr, bullet, arguments); }

Bullet* Wave::spawnBulletTo_(Object* to, Any what, Rest arguments) {
  Bullet& bullet = bulletFrom(what, std::move(arguments));
  bullet.wave = this;
  // With several attackers one is picked at random per bullet; with none, the bullet keeps the
  // attacker it had.
  if (EnemyBattler* attacker = utils::anyOneOf(getAttackers())) bullet.attacker = attacker;
  bullets.add(&bullet);
  objects.add(&bullet);
  // An explicit parent replaces the one a bullet has. Without it, a bullet that already sits
  // somewhere stays there, and only a loose one joins the battle.
  if (to)
    bullet.setParent(to);
  else if (!bullet.parent)
    game().battle->addChild(bullet);
  // Comes last, so the hook finds wave, parent and list entries in place.
  bullet.onWaveSpawn(this);
  return &bullet;
}

Object* Wave::spawnSprite_(Any texture, Number x, Number y, Number at_layer) {
  return spawnSpriteTo(*game().battle, texture, x, y, at_layer);
}

Object* Wave::spawnSpriteTo_(Object& to, Any texture, Number x, Number y, Number at_layer) {
  Sprite& sprite = *make<Sprite>(texture, x, y);
  sprite.setOrigin(0.5, 0.5);
  sprite.setScale(2);
  sprite.layer = at_layer.value_or(::layer("BATTLE_LAYERS", "above_arena"));
  return spawnObjectTo(to, sprite);
}

Object* Wave::spawnObject_(Object& object, Number x, Number y) { return spawnObjectTo(*game().battle, object, x, y); }

// Any object may have a `wave` and an onWaveSpawn, whatever its class.
Object* Wave::spawnObjectTo_(Object& to, Object& object, Number x, Number y) {
  // One coordinate is enough to cause a move; with neither, the object stays where it was put.
  if (x || y) object.setPosition(x, y);
  Any(&object).set("wave", this);
  to.addChild(object);
  objects.add(&object);
  if (const Any reaction = Any(&object)["onWaveSpawn"]) reaction.call(object, this);
  return &object;
}

// What a bullet spawns as it is removed is reached in the same walk.
void Wave::clear_() {
  // Objects without a parent have gone already and are passed over.
  for (Object* object : objects)
    if (object->parent) object->remove();
  bullets.clear();
  objects.clear();
}

// --- arena and soul

void Wave::setArenaPosition_(Number x, Number y) {
  arena_x = x;
  arena_y = y;
  // An absent coordinate is stored as absent, yet leaves the live arena where it is on that axis.
  if (Arena* arena = game().battle->arena) arena->setPosition(x.value_or(arena->x), y.value_or(arena->y));
}

void Wave::setArenaOffset_(Number x, Number y) {
  const auto [center_x, center_y] = Arena::defaultCenter();
  // The stored wish counts from the default centre, while a live arena moves on from where it
  // stands.
  arena_x = center_x + x.value_or(0);
  arena_y = center_y + y.value_or(0);
  if (Arena* arena = game().battle->arena) arena->move(x, y);
}

void Wave::setArenaSize_(double wide, Number high) {
  arena_width = wide;
  // One number makes a square: 142 alone gives 142 by 142.
  arena_height = high.value_or(wide);
  if (Arena* arena = game().battle->arena) arena->setSize(arena_width, arena_height);
}

void Wave::setArenaShape_(Rest points) {
  platform::Points corners;
  for (const Any& point : points) corners.push_back(point.to<platform::Point>("a corner of the arena"));
  arena_shape = corners;
  if (Arena* arena = game().battle->arena) arena->setShape(corners);
}

void Wave::setArenaRotation_(double angle) {
  arena_rotation = angle;
  if (Arena* arena = game().battle->arena) arena->rotation = angle;
}

void Wave::setSoulPosition_(Number x, Number y) {
  soul_start_x = x;
  soul_start_y = y;
  if (Soul* soul = game().battle->soul) soul->setExactPosition(x.value_or(soul->x), y.value_or(soul->y));
}

void Wave::setSoulOffset_(Number x, Number y) {
  soul_offset_x = x;
  soul_offset_y = y;
  if (Soul* soul = game().battle->soul) soul->move(x, y);
}

void Wave::spawnSoul_(Number x, Number y) {
  // Cleared first, so the battle isn't asked for a second soul.
  spawn_soul = false;
  Battle& battle = *game().battle;
  x = soulStartOn(x, soul_start_x, soul_offset_x);
  y = soulStartOn(y, soul_start_y, soul_offset_y);
  // The centre steps in only when both coordinates are absent; a single one is passed on with the
  // other left empty.
  if (!x && !y) std::tie(x, y) = battle.arena ? battle.arena->getCenter() : Arena::defaultCenter();
  battle.spawnSoul(x, y);
}

SCRIPT_CLASS(Wave, Object) {}
