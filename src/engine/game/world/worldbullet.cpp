/*
 * Carries a battle's bullet through its life on the map, from building its sprite and hitbox to
 * removing itself once it is far outside. Being added to a world sets the link that the battle,
 * map and fade checks read, and being removed from it clears that link. A touch becomes damage
 * only in a battle and while the soul's inv_timer is zero; the hit then sets that timer, which
 * holds off other bullets too.
 */
#include "engine/game/world/worldbullet.hpp"

#include "engine/colliders/hitbox.hpp"
#include "engine/core/state.hpp"
#include "engine/game/common/bulletsprite.hpp"
#include "engine/game/world/map.hpp"
#include "engine/game/world/overworldsoul.hpp"
#include "engine/game/world/world.hpp"
#include "engine/mods/registry.hpp"
#include "engine/objects/debuglines.hpp"

static constexpr double world_bullet_frame_time = 0.25;
static constexpr double world_bullet_margin = 100;  // how far beyond the map it may fly

void WorldBullet::init_(Number x, Number y, Any texture) {
  BASE(Object, init)(x, y);
  setOrigin(0.5, 0.5);
  setScale(2);
  if (texture) setSprite(texture, world_bullet_frame_time, true);
  // The box is the middle half of the size the bullet has now: a width of 16 gives 4 to 12.
  collider = script::make<Hitbox>(this, width / 4, height / 4, width / 2, height / 2);
}

Sprite* WorldBullet::setSprite_(Any texture, Number speed, std::optional<bool> loop, Function on_finished) {
  return replaceBulletSprite(*this, sprite, texture, speed, loop, on_finished);
}

bool WorldBullet::isBullet_(std::string id) {
  const Any wanted = Registry->getWorldBullet(id);
  return wanted && script::invoke<bool>(this, "includes", wanted);
}

void WorldBullet::onCollide_(Object& other) {
  OverworldSoul* soul = script::castTo<OverworldSoul>(&other);
  if (!soul || !world || !world->inBattle()) return;
  // While the soul's timer runs the party isn't hurt, but a bullet with destroy_on_hit is still
  // used up.
  if (soul->inv_timer == 0) onDamage(*soul);
  if (destroy_on_hit) remove();
}

void WorldBullet::onDamage_(OverworldSoul& soul) {
  const double amount = getDamage();
  // An amount of zero or less also leaves the soul's timer alone, so a harmless bullet gives no
  // protection from the next one.
  if (amount <= 0) return;
  world->hurtParty(amount);
  soul.inv_timer = inv_timer;
}

void WorldBullet::onAdd_(Object* parent) {
  BASE(Object, onAdd)(parent);
  // Under any other parent the bullet keeps the world it already had, such as the one spawnBullet
  // gives it.
  if (World* joined = script::castTo<World>(parent)) world = joined;
}

void WorldBullet::onRemove_(Object* parent) {
  BASE(Object, onRemove)(parent);
  if (parent == world) world = nullptr;
}

void WorldBullet::update_() {
  BASE(Object, update)();
  if (remove_offscreen && world && hasLeftTheMap()) remove();
}

bool WorldBullet::hasLeftTheMap() const {
  const Map& map = *world->map;
  const auto outside = [](double place, double size) {
    // On a map 640 wide, -100 and 740 still count as inside; only places beyond them are outside.
    return place < -world_bullet_margin || place > size + world_bullet_margin;
  };
  return outside(x, map.width * map.tile_width) || outside(y, map.height * map.tile_height);
}

Color WorldBullet::getDrawColor_() {
  const Color own = BASE(Object, getDrawColor)();
  return battle_fade && world ? own.faded(world->battle_alpha) : own;
}

void WorldBullet::draw_() {
  BASE(Object, draw)();
  if (DEBUG_RENDER && collider) collider->draw(1, 0, 0);
}

std::vector<std::string> WorldBullet::getDebugInfo_() {
  DebugLines lines{BASE(Object, getDebugInfo)()};
  lines.add("Damage", damage);
  lines.add("Destroy on hit", destroy_on_hit);
  lines.add("Fade with battles", battle_fade);
  lines.add("Remove when offscreen", remove_offscreen);
  return lines;
}

SCRIPT_CLASS(WorldBullet, Object) {}
