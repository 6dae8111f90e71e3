/*
 * Counts down the time in which the soul can't be hurt, tests the stage's bullets against its
 * circle, and then sets its blinking and its place, in this order in each tick. A touch is passed
 * on to the bullet's own onCollide. The world is taken from the parent and forgotten when the soul
 * leaves it; without one the soul keeps its place and alpha. How far it shows depends on the
 * player's battle_alpha.
 */
#include "engine/game/world/overworldsoul.hpp"

#include "engine/colliders/circlecollider.hpp"
#include "engine/core/state.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/game.hpp"
#include "engine/game/world/player.hpp"
#include "engine/game/world/world.hpp"
#include "engine/game/world/worldbullet.hpp"
#include "engine/objects/stage.hpp"
#include "utils/maths.hpp"

static constexpr double world_soul_radius = 8;
static constexpr double world_soul_blink = 4.0 / 30;  // seconds in each colour

void OverworldSoul::init_(Number x, Number y) {
  BASE(Object, init)(x, y);
  setColor(1, 0, 0);
  alpha = 0;
  debug_rect = Array<double>{-world_soul_radius, -world_soul_radius, 2 * world_soul_radius, 2 * world_soul_radius};
  collider = script::make<CircleCollider>(this, 0, 0, world_soul_radius);

  sprite = script::make<Sprite>("player/heart_dodge");
  sprite->setOrigin(0.5, 0.5);
  // Hidden until the first update sets it to 1; from then on updatePlace governs the soul's own
  // alpha.
  sprite->alpha = 0;
  sprite->inherit_color = true;
  addChild(*sprite);
}

bool OverworldSoul::canDebugSelect_() { return alpha > 0 && BASE(Object, canDebugSelect)(); }

void OverworldSoul::onAdd_(Object* parent) {
  BASE(Object, onAdd)(parent);
  if (World* joined = script::castTo<World>(parent)) world = joined;
}

void OverworldSoul::onRemove_(Object* parent) {
  BASE(Object, onRemove)(parent);
  if (parent == world) world = nullptr;
}

void OverworldSoul::onCollide_(Object& other) {
  if (WorldBullet* bullet = script::castTo<WorldBullet>(&other)) bullet->onCollide(*this);
}

void OverworldSoul::update_() {
  inv_timer = utils::approach(inv_timer, 0, DT);
  sprite->alpha = 1;
  touchBullets();
  updateFlashing();
  if (world) updatePlace();
  BASE(Object, update)();
}

// A hit may end the game, and take the world off the stage.
void OverworldSoul::touchBullets() {
  if (!stage || !collider) return;
  const Cache cache;
  // The list is fetched once, so the stage is tested again for each bullet: a hit may have cleared
  // it.
  for (WorldBullet* bullet : stage->getAll<WorldBullet>())
    if (stage && bullet->collidesWith(Target(collider))) onCollide(*bullet);
}

void OverworldSoul::updateFlashing() {
  inv_flash_timer = inv_timer > 0 ? inv_flash_timer + DT : 0;
  // Odd intervals are dark: 0.2 seconds in, 0.2 / 0.133 rounds down to 1 and the shade is 0.5; at
  // 0.3 it rounds down to 2, and the shade is 1.
  const double shade = std::fmod(std::floor(inv_flash_timer / world_soul_blink), 2) == 1 ? 0.5 : 1;
  sprite->setColor(shade, shade, shade);
}

void OverworldSoul::updatePlace() {
  // Starting from the carrier in each tick keeps the blend below from adding up over time. Without
  // a carrier's figure it starts from the last place.
  if (PartyMember* carrier = game().getSoulPartyMember())
    if (Character* figure = world->getPartyCharacterInParty(carrier)) std::tie(x, y) = figure->soulPoint();

  Player* player = world->player;
  alpha = player ? std::max(0.0, player->battle_alpha * 2) : 0;
  if (alpha == 0) return;
  const auto [goal_x, goal_y] = player->soulPoint();
  // The factor reaches 1 at a battle_alpha of 1/3, while alpha gets to 1 only at 0.5.
  std::tie(x, y) = utils::lerpPoint(x, y, goal_x, goal_y, alpha * 1.5);  // there before it is opaque
}

void OverworldSoul::draw_() {
  BASE(Object, draw)();
  if (DEBUG_RENDER && collider) collider->draw(0, 1, 0);
}

SCRIPT_CLASS(OverworldSoul, Object) {}
