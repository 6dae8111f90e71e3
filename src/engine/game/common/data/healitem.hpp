// An item that gives HP back, in the overworld and in battle. What is set for the place counts before what is set for
// everywhere.
#pragma once

#include "engine/game/common/data/item.hpp"

class HealItem : public Item {
  SCRIPT_MEMBERS(HealItem)

 public:
  FIELD(double, heal_amount) = 0;
  FIELD(Number, world_heal_amount);
  FIELD(Number, battle_heal_amount);
  // By the id of the member or enemy.
  FIELD(script::Value, heal_amounts){this};
  FIELD(script::Value, world_heal_amounts){this};
  FIELD(script::Value, battle_heal_amounts){this};

  METHOD(init) void init_();
  METHOD(getHealAmount) virtual double getHealAmount_(Any id);
  METHOD(getWorldHealAmount) virtual double getWorldHealAmount_(Any id);
  METHOD(getBattleHealAmount) virtual double getBattleHealAmount_(Any id);
  METHOD(onWorldUse) virtual bool onWorldUse_(Any target);
  METHOD(onBattleUse) virtual void onBattleUse_(Any user, Any target = {});
};
