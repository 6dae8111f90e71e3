/*
 * Draws the party's money and free space over a box that is placed once, at init, opposite the
 * player. The figures are read anew at each draw, so a sale shows at once.
 */
#include "engine/game/common/boxes/shopbox.hpp"

#include "engine/assets/assets.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/drawing/graphics.hpp"
#include "engine/game/common/data/inventory.hpp"
#include "engine/game/game.hpp"
#include "engine/game/world/player.hpp"
#include "engine/game/world/world.hpp"
#include "utils/texts.hpp"

using script::Any;

static bool playerIsLeft() {
  const World* world = game().world;
  // Without world, camera or player this is false, which puts the panel on the left.
  return world && world->camera && world->player && std::get<0>(world->player->localToScreenPos()) <= 320;
}

void Shopbox::init_() {
  // The player at screen x 200 counts as left and sends the panel to 376; at 400 it stands at 56.
  BASE(Object, init)(playerIsLeft() ? 56 + 320 : 56, 220);
  setParallax(0, 0);
  box = script::make<UIBox>(0, 0, 201, 57);
  box->layer = -1;
  addChild(*box);
  font = Assets->getFont("main");
}

void Shopbox::draw_() {
  BASE(Object, draw)();
  Inventory* inventory = game().inventory;
  const auto space = [&](const char* storage, const Any& fallback) {
    // No inventory reads as 0 free.
    return std::to_string(inventory ? inventory->getFreeSpace(storage, fallback) : 0);
  };
  Graphics->setFont(*font);
  Draw->setColor(Any::global("PALETTE")["world_text"]);
  Graphics->print("$" + utils::numberText(game().money), -8, -12);
  Graphics->print("HELD SPACE: " + space("items", false), -8, 14);
  Graphics->print("STORAGE SPACE: " + space("storage", {}), -8, 40);
}

SCRIPT_CLASS(Shopbox, Object) {}
