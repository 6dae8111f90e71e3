#include "engine/game/common/data/spell.hpp"

#include "engine/game/common/data/capitals.hpp"

using script::Any;

std::string Spell::getCastName_() { return cast_name ? *cast_name : capitals(name); }

bool Spell::hasTag_(Any tag) {
  const Any all = tags;
  for (lua_Integer i = 1; all && i <= all.size(); ++i)
    if (all[i] == tag) return true;
  return false;
}

Any Spell::getCastMessage_(Any user, Any) {
  return "* " + script::invoke<std::string>(user["chara"], "getName") + " 释放了 " + getCastName() + "!";
}

SCRIPT_CLASS(Spell) { script::runEmbedded("src/engine/game/common/data/spell.lua"); }
