#include "engine/game/common/boxes/shopbox.hpp"

#include "engine/assets/assets.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/drawing/graphics.hpp"
#include "engine/game/common/data/inventory.hpp"
#include "engine/game/game.hpp"

using script::Any;

static bool playerIsLeft() {
  const Any world = Any::of(game())["world"];
  if (!world || !world["camera"]) return false;
  Object* player = world["player"].object<Object>();
  return player && std::get<0>(player->localToScreenPos()) <= 320;
}

void Shopbox::init_() {
  BASE(Object, init)(playerIsLeft() ? 56 + 320 : 56, 220);
  setParallax(0, 0);
  box = script::make<UIBox>(0, 0, 201, 57);
  box->layer = -1;
  addChild(*box);
  font = Assets->getFont("main");
}

void Shopbox::draw_() {
  BASE(Object, draw)();
  const Any running = Any::of(game());
  Inventory* inventory = running["inventory"].object<Inventory>();
  const auto space = [&](const char* storage, const Any& fallback) {
    return std::to_string(inventory ? inventory->getFreeSpace(storage, fallback) : 0);
  };
  Graphics->setFont(*font);
  Draw->setColor(Any::global("PALETTE")["world_text"]);
  Graphics->print("$" + running.get<std::string>("money", "0"), -8, -12);
  Graphics->print("HELD SPACE: " + space("items", false), -8, 14);
  Graphics->print("STORAGE SPACE: " + space("storage", {}), -8, 40);
}

SCRIPT_CLASS(Shopbox, Object) {}
