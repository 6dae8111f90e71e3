// A weapon or armour of the light world, which the leader puts on from the item menu. An armour stands for the two that
// its wearer has in the dark world: their save records lie in its flag `dark_armors`, under "1" and "2".
#pragma once

#include "engine/game/common/data/item.hpp"

class LightEquipItem : public Item {
  SCRIPT_MEMBERS(LightEquipItem)

 public:
  METHOD(showEquipText) virtual void showEquipText_();
  METHOD(onWorldUse) virtual bool onWorldUse_(Any target = {});  // false if it changed places with another

  METHOD(setArmor) virtual Item* setArmor_(double slot, Any item = {});  // answers what was there
  METHOD(createArmorItems) virtual Any createArmorItems_();              // a list with up to two positions
  METHOD(setArmorItems) virtual void setArmorItems_(Any items);

  Any convertToDarkEquip_(Any character) override;
  Any convertToDark_(Any inventory = {}) override;
  void giveBack() override;
};
