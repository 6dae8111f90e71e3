/*
 * Divides its area into cells that light up under a character and then fade. init_ fills two lists
 * in the same order, and updating and drawing both rely on a cell having one index in both. The
 * colliders also form the group that serves as the object's own collider.
 */
#include "engine/game/world/events/magicglass.hpp"

#include "engine/assets/assets.hpp"
#include "engine/colliders/collidergroup.hpp"
#include "engine/colliders/hitbox.hpp"
#include "engine/core/state.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/game/game.hpp"
#include "engine/game/world/character.hpp"
#include "engine/objects/stage.hpp"

namespace {

constexpr double glass_cell = 40;
constexpr double glass_fading = 0.125;  // of what is left, in a frame
constexpr double most_glass_cells = 10'000;

}  // namespace

void MagicGlass::init_(Any at_x, Any at_y, Any shape) {
  BASE(Event, init)(at_x, at_y, shape);
  texture = Assets->getTexture("world/events/magical_glass");
  // What is left over gets no glass: a width of 100 makes two columns.
  tiles_x = std::floor(width / glass_cell);
  tiles_y = std::floor(height / glass_cell);
  // With no rows the product would be 0 however many columns there are, and the loop would still
  // go through them.
  if (tiles_x * std::max(1.0, tiles_y) > most_glass_cells) script::fail("this magic glass is too large: divide it");

  for (int column = 0; column < tiles_x; ++column)
    for (int row = 0; row < tiles_y; ++row) {
      glass_colliders.add(script::make<Hitbox>(this, column * glass_cell, row * glass_cell, glass_cell, glass_cell));
      tile_alphas.add(0);
    }
  collider = script::make<ColliderGroup>(this, glass_colliders);
}

void MagicGlass::updateCells() {
  const Cache cache;
  const std::vector<Character*> walkers = game().stage->getAll<Character>();
  lua_Integer cell = 0;
  for (Collider* glass : glass_colliders) {
    ++cell;
    const bool touched = std::ranges::any_of(walkers, [&](Character* walker) { return walker->collidesWith(glass); });
    // An untouched cell goes from 1 to 0.875 and then to about 0.766, at one frame each.
    tile_alphas.set(cell, touched ? 1 : utils::lerp(tile_alphas[cell], 0, glass_fading * DTMULT));
  }
}

void MagicGlass::update_() {
  updateCells();
  BASE(Event, update)();
}

void MagicGlass::draw_() {
  const Color tint = getDrawColor();
  lua_Integer cell = 0;
  for (Collider* glass : glass_colliders) {
    const Color shown = tint.faded(tile_alphas[++cell]);
    // The fading only comes near 0, so this is what ends the drawing: less than half a step of 255
    // can't be seen.
    if (shown.a < 0.5 / 255) continue;
    Draw->setColor(shown);
    Draw->draw(static_cast<Texture*>(texture), glass->x, glass->y, 0, 2, 2);
  }
  Draw->setColor(tint);
  BASE(Event, draw)();
}

SCRIPT_CLASS(MagicGlass, Event) {}
