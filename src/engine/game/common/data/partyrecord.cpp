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
  // The slots are read before emptySlots, because the conversions below still need the items that
  // were in them.
  Item* const weapon = getWeapon();
  const std::vector<Item*> armors{getArmor(1), getArmor(2)};
  emptySlots();

  if (weapon) setWeapon(equipment(weapon->convertToLightEquip(this)));
  // The first armour whose conversion answers something decides: slot 2 is asked only if slot 1 is
  // empty or answers nothing. An answer such as true ends the search too, and leaves the slot to
  // the default below.
  for (Item* armor : armors) {
    const Any answer = armor ? armor->convertToLightEquip(this) : Any();
    if (!answer) continue;
    setArmor(1, equipment(answer));
    break;
  }
  if (!getWeapon()) setWeapon(Any::of(lw_weapon_default));
  if (!getArmor(1)) setArmor(1, Any::of(lw_armor_default));

  // This follows the defaults, so that a default item also remembers what was worn in the dark
  // world. Without a dark weapon, it remembers null.
  if (Item* light = getWeapon()) light->dark_item = weapon;
  if (Item* light = getArmor(1)) light->setFlag("dark_armors", Item::saveAll(Any::of(armors), 2));

  // Each crossing into the light world refills the light health.
  lw_health = getStat("health", 0, true);
}

void PartyMember::convertToDark_() {
  Item *const weapon = getWeapon(), *const armor = getArmor(1);
  emptySlots();
  if (weapon) setWeapon(equipment(weapon->convertToDarkEquip(this)));
  if (!armor) return;
  const Any answer = armor->convertToDarkEquip(this);  // it may fill both slots itself
  // Unlike the weapon, an answer that is neither item nor id sets nothing here, so what the
  // conversion itself put into the slots stays.
  if (Item* dark = equipment(answer)) setArmor(1, dark);
}

Any PartyMember::saveEquipment_() {
  const Any record = Any::table();
  if (Item* weapon = getWeapon()) record.set("weapon", weapon->save());
  record.set("armor", Item::saveAll(Any::of(std::vector<Item*>{getArmor(1), getArmor(2)}), 2));
  return record;
}

void PartyMember::loadEquipment_(Any data) {
  const Any weapon = data["weapon"], armors = data["armor"];
  setWeapon(weapon ? Item::saved(weapon, "weapon") : nullptr);
  // Both slots are emptied first: one that the record lacks ends up empty and doesn't keep what
  // the member wore.
  setArmor(1), setArmor(2);
  if (!armors.isTable()) return;
  armors.each([&](const Any& slot, const Any& armor) {
    // The keys are texts in a record: "2" becomes slot 2, and a key that is no number is passed
    // over.
    if (const auto number = slot.as<double>()) setArmor(*number, Item::saved(armor, "armor"));
  });
}

Any PartyMember::saveSpells_() {
  const Any ids = Any::table();
  spells.each([&](Spell* spell) { ids.append(spell->id); });
  return ids;
}

void PartyMember::loadSpells_(Any data) {
  // The saved list replaces the present spells. An unknown id is reported and skipped, and the
  // rest still load.
  spells.clear();
  for (lua_Integer i = 1; i <= data.size(); ++i) {
    const Any id = data[i];
    if (Registry->getSpell(id))
      addSpell(id);
    else
      reportError("Could not load spell \"" + id.as<std::string>("") + "\"");
  }
}

Any PartyMember::save_() {
  const Any record = Any::table();
  record.set("id", id);
  record.set("title", title);
  record.set("level", level);
  record.set("health", health);
  record.set("stats", stats);
  record.set("lw_lv", lw_lv);
  record.set("lw_exp", lw_exp);
  record.set("lw_health", lw_health);
  record.set("lw_stats", lw_stats);
  record.set("spells", saveSpells());
  record.set("equipped", saveEquipment());
  record.set("flags", flags);
  onSave(record);
  return record;
}

void PartyMember::load_(Any data) {
  title = data.get("title", title);
  level = data.get("level", level);
  stats = data.get("stats", stats.get());
  lw_lv = data.get("lw_lv", lw_lv);
  lw_exp = data.get("lw_exp", lw_exp);
  lw_stats = data.get("lw_stats", lw_stats.get());
  if (const Any saved = data["spells"]) loadSpells(saved);
  if (const Any saved = data["equipped"]) loadEquipment(saved);
  flags = data.get("flags", flags.get());
  // Health is read after stats and equipment, since a record without it takes the full value from
  // getStat. Only absence counts: a saved 0 stays 0.
  const Any left = data["health"], light_left = data["lw_health"];
  health = left.absent() ? getStat("health", 0, false) : left.as(health);
  lw_health = light_left.absent() ? getStat("health", 0, true) : light_left.as(lw_health);
  onLoad(data);
}
