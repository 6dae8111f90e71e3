// One item that the player carries or wears. Content derives a class for each kind of item, sets its fields and
// replaces the hooks that it needs. What a hook's answer does is told with each; no answer and false are two things.
#pragma once

#include "engine/game/common/data/flags.hpp"
#include "engine/game/common/data/records.hpp"

class Item : public Flags {
  SCRIPT_MEMBERS(Item)

 public:
  using Text = std::optional<std::string>;

  FIELD(Text, id);
  FIELD(std::string, name) = "Test Item";
  FIELD(Text, use_name);              // in battle texts; else the name in capitals
  FIELD(std::string, type) = "item";  // or "key", "weapon", "armor"
  FIELD(Text, icon);                  // in the equip menu
  FIELD(bool, light) = false;         // belongs to the light world
  // in battle, in shops, in menus
  FIELD(Text, effect) = "";
  FIELD(Text, shop) = "";
  FIELD(Text, description) = "Example description";
  FIELD(script::Value, check){this};  // what the light world's INFO tells: a text, or several
  FIELD(Number, price) = 0;           // nil for what is never traded
  FIELD(bool, can_sell) = true;
  // where they don't follow the price
  FIELD(Number, buy_price);
  FIELD(Number, sell_price);
  FIELD(Text, target) = "none";    // or "ally", "party", "enemy", "enemies"
  FIELD(Text, usable_in) = "all";  // or "world", "battle", "none"
  FIELD(Text, result_item);        // what remains of it once it is used up
  FIELD(bool, instant) = false;    // takes no turn in battle

  FIELD(script::Value, bonuses){this};  // stat to number
  FIELD(Text, bonus_name);
  FIELD(Text, bonus_icon);
  FIELD(script::Value, bonus_color){this};
  FIELD(script::Value, can_equip){this};  // member id to whether they may
  FIELD(script::Value, reactions){this};  // user id to what they say, or to a map of who says what

  // What it is in the other world, an item or an id, and the storage and index where it belongs there.
  FIELD(script::Value, dark_item){this};
  FIELD(script::Value, light_item){this};
  FIELD(script::Value, dark_location){this};
  FIELD(script::Value, light_location){this};

  METHOD(init) void init_();

  METHOD(onEquip) virtual bool onEquip_(Any character, Any replacement = {});  // only true lets it happen
  METHOD(onUnequip) virtual bool onUnequip_(Any character, Any replacement = {});
  EMPTY_HOOK(onWorldUse)   // (target): a plain item is used up unless it answers false, others only if it answers true
  EMPTY_HOOK(onBattleUse)  // (user, target): false leaves it to the item to finish the action
  EMPTY_HOOK(onBattleSelect)    // (user, target): false keeps it in the inventory
  EMPTY_HOOK(onBattleDeselect)  // (user, target)
  EMPTY_HOOK(onMenuOpen)        // (menu), and so the next three: while the item menu lists it
  EMPTY_HOOK(onMenuClose)
  EMPTY_HOOK(onMenuUpdate)
  EMPTY_HOOK(onMenuDraw)
  EMPTY_HOOK(onWorldUpdate)   // (character), every tick while it is worn
  EMPTY_HOOK(onBattleUpdate)  // (battler)
  EMPTY_HOOK(onSave)          // (record)
  EMPTY_HOOK(onLoad)          // (record)
  METHOD(onCheck) virtual void onCheck_();
  METHOD(onToss) virtual Any onToss_();  // false keeps it

  // What it becomes: an item, an id, or a list of them; true if it has placed that itself; else it stays as it is.
  METHOD(convertToLight) virtual Any convertToLight_(Any inventory = {});
  METHOD(convertToDark) virtual Any convertToDark_(Any inventory = {});
  METHOD(convertToLightEquip) virtual Any convertToLightEquip_(Any character);
  METHOD(convertToDarkEquip) virtual Any convertToDarkEquip_(Any character);

  METHOD(getName) virtual std::string getName_() { return name; }
  METHOD(getUseName) virtual std::string getUseName_();
  METHOD(getWorldMenuName) virtual std::string getWorldMenuName_();
  METHOD(getDescription) virtual Text getDescription_() { return description; }
  METHOD(getBattleDescription) virtual Text getBattleDescription_() { return effect; }
  METHOD(getCheck) virtual Any getCheck_() { return check; }
  METHOD(getShopDescription) virtual Text getShopDescription_();
  METHOD(getPrice) virtual double getPrice_() { return price.value_or(0); }
  METHOD(getBuyPrice) virtual double getBuyPrice_();
  METHOD(getSellPrice) virtual double getSellPrice_();
  METHOD(isSellable) virtual bool isSellable_() { return can_sell && !isPrecious(); }
  METHOD(getStatBonuses) virtual Any getStatBonuses_() { return bonuses; }
  METHOD(getBonusName) virtual Text getBonusName_() { return bonus_name; }
  METHOD(getBonusIcon) virtual Text getBonusIcon_() { return bonus_icon; }
  METHOD(getReactions) virtual Any getReactions_() { return reactions; }
  METHOD(hasResultItem) virtual bool hasResultItem_() { return result_item.has_value(); }
  METHOD(createResultItem) virtual Item* createResultItem_();
  METHOD(getBattleText) virtual Any getBattleText_(Any user, Any target = {});  // nil shows none

  METHOD(applyMoneyBonus) virtual Number applyMoneyBonus_(double gold) { return gold; }
  METHOD(getStatBonus) virtual double getStatBonus_(std::string stat);
  METHOD(canEquip) virtual bool canEquip_(Any character, Text slot_type = {}, Number slot_index = {});
  METHOD(getReaction) virtual Any getReaction_(Any user_id, Any reactor_id = {});
  METHOD(getTypeName) virtual std::string getTypeName_();

  METHOD(save) virtual ItemRecord save_();
  METHOD(load) virtual void load_(ItemRecord data);

  // The item itself, or a new one of that id; null for nil.
  static Item* from(const Any& item_or_id);
  // A new one as it was saved, or of a bare id. If there is no such item any more, an error names it as `noun`.
  static Item* saved(const Any& record, const char* noun = "item");
  // Records of the items at those positions, under the positions as texts.
  static Table saveAll(const Any& list, const std::vector<lua_Integer>& positions);
  Any saveUnlessSaving() { return saving_ ? Any() : Any(save()); }  // two items may stand for each other

  bool actsInBattle();  // whether it has anything to do there
  // Whether it is more in the dark world than a thing to throw away or sell: a key item, or what only its own script
  // can make of it.
  bool isPrecious();
  // In the light world: what it keeps for its wearer goes to the dark inventory. For when it is thrown away or sold.
  virtual void giveBack();

 protected:
  static bool putAway(const Any& kept);   // an item that belongs into the dark inventory, from the light world
  static void showText(const Any& text);  // in the overworld; a list shows a box for each entry

 private:
  bool saving_ = false;
};
