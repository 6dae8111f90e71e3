/*
 * Gives a container the looks, the sound and the words of a chest.
 */
#include "engine/game/world/events/treasurechest.hpp"

#include "engine/objects/sprite.hpp"

void TreasureChest::init_(Any at_x, Any at_y, Properties properties) {
  build(at_x, at_y, properties, "world/events/treasure_chest", {0, 8, 20, 12});
  setOrigin(0.5, 0.5);
}

const char* TreasureChest::openingSound() const { return "locker"; }
Container::Pages TreasureChest::emptyText() const { return {"* (The chest is empty.)"}; }

Container::Pages TreasureChest::foundText(const std::string& name) const {
  return {"* (You opened the treasure\nchest.)[wait:5]\n* (Inside was [color:yellow]" + name + "[color:reset].)"};
}

// Puts back the picture alone; no flag or other state is touched here.
void TreasureChest::closeAgain() { sprite->setFrame(closed_frame); }

// To scripts the base is Event, although the C++ class derives from Container.
SCRIPT_CLASS(TreasureChest, Event) { script::Any::global("TreasureChest").set("id", "chest"); }
