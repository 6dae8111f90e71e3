// The inventory of the dark world. It hands light items on to the one that is kept for the light world.
#pragma once

#include "engine/game/common/data/worldinventory.hpp"

class LightInventory;

class DarkInventory : public WorldInventory {
  SCRIPT_MEMBERS(DarkInventory)

 public:
  METHOD(init) void init_();
  void clear_() override;
  METHOD(convertToLight) virtual LightInventory* convertToLight_();  // a new inventory; this one is then kept
  METHOD(getLightInventory) virtual LightInventory* getLightInventory_();
  METHOD(getDarkInventory) virtual DarkInventory* getDarkInventory_() { return this; }
  Item* addItem_(Any item, bool ignore_light = false) override;
  Given tryGiveItem_(Any item, bool ignore_light = false) override;
};
