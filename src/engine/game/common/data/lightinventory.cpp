/*
 * Keeps the light world's items in three storages and sends dark ones on to the game's dark
 * inventory. Adding and giving both look at the item's light field first; the way to the dark
 * inventory, getDarkInventory, also puts a ball of junk here if none is held. convertToDark moves
 * the stored dark items into a new inventory before it converts the light ones.
 */
#include "engine/game/common/data/lightinventory.hpp"

#include "engine/core/events.hpp"
#include "engine/game/common/data/darkinventory.hpp"
#include "engine/game/game.hpp"
#include "script/answered.hpp"

using script::Any;

void LightInventory::init_() {
  BASE(Inventory, init)();
  for (const char* type : {"item", "key", "weapon", "armor"}) storage_for_type.set(type, "items");
  storage_enabled = false;
  convert_order = {"items", "box_a", "box_b"};
}

void LightInventory::clear_() {
  BASE(Inventory, clear)();
  addStorages(
      {{"items", 8, true, "INVENTORY", "box_a"}, {"box_a", 10, true, "BOX", "box_b"}, {"box_b", 10, true, "BOX"}});
  callEvent("createLightInventory", this);
}

void LightInventory::ensureJunk() {
  // The ball has to be a light item: addItem would send a dark one to getDarkInventory, which
  // calls this again without end.
  if (!std::get<0>(hasItem("light/ball_of_junk"))) addItem("light/ball_of_junk");
}

DarkInventory* LightInventory::getDarkInventory_() {
  ensureJunk();
  return &*game().dark_inventory;
}

DarkInventory* LightInventory::convertToDark_() {
  DarkInventory* dark = script::make<DarkInventory>();
  const Any enabled = dark->storage_enabled;
  // Switched on just for the moving and converting below; the value the new inventory came with is
  // put back before it is returned.
  dark->storage_enabled = true;
  script::answered(getDarkInventory(), "getDarkInventory").moveAll(*dark);
  game().light_inventory = this;  // from here on, since what belongs to the light world is handed there
  callEvent("onConvertToDark", dark);
  convertItems(*dark, "convertToDark");
  dark->storage_enabled = enabled;
  return dark;
}

Storage LightInventory::getDefaultStorage_(Any type, bool) { return BASE(Inventory, getDefaultStorage)(type); }

Item* LightInventory::addItem_(Any wanted, bool ignore_dark) {
  Item* item = Item::from(wanted);
  // With ignore_dark even a dark item stays in this inventory.
  if (item && !item->light && !ignore_dark)
    return script::answered(getDarkInventory(), "getDarkInventory").addItem(item);
  return BASE(Inventory, addItem)(item, ignore_dark);
}

Inventory::Given LightInventory::tryGiveItem_(Any wanted, bool ignore_dark) {
  Item* item = Item::from(wanted);
  if (!item || item->light || ignore_dark) return BASE(Inventory, tryGiveItem)(item, ignore_dark);
  if (script::answered(getDarkInventory(), "getDarkInventory").addItem(item))
    return {true, takenText(*item, "BALL OF JUNK")};
  return {false, "* (Your [color:yellow]BALL OF JUNK[color:reset] is too big to take [color:yellow]" + item->getName() +
                     "[color:reset].)"};
}

SCRIPT_CLASS(LightInventory, Inventory) {}
