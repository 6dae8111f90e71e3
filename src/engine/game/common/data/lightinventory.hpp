// The inventory of the light world. There the dark one is a ball of junk, to which this hands dark items on.
#pragma once

#include "engine/game/common/data/worldinventory.hpp"

class DarkInventory;

class LightInventory : public WorldInventory {
  SCRIPT_MEMBERS(LightInventory)

 public:
  METHOD(init) void init_();
  void clear_() override;
  METHOD(convertToDark) virtual DarkInventory* convertToDark_();  // a new inventory; this one is then kept
  METHOD(getDarkInventory) virtual DarkInventory* getDarkInventory_();
  METHOD(getLightInventory) virtual LightInventory* getLightInventory_() { return this; }
  Storage getDefaultStorage_(Any item_or_type, bool) override;
  Item* addItem_(Any item, bool ignore_dark = false) override;
  Given tryGiveItem_(Any item, bool ignore_dark = false) override;

  void ensureJunk();
};
