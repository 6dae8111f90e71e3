/*
 * Runs a spell's turn in battle: onStart announces the cast message and passes on a closure, which
 * clears the user's action icon, calls onCast and then ends the action.
 */
#include "engine/game/common/data/spell.hpp"

#include "engine/game/battle/battle.hpp"
#include "engine/game/battle/partybattler.hpp"
#include "engine/game/common/data/capitals.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/game.hpp"

using script::Any;

std::string Spell::getCastName_() { return cast_name ? *cast_name : capitals(name); }

bool Spell::hasTag_(Any tag) {
  const Any all = tags;
  // A spell whose tags were set to nil has none, and the loop is skipped.
  for (lua_Integer i = 1; all && i <= all.size(); ++i)
    if (all[i] == tag) return true;
  return false;
}

Any Spell::getCastMessage_(PartyBattler& user, Any) {
  return "* " + user.chara->getName() + " 释放了 " + getCastName() + "!";
}

void Spell::onStart_(PartyBattler& user, Any aim) {
  const auto cast = [this](PartyBattler& user, Any aim) {
    Battle& battle = *game().battle;
    battle.clearActionIcon(&user);
    const Function finish =
        script::closure([](Battle& battle, PartyBattler& user) { battle.finishActionBy(&user); }, battle, user);
    // Only a plain false holds the finish back; an onCast that returns nothing ends the action
    // here.
    if (battle.callOr(finish, [&] { return onCast(user, aim); }) != Any(false)) finish();
  };
  Battle& battle = *game().battle;
  battle.announce(user, "battle/spell", getCastMessage(user, aim), closure(cast, user, aim));
}

SCRIPT_CLASS(Spell) {}
