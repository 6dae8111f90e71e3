/*
 * Heals whoever the item's target names, in the world or in battle. Both uses ask for an amount by
 * the character's id, so one item can heal each of them differently.
 */
#include "engine/game/common/data/healitem.hpp"

#include "engine/game/game.hpp"
#include "engine/game/world/world.hpp"

using script::Any;

void HealItem::init_() {
  BASE(Item, init)();
  for (script::Value* map : {&heal_amounts, &world_heal_amounts, &battle_heal_amounts}) *map = Any::table();
}

static std::optional<double> amountFor(const Any& amounts, const Any& id) {
  return amounts ? amounts[id].as<double>() : std::nullopt;
}

double HealItem::getHealAmount_(Any id) { return amountFor(heal_amounts, id).value_or(heal_amount); }

// The closest amount wins: this id in the world's table, the world's general amount, this id in
// `heal_amounts`, then `heal_amount`. Battles go the same way with their own two.
double HealItem::getWorldHealAmount_(Any id) {
  if (const Number amount = amountFor(world_heal_amounts, id)) return *amount;
  return world_heal_amount ? *world_heal_amount : getHealAmount(id);
}

double HealItem::getBattleHealAmount_(Any id) {
  if (const Number amount = amountFor(battle_heal_amounts, id)) return *amount;
  return battle_heal_amount ? *battle_heal_amount : getHealAmount(id);
}

bool HealItem::onWorldUse_(Any where) {
  const auto heal = [&](const Any& member) { game().world->heal(member, getWorldHealAmount(member["id"])); };
  if (target == "ally") {
    const Any leader = where[1];  // the light world's menu names the whole party
    // Given a whole party, only its first member is healed; a single character has no entry 1 and
    // is used directly.
    heal(leader ? leader : where);
    return true;
  }
  if (target != "party") return false;
  for (lua_Integer i = 1; i <= where.size(); ++i) heal(where[i]);
  return true;
}

void HealItem::onBattleUse_(Any, Any where) {
  const auto heal = [&](const Any& battler) {
    const bool enemy = target == "enemy" || target == "enemies";
    // An enemy carries its id itself, a party battler in its `chara`.
    script::invoke(battler, "heal", getBattleHealAmount((enemy ? battler : battler["chara"])["id"]));
  };
  if (target == "ally" || target == "enemy") heal(where);
  if (target == "party" || target == "enemies")
    for (lua_Integer i = 1; i <= where.size(); ++i) heal(where[i]);
}

SCRIPT_CLASS(HealItem, Item) {}
