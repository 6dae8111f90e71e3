/*
 * Gives a bullet its picture and hitbox, turns a touch into damage, and removes it once it has hit
 * or flown away. A touch enters through onCollide, which asks onDamage only while the soul's
 * inv_timer is 0; onDamage then hurts the battle's targets and restarts that timer.
 */
#include "engine/game/battle/bullet.hpp"

#include "engine/colliders/hitbox.hpp"
#include "engine/core/constants.hpp"
#include "engine/core/state.hpp"
#include "engine/game/battle/battle.hpp"
#include "engine/game/battle/enemybattler.hpp"
#include "engine/game/battle/soul.hpp"
#include "engine/game/battle/wave.hpp"
#include "engine/game/common/bulletsprite.hpp"
#include "engine/game/game.hpp"
#include "engine/mods/registry.hpp"
#include "engine/objects/sprite.hpp"

using script::Any;

void Bullet::init_(Number x, Number y, Any texture) {
  BASE(Object, init)(x, y);
  layer = ::layer("BATTLE_LAYERS", "bullets");
  setOrigin(0.5, 0.5);
  setScale(2);
  if (texture) setSprite(texture, 0.25, true);
  // Measured from the picture, so setSprite must come first: 16 by 16 gives a box of 8 by 8 at 4,
  // 4.
  collider = script::make<Hitbox>(this, width / 4, height / 4, width / 2, height / 2);
}

Any Bullet::getTarget_() { return attacker && attacker->current_target ? attacker->current_target.get() : Any("ANY"); }

// A set damage wins, even 0. Otherwise an attack of 8 gives 40, and no attacker gives 0.
double Bullet::getDamage_() {
  constexpr double damage_per_attack = 5;
  return damage.value_or(attacker ? attacker->attack * damage_per_attack : 0);
}

Any Bullet::onDamage_(Soul& soul) {
  const double amount = getDamage();
  // A harmless hit leaves the soul's timer alone, so another bullet can still hurt it.
  if (amount <= 0) return Any::table();
  const Any battlers = game().battle->hurt(amount, false, getTarget());
  soul.inv_timer = inv_timer;
  soul.onDamage(this, amount);
  return battlers;
}

void Bullet::onCollide_(Soul& soul) {
  if (soul.inv_timer == 0) onDamage(soul);
  if (destroy_on_hit) remove();
}

Sprite* Bullet::setSprite_(Any texture, Number speed, std::optional<bool> loop, Function on_finished) {
  return replaceBulletSprite(*this, sprite, texture, speed, loop, on_finished);
}

bool Bullet::isBullet_(std::string id) {
  const Any kind = Registry->getBullet(id);
  return kind && script::invoke<bool>(this, "includes", kind);
}

void Bullet::update_() {
  BASE(Object, update)();
  if (remove_offscreen && isOffscreen()) remove();
}

// A bullet of 10 by 20 may be 30 beyond any edge before it counts as gone.
bool Bullet::isOffscreen() {
  const double margin = width + height;
  const auto [at_x, at_y] = getScreenPos();
  return at_x < -margin || at_y < -margin || at_x > SCREEN_WIDTH + margin || at_y > SCREEN_HEIGHT + margin;
}

void Bullet::draw_() {
  BASE(Object, draw)();
  if (DEBUG_RENDER && collider) collider->draw(1, 0, 0);
}

SCRIPT_CLASS(Bullet, Object) {}
