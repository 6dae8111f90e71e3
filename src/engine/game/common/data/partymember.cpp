/*
 * Holds a character's stats, health, spells and equipment for both worlds and answers questions
 * about them. A stat is put together on demand from the base table of one world, the bonuses of
 * what is worn and the buffs, so nothing has to be recomputed when equipment changes. Health is a
 * separate number for each world, and reading, healing and raising it follow the world the game is
 * in. Most getters go through other virtual getters, so a derived class that replaces one changes
 * the results built on it.
 */
#include "engine/game/common/data/partymember.hpp"

#include <cmath>

#include "engine/assets/assets.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/drawing/graphics.hpp"
#include "engine/game/common/data/actor.hpp"
#include "engine/game/common/data/item.hpp"
#include "engine/game/common/data/spell.hpp"
#include "engine/game/game.hpp"
#include "engine/mods/advice.hpp"
#include "engine/mods/registry.hpp"
#include "utils/colors.hpp"
#include "utils/geometry.hpp"

using script::Any;

static Any record(std::initializer_list<std::pair<const char*, double>> entries) {
  const Any made = Any::table();
  for (const auto& [name, value] : entries) made.set(name, value);
  return made;
}

void PartyMember::init_() {
  soul_color = std::vector<double>{1, 0, 0};
  color = std::vector<double>{1, 1, 1};
  stats = record({{"health", 100}, {"attack", 10}, {"defense", 2}, {"magic", 0}});
  lw_stats = record({{"health", 20}, {"attack", 10}, {"defense", 10}});
  // Each member gets tables of its own here; the setters below write into them in place.
  for (script::Value* map : {&max_stats, &stronger_absent, &flags, &stat_buffs}) *map = Any::table();
  // Positions count from 1 and stand for the LV: LV 2 needs 10, LV 20 needs 99999, and
  // getLightEXPNeeded answers 0 for LV 21.
  lw_exp_needed = std::vector<double>{0,    10,   30,   70,   120,  200,   300,   500,   800,   1200,
                                      1700, 2500, 3500, 5000, 7000, 10000, 15000, 25000, 50000, 99999};
  emptySlots();
}

// The inner armour table has to exist even when nothing is worn, because getArmor and setArmor
// index straight through it.
void PartyMember::emptySlots() {
  const Any slots = Any::table();
  slots.set("armor", Any::table());
  equipped = slots;
}

bool PartyMember::onEquip_(Any, Any) { return true; }
bool PartyMember::onUnequip_(Any, Any) { return true; }

PartyMember::Text PartyMember::getTitle_() { return "LV" + getLevel().as<std::string>("") + " " + title.value_or(""); }

double PartyMember::getLightEXPNeeded_(double lv) { return lw_exp_needed.get().get(lv, 0.0); }

// --- looks

using utils::colorOf;

Color PartyMember::getSoulColor_() { return colorOf(soul_color, {1, 0, 0}); }
Color PartyMember::getColor_() { return colorOf(color); }
// This colour and the next two fall back on getColor rather than on the field, so they follow a
// class that replaces it.
Color PartyMember::getDamageColor_() { return dmg_color ? colorOf(dmg_color) : getColor(); }
Color PartyMember::getAttackBarColor_() { return attack_bar_color ? colorOf(attack_bar_color) : getColor(); }
Color PartyMember::getXActColor_() { return xact_color ? colorOf(xact_color) : getColor(); }
Color PartyMember::getAttackBoxColor_() {
  if (attack_box_color) return colorOf(attack_box_color);
  // Half as bright with the same alpha: {1, 0.5, 0, 1} becomes {0.5, 0.25, 0, 1}.
  const auto [r, g, b, a] = getColor();
  return {r / 2, g / 2, b / 2, a};
}

PartyMember::Pair PartyMember::getBattleOffset_() { return utils::unpackPoint(battle_offset); }
PartyMember::Pair PartyMember::getHeadIconOffset_() { return utils::unpackPoint(head_icon_offset); }
PartyMember::Pair PartyMember::getMenuIconOffset_() { return utils::unpackPoint(menu_icon_offset); }

// A member without a light actor is shown with the ordinary one in the light world too.
Actor* PartyMember::getActor_(Light light) { return light.value_or(game().isLight()) && lw_actor ? lw_actor : actor; }
void PartyMember::setActor_(Any next) { actor = Actor::from(next); }
void PartyMember::setLightActor_(Any next) { lw_actor = Actor::from(next); }
void PartyMember::setDarkTransitionActor_(Any next) { dark_transition_actor = Actor::from(next); }

// --- health and stats

double& PartyMember::currentHealth() { return game().isLight() ? lw_health : health; }
double PartyMember::getHealth_() { return currentHealth(); }
void PartyMember::setHealth_(double next) { currentHealth() = next; }

bool PartyMember::heal_(double amount, Any playsound) {
  // Only an explicit false silences the sound; leaving the argument out plays it.
  if (!(playsound == Any(false))) Assets->stopAndPlaySound("power");
  const double most = getStat("health");
  // The limit includes equipment and buffs. With 90 of 100 HP, healing 20 gives 100 and answers
  // true; health above the limit is brought down to it.
  setHealth(std::min(most, getHealth() + amount));
  return getHealth() == most;
}

// An eighth of the maximum, with halves rounded up: 100 HP gives 12.5 and so 13.
double PartyMember::autoHealAmount_() { return std::floor(getStat("health") / 8 + 0.5); }

static PartyMember::Number entry(const Any& map, const std::string& stat) {
  return map.isTable() ? map[stat].as<double>() : PartyMember::Number();
}

// Answers the table itself and not a copy: increaseStat writes its result into it.
Any PartyMember::getBaseStats_(Light light) { return light.value_or(game().isLight()) ? lw_stats : stats; }
PartyMember::Number PartyMember::getMaxStat_(std::string stat) { return entry(getMaxStats(), stat); }
double PartyMember::getStatBuff_(std::string stat) { return entry(getStatBuffs(), stat).value_or(0); }

double PartyMember::getBaseStat_(std::string stat, Number otherwise, Light light) {
  return entry(getBaseStats(light), stat).value_or(otherwise.value_or(0));
}

double PartyMember::getEquipmentBonus_(std::string stat) {
  double sum = 0;
  for (Item* item : getEquipment()) sum += item->getStatBonus(stat);
  return sum;
}

// The light argument chooses the base table only; equipment and buffs are those in effect now. A
// base of 10 with a weapon of +3 and a buff of 2 gives 15.
double PartyMember::getStat_(std::string stat, Number otherwise, Light light) {
  return getBaseStat(stat, otherwise, light) + getEquipmentBonus(stat) + getStatBuff(stat);
}

Any PartyMember::getStats_(Light light) {
  const Any sums = Any::table();
  const auto add = [&](const Any& stat, const Any& amount) {
    sums.set(stat, sums.get(stat, 0.0) + amount.as<double>(0));
  };
  // A stat that only an item knows gets an entry as well, counted from 0. Buffs are left out,
  // unlike in getStat.
  getBaseStats(light).each(add);
  for (Item* item : getEquipment())
    if (const Any bonuses = item->getStatBonuses()) bonuses.each(add);
  return sums;
}

void PartyMember::increaseStat_(std::string stat, double amount, Number max) {
  const Any base = getBaseStats();
  double next = base.get(stat, 0.0) + amount;
  if (!max) max = getMaxStat(stat);
  if (max) next = std::min(next, *max);
  base.set(stat, next);
  // Current health grows along, up to the new base value. With 95 of 100 HP, an increase of 20 and
  // a maximum of 110, the stat and the health both become 110.
  if (stat == "health") setHealth(std::min(getHealth() + amount, next));
}

void PartyMember::addStatBuff_(std::string stat, double amount, Number max) {
  const double sum = getStatBuff(stat) + amount;
  // The maximum limits the sum and not the single amount: 3 on top of 4 with a maximum of 5 leaves
  // 5.
  setStatBuff(stat, max ? std::min(sum, *max) : sum);
}
void PartyMember::setStatBuff_(std::string stat, Number amount) { stat_buffs.get().set(stat, amount); }
void PartyMember::resetBuff_(std::string stat) { stat_buffs.get().set(stat, nullptr); }
void PartyMember::resetBuffs_() { stat_buffs = Any::table(); }

// --- spells

static Spell* spellFrom(const Any& spell) {
  Spell* found = (spell.isText() ? Registry->createSpell(spell) : spell).object<Spell>();
  if (!found) script::fail("a spell or the id of one belongs here, not " + spell.kind());
  if (spell.isText())
    advice::warnOfWord(Any(found), "target", found->target, {"ally", "party", "enemy", "enemies", "none"});
  return found;
}

// Text matches every spell with that id, an object only itself.
static bool matches(Spell* spell, const Any& wanted) {
  return wanted.isText() ? Any::of(spell->id) == wanted : wanted.object<Spell>() == spell;
}

Any PartyMember::getSpells_() { return Any::of(spells); }
void PartyMember::addSpell_(Any spell) { spells.add(spellFrom(spell)); }

void PartyMember::removeSpell_(Any spell) {
  // Goes through a copy, as the removal changes the list, and ends at the first match, so a second
  // spell with the same id stays.
  for (Spell* known : spells.copy())
    if (matches(known, spell)) return void(spells.remove(known));
}

bool PartyMember::hasSpell_(Any spell) {
  for (Spell* known : spells.copy())
    if (matches(known, spell)) return true;
  return false;
}

void PartyMember::replaceSpell_(Any spell, std::string replacement) {
  // Every match is replaced in its own position, each by a newly made spell. The list is refilled
  // whole, which keeps the order.
  std::vector<Spell*> learnt = spells.copy();
  for (Spell*& known : learnt)
    if (matches(known, spell)) known = spellFrom(replacement);  // fails before anything is lost
  spells.clear();
  for (Spell* known : learnt) spells.add(known);
}

// --- equipment

Item* PartyMember::getWeapon_() { return equipped.get()["weapon"].object<Item>(); }
// Slots other than 1 and 2 answer null instead of failing.
Item* PartyMember::getArmor_(double slot) {
  return slot == 1 || slot == 2 ? equipped.get()["armor"][slot].object<Item>() : nullptr;
}
// Neither setter asks canEquip or runs the equip hooks; that is up to the caller, as in
// LightEquipItem::onWorldUse.
void PartyMember::setWeapon_(Any item) { equipped.get().set("weapon", Item::from(item)); }
void PartyMember::setArmor_(double slot, Any item) { equipped.get()["armor"].set(slot, Item::from(item)); }

// Positions here are not slot numbers: with only armour 2 worn, it comes first.
std::vector<Item*> PartyMember::getEquipment_() {
  std::vector<Item*> worn;
  for (Item* item : {getWeapon(), getArmor(1), getArmor(2)})
    if (item) worn.push_back(item);
  return worn;
}

bool PartyMember::checkWeapon_(std::string wanted) {
  Item* weapon = getWeapon();
  return weapon && weapon->id == wanted;
}

std::tuple<bool, int> PartyMember::checkArmor_(std::string wanted) {
  int count = 0;
  // Two of the same armour give {true, 2}.
  for (Item* armor : {getArmor(1), getArmor(2)}) count += armor && armor->id == wanted;
  return {count > 0, count};
}

bool PartyMember::canEquip_(Item* item, Text slot_type, Number slot_index) {
  // No item means taking off what is worn, which every slot but the weapon's allows.
  return item ? item->canEquip(this, slot_type, slot_index) : slot_type != "weapon";
}

Any PartyMember::getReaction_(Item* item, PartyMember* user) {
  return item && user ? item->getReaction(Any::of(user->id), Any::of(id)) : Any();
}

// --- rows of the power menu

void PartyMember::drawPowerLine_(double x, double y, std::string icon, std::string label, Text value,
                                 double label_scale) {
  constexpr double icon_x = -26;
  constexpr double value_x = 130;
  drawPowerMarks(x + icon_x, y, icon);
  Graphics->print(label, x, y, 0, label_scale, 1);
  if (value) Graphics->print(*value, x + value_x, y);
}

void PartyMember::drawPowerMarks_(double x, double y, std::string icon, int count) {
  constexpr double icon_y = 6;
  constexpr double step = 20;
  constexpr int most = 32;  // what a screen has room for
  Texture* texture = Assets->getTexture(icon);
  // A missing texture or a count of 0 or less draws nothing. Three marks from x = 130 stand at
  // 130, 150 and 170.
  for (int i = 0; texture && i < std::min(count, most); ++i) Draw->draw(texture, x + i * step, y + icon_y, 0, 2, 2);
}

SCRIPT_CLASS(PartyMember) {}
