// What becomes of a party member's equipment in the other world, and of the member in a save file.
#include "engine/core/report.hpp"
#include "engine/game/common/data/item.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/common/data/spell.hpp"
#include "engine/mods/registry.hpp"

using script::Any;

// An item or an id; all other answers put nothing into the slot.
static Item* equipment(const Any& answer) { return answer.isText() || answer.isTable() ? Item::from(answer) : nullptr; }

// The light world has one slot for armour. What stands in the slots there remembers the dark equipment.
void PartyMember::convertToLight_() {
  // Everything worn is read before the slots are emptied, because the steps below need the dark
  // items and fill the slots anew.
  Item* const weapon = getWeapon();
  const std::vector<Item*> armors{getArmor(1), getArmor(2)};
  emptySlots();

  if (weapon) setWeapon(equipment(weapon->convertToLightEquip(this)));
  // The first armour with an answer takes the only slot and the second is not asked. An answer of
  // true ends the search too, but puts no item in, so the default follows.
  for (Item* armor : armors) {
    const Any answer = armor ? armor->convertToLightEquip(this) : Any();
    if (!answer) continue;
    setArmor(1, equipment(answer));
    break;
  }
  if (!getWeapon()) setWeapon(Any::of(lw_weapon_default));
  if (!getArmor(1)) setArmor(1, Any::of(lw_armor_default));

  // This comes after the defaults, so that they also remember the dark equipment. Without a dark
  // weapon, dark_item is overwritten with null.
  if (Item* light = getWeapon()) light->dark_item = weapon;
  // Both armours are recorded, including one that had no light form;
  // LightEquipItem::createArmorItems reads them back.
  if (Item* light = getArmor(1)) light->setFlag("dark_armors", Item::saveAll(Any::of(armors), {1, 2}));

  // Light health starts full. The new equipment must be in place by now, since getStat adds its
  // bonuses.
  lw_health = getStat("health", 0, true);
}

void PartyMember::convertToDark_() {
  Item *const weapon = getWeapon(), *const armor = getArmor(1);
  // Must come before the conversion, as the armour's convertToDarkEquip may already set slots that
  // emptying would clear.
  emptySlots();
  if (weapon) setWeapon(equipment(weapon->convertToDarkEquip(this)));
  if (!armor) return;
  const Any answer = armor->convertToDarkEquip(this);  // it may fill both slots itself
  if (Item* dark = equipment(answer)) setArmor(1, dark);
}

EquipmentRecord PartyMember::saveEquipment_() {
  EquipmentRecord record;
  if (Item* weapon = getWeapon()) record.weapon(weapon->save());
  return record.armor(Item::saveAll(Array<Item*>{getArmor(1), getArmor(2)}, {1, 2}));
}

void PartyMember::loadEquipment_(EquipmentRecord data) {
  setWeapon(data.weapon() ? Item::saved(data.weapon(), "weapon") : nullptr);
  // Both slots are cleared first, since the record may name only one of them.
  setArmor(1);
  setArmor(2);
  data.armor().each([&](const Any& slot, const Any& armor) {
    if (const auto number = slot.as<double>()) setArmor(*number, Item::saved(armor, "armor"));
  });
}

script::Array<std::string> PartyMember::saveSpells_() {
  Array<std::string> ids;
  // Only ids are kept, so a spell without one is left out and loadSpells makes the others anew.
  for (Spell* spell : spells)
    if (spell->id) ids.add(*spell->id);
  return ids;
}

void PartyMember::loadSpells_(Array<std::string> ids) {
  spells.clear();
  for (const std::string& spell : ids) {
    // An unknown id is reported and passed over, so that the remaining spells still load.
    if (Registry->getSpell(spell))
      addSpell(spell);
    else
      reportError("Could not load spell \"" + spell + "\"");
  }
}

MemberRecord PartyMember::save_() {
  MemberRecord record = MemberRecord().id(id).title(title).flags(flags.get().as<Table>());
  record.level(level).health(health).stats(stats.get().as<Table>());
  record.lw_lv(lw_lv).lw_exp(lw_exp).lw_health(lw_health).lw_stats(lw_stats.get().as<Table>());
  record.spells(saveSpells()).equipped(saveEquipment());
  // The hook runs last and finds the record filled, so a derived class can add to it or change it.
  onSave(record);
  return record;
}

void PartyMember::load_(MemberRecord data) {
  if (data.title()) title = *data.title();
  // What the record lacks keeps its present value, here and in the lines below.
  level = data.level().value_or(level);
  lw_lv = data.lw_lv().value_or(lw_lv);
  lw_exp = data.lw_exp().value_or(lw_exp);
  if (data.stats()) stats = data.stats();
  if (data.lw_stats()) lw_stats = data.lw_stats();
  if (data.spells()) loadSpells(*data.spells());
  if (data.equipped()) loadEquipment(*data.equipped());
  if (data.flags()) flags = data.flags();
  // Stats and equipment have to be loaded by now, because missing health is filled up to getStat.
  // The world is given outright, as both numbers are set whichever world the game is in.
  health = data.health() ? *data.health() : getStat("health", 0, false);
  lw_health = data.lw_health() ? *data.lw_health() : getStat("health", 0, true);
  onLoad(data);
}
