/*
 * Swaps a light weapon or armour with what the leader wears, and carries a pair of dark armours
 * through the light world. Between uses the pair exists as save records in a flag:
 * createArmorItems builds items from them and setArmorItems writes items back. Conversion hands
 * the pair to a member's slots or to an inventory.
 */
#include "engine/game/common/data/lightequipitem.hpp"

#include "engine/assets/assets.hpp"
#include "engine/game/common/data/inventory.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/game.hpp"

using script::Any;

void LightEquipItem::showEquipText_() { showText("* You equipped the " + getName() + "."); }

bool LightEquipItem::onWorldUse_(Any) {
  if (type != "weapon" && type != "armor") script::fail("LightEquipItem " + id.value_or("") + " invalid type: " + type);
  Assets->playSound("item");
  PartyMember* const leader = game().party[1];
  if (!leader) script::fail("there is nobody in the party to wear " + getName());
  const bool weapon = type == "weapon";
  Item* worn = weapon ? leader->getWeapon() : leader->getArmor(1);
  if (worn) {
    worn->onUnequip(leader, this);
    game().inventory->replaceItem(this, worn);
  }
  if (weapon)
    leader->setWeapon(this);
  else
    leader->setArmor(1, this);
  onEquip(leader, worn);
  leader->onUnequip(worn, this);
  showEquipText();
  return !worn;
}

// --- the dark armours it stands for

Item* LightEquipItem::setArmor_(double slot, Any item) {
  const Any armors = createArmorItems();
  Item* before = armors[slot].object<Item>();
  armors.set(slot, from(item));
  setArmorItems(armors);
  return before;
}

Any LightEquipItem::createArmorItems_() {
  const Any armors = Any::table();
  // A table in the flag wins, even an empty one; only without it does the counterpart fill
  // position 1. That asks the base class, as convertToDark of this class would call
  // createArmorItems again without end.
  const Any kept = getFlag("dark_armors");
  if (kept.isTable()) {
    for (int i : {1, 2})
      if (const Any record = kept[std::to_string(i)]) armors.set(i, saved(record));
  } else if (const Any counterpart = BASE(Item, convertToDark)()) {
    armors.set(1, from(counterpart));
  }
  return armors;
}

void LightEquipItem::setArmorItems_(Any items) { setFlag("dark_armors", saveAll(items, {1, 2})); }

void LightEquipItem::giveBack() {
  Item::giveBack();
  // Without records, createArmorItems would build the counterpart instead, which was never kept
  // here.
  if (!getFlag("dark_armors").isTable()) return;
  const Any armors = createArmorItems();
  setArmorItems(Any::table());
  for (int i : {1, 2}) putAway(armors[i]);
}

// --- the other world

Any LightEquipItem::convertToDarkEquip_(Any character) {
  if (type != "armor") return convertToDark();
  const Any armors = createArmorItems();
  for (int i : {1, 2})
    if (const Any armor = armors[i]) character.need<PartyMember>().setArmor(i, armor);
  // True is neither an item nor an id, so PartyMember::convertToDark leaves the slots filled above
  // alone.
  return true;
}

// Both armours find room, or this one stays and keeps them.
Any LightEquipItem::convertToDark_(Any inventory) {
  if (dark_item.absent()) return false;
  if (type != "armor") return BASE(Item, convertToDark)(inventory);
  const Any armors = createArmorItems();
  for (int i : {1, 2}) {
    if (!armors[i] || inventory.need<Inventory>().addItem(armors[i])) continue;
    // If armour 1 went in and armour 2 finds no room, armour 1 comes out again, since the flag
    // still holds both.
    if (i == 2 && armors[1]) inventory.need<Inventory>().removeItem(armors[1]);
    return false;
  }
  return true;
}

SCRIPT_CLASS(LightEquipItem, Item) {}
