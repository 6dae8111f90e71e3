/*
 * Keeps the dark world's items in storages by type and passes light items on to the light
 * inventory. `addItem` and `tryGiveItem` make that choice, unless told to ignore it.
 * `convertToLight` builds a light inventory from the kept one and from what converts out of this
 * one.
 */
#include "engine/game/common/data/darkinventory.hpp"

#include "engine/core/events.hpp"
#include "engine/game/common/data/lightinventory.hpp"
#include "engine/game/game.hpp"
#include "script/answered.hpp"

using script::Any;

void DarkInventory::init_() {
  BASE(Inventory, init)();
  storage_for_type = script::table("item", "items", "key", "key_items", "weapon", "weapons", "armor", "armors");
  storage_enabled = game().getConfig("enableStorage");
  convert_order = {"key_items", "weapons", "armors", "items", "storage"};
}

void DarkInventory::clear_() {
  BASE(Inventory, clear)();
  // Weapons and armors share the one slot count that the game sets.
  const auto slots = Any(game().default_equip_slots).to<lua_Integer>();
  addStorages({{"items", 12, true, "ITEMs", "storage"},
               {"key_items", 12, true, "KEY ITEMs"},
               {"weapons", slots, false, "WEAPONs"},
               {"armors", slots, false, "ARMORs"},
               {"storage", 24, false, "STORAGE"}});
  callEvent("createDarkInventory", this);
}

LightInventory* DarkInventory::getLightInventory_() { return &*game().light_inventory; }

LightInventory* DarkInventory::convertToLight_() {
  LightInventory* light = script::make<LightInventory>();
  const Any enabled = light->storage_enabled;
  // Storage is on while items move in, whatever the setting, which is put back at the end.
  light->storage_enabled = true;
  // What was kept for the light world moves first, so converted items find those places taken.
  script::answered(getLightInventory(), "getLightInventory").moveAll(*light);
  light->ensureJunk();
  game().dark_inventory = this;  // from here on, since what belongs to the dark world is handed there
  callEvent("onConvertToLight", light);
  convertItems(*light, "convertToLight");
  light->storage_enabled = enabled;
  return light;
}

Item* DarkInventory::addItem_(Any wanted, bool ignore_light) {
  Item* item = Item::from(wanted);
  // An id that gives no item falls through to the base class as null.
  if (item && item->light && !ignore_light)
    return script::answered(getLightInventory(), "getLightInventory").addItem(item);
  return BASE(Inventory, addItem)(item, ignore_light);
}

Inventory::Given DarkInventory::tryGiveItem_(Any wanted, bool ignore_light) {
  Item* item = Item::from(wanted);
  if (!item || !item->light || ignore_light) return BASE(Inventory, tryGiveItem)(item, ignore_light);
  // The pointer counts as a yes or no here: null means the item wasn't taken, which also picks the
  // text.
  const bool taken = script::answered(getLightInventory(), "getLightInventory").addItem(item);
  return {taken, taken ? takenText(*item, "LIGHT ITEMs") : refusedText(*item, "LIGHT ITEMs")};
}

SCRIPT_CLASS(DarkInventory, Inventory) {}
