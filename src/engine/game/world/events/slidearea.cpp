/*
 * onCollide starts a slide and update ends it. The player's state and current_slide_area together
 * say whose slide it is, so an area ends only its own.
 */
#include "engine/game/world/events/slidearea.hpp"

#include "engine/assets/assets.hpp"
#include "engine/colliders/hitbox.hpp"
#include "engine/game/world/player.hpp"
#include "engine/game/world/world.hpp"

void SlideArea::init_(Any at_x, Any at_y, Any shape, Properties properties) {
  BASE(Event, init)(at_x, at_y, shape);
  lock_movement = properties.read<bool>("lock");
}

void SlideArea::onCollide_(Character& character) {
  Player* player = script::castTo<Player>(&character);
  // With y at 100 and a height of 40, a player whose last_y is 140 or more came from below and
  // doesn't slide.
  if (!player || !player->is_player || player->last_y >= y + height) return;
  if (player->state != Player::State::SLIDE) {
    if (checkAgainstWall(*player)) return;
    Assets->stopAndPlaySound("noise");
  }
  player->setState("SLIDE", Rest{false, lock_movement});
  player->current_slide_area = this;
}

bool SlideArea::checkAgainstWall_(Object& character) {
  constexpr double inset = 0.25, reach = 1.5;
  const Hitbox* box = script::castTo<Hitbox>(character.collider);
  if (!box) return false;
  // For a box 20 high at y 50, the probe starts at 50.25 and is 19.5 * 1.5 = 29.25 high: it ends
  // at 79.5, which is 9.5 below the box.
  Hitbox* probe = script::make<Hitbox>(character, box->x + inset, box->y + inset, box->width - 2 * inset,
                                       (box->height - 2 * inset) * reach);
  return std::get<bool>(home().checkCollision(*probe));
}

bool SlideArea::watch(Player& player) {
  const Cache cache;
  // Both conditions are needed: a player who still overlaps the area must not find it solid around
  // them.
  solid = player.y > y + height && !player.collidesWith(static_cast<Collider*>(collider));
  const bool sliding_here = player.state == Player::State::SLIDE && player.current_slide_area == this;
  return sliding_here && (solid || checkAgainstWall(player));
}

void SlideArea::update_() {
  Player* player = home().player;
  if (!player) return;
  if (watch(*player)) {
    player->setState("WALK");
    player->current_slide_area = nullptr;
  }
  BASE(Event, update)();
}

SCRIPT_CLASS(SlideArea, Event) {}
