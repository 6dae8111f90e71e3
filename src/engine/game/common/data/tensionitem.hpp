// An item that gives TP the moment it is chosen in battle, and takes it back if the choice is undone.
#pragma once

#include "engine/game/common/data/item.hpp"

class TensionItem : public Item {
  SCRIPT_MEMBERS(TensionItem)

 public:
  FIELD(double, tp_amount) = 0;
  FIELD(Number, tension_given);  // less than the amount if the bar was nearly full

  METHOD(getTensionAmount) virtual double getTensionAmount_() { return tp_amount; }
  METHOD(onBattleSelect) virtual void onBattleSelect_(Any user, Any target = {});
  METHOD(onBattleDeselect) virtual void onBattleDeselect_(Any user = {}, Any target = {});
  METHOD(onWorldUse) virtual bool onWorldUse_(Any target = {});
};
