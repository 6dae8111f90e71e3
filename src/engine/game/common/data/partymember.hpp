// A playable character: looks, stats of both worlds, equipment, spells. The game holds one object for each, whether in
// the party or not. Content derives a class for every character, sets its fields and replaces hooks.
#pragma once

#include "engine/game/common/data/flags.hpp"
#include "engine/game/common/data/records.hpp"
#include "utils/colors.hpp"

class Actor;
class Item;
class Spell;

class PartyMember : public Flags {
  SCRIPT_MEMBERS(PartyMember)

 public:
  using Text = std::optional<std::string>;
  using Light = std::optional<bool>;  // which world is meant; the one that the game is in unless it is given
  using Pair = std::tuple<double, double>;

  FIELD(Text, id);
  FIELD(std::string, name) = "Player";
  FIELD(script::Ref<Actor>, actor){this};
  FIELD(script::Ref<Actor>, lw_actor){this};
  FIELD(script::Ref<Actor>, dark_transition_actor){this};
  FIELD(Text, title) = "Player";
  FIELD(double, level) = 1;
  FIELD(double, lw_lv) = 1;
  FIELD(double, lw_exp) = 0;

  FIELD(double, soul_priority) = 2;  // the highest one in the party owns the soul; none does below 0
  FIELD(script::Value, soul_color){this};
  FIELD(bool, has_act) = true;
  FIELD(bool, has_spells) = false;
  FIELD(bool, has_xact) = true;
  FIELD(Text, xact_name) = "?-Action";
  FIELD(script::List<Spell>, spells){this};

  FIELD(double, health) = 100;
  FIELD(double, lw_health) = 20;
  // stat to number, without equipment
  FIELD(script::Value, stats){this};
  FIELD(script::Value, lw_stats){this};
  FIELD(script::Value, max_stats){this};        // what increaseStat keeps to
  FIELD(script::Value, stronger_absent){this};  // ids of members that level up along, wherever they are
  FIELD(script::Value, stat_buffs){this};       // until a battle is won

  FIELD(script::Value, equipped){this};  // {weapon = item, armor = {item, item}}
  FIELD(Text, weapon_icon) = "ui/menu/equip/sword";
  FIELD(Text, lw_weapon_default) = "light/pencil";
  FIELD(Text, lw_armor_default) = "light/bandage";

  FIELD(script::Value, color){this};
  FIELD(script::Value, dmg_color){this};
  FIELD(script::Value, attack_bar_color){this};
  FIELD(script::Value, attack_box_color){this};
  FIELD(script::Value, xact_color){this};
  FIELD(Text, menu_icon) = "party/tolan/head";
  FIELD(Text, head_icons) = "party/tolan/icon";
  FIELD(Text, name_sprite);
  FIELD(Text, attack_sprite) = "effects/attack/cut";
  FIELD(Text, attack_sound) = "laz_c";
  FIELD(Number, attack_pitch) = 1;
  FIELD(script::Value, battle_offset){this};
  FIELD(script::Value, head_icon_offset){this};
  FIELD(script::Value, menu_icon_offset){this};
  FIELD(script::Value, gameover_message){this};
  FIELD(script::Value, lw_exp_needed){this};  // LV to EXP

  METHOD(init) void init_();

  EMPTY_HOOK(onAttackHit)                                              // (enemy, damage)
  EMPTY_HOOK(onTurnStart)                                              // (battler)
  EMPTY_HOOK(onActionSelect)                                           // (battler, undo)
  EMPTY_HOOK(onLevelUp)                                                // (count)
  EMPTY_HOOK(onPowerSelect)                                            // (menu)
  EMPTY_HOOK(onPowerDeselect)                                          // (menu)
  EMPTY_HOOK(drawPowerStat)                                            // (row, x, y, menu): true if it drew the row
  EMPTY_HOOK(onSave)                                                   // (record)
  EMPTY_HOOK(onLoad)                                                   // (record)
  EMPTY_HOOK(onActionBox)                                              // (box, overworld)
  METHOD(onEquip) virtual bool onEquip_(Any item, Any replaced = {});  // only true lets it happen
  METHOD(onUnequip) virtual bool onUnequip_(Any item, Any replacement = {});

  // For drawPowerStat: a row with an icon before its label and perhaps a value behind it, and icons in a value's place.
  METHOD(drawPowerLine)
  void drawPowerLine_(double x, double y, std::string icon, std::string label, Text value = {}, double label_scale = 1);
  METHOD(drawPowerMarks) void drawPowerMarks_(double x, double y, std::string icon, int count = 1);

  METHOD(getName) virtual std::string getName_() { return name; }
  METHOD(getTitle) virtual Text getTitle_();
  METHOD(getLevel) virtual Any getLevel_() { return level; }
  METHOD(getLightLV) virtual double getLightLV_() { return lw_lv; }
  METHOD(getLightEXP) virtual double getLightEXP_() { return lw_exp; }
  METHOD(getLightEXPNeeded) virtual double getLightEXPNeeded_(double lv);
  METHOD(getSoulPriority) virtual double getSoulPriority_() { return soul_priority; }
  METHOD(getSoulColor) virtual Color getSoulColor_();
  METHOD(hasAct) virtual bool hasAct_() { return has_act; }
  METHOD(hasSpells) virtual bool hasSpells_() { return has_spells; }
  METHOD(hasXAct) virtual bool hasXAct_() { return has_xact; }
  METHOD(getXActName) virtual Text getXActName_() { return xact_name; }
  METHOD(getWeaponIcon) virtual Text getWeaponIcon_() { return weapon_icon; }
  METHOD(getHealth) virtual double getHealth_();
  METHOD(getBaseStats) virtual Any getBaseStats_(Light light = {});
  METHOD(getMaxStats) virtual Any getMaxStats_() { return max_stats; }
  METHOD(getMaxStat) virtual Number getMaxStat_(std::string stat);
  METHOD(getStrongerAbsent) virtual Any getStrongerAbsent_() { return stronger_absent; }
  METHOD(getStatBuffs) virtual Any getStatBuffs_() { return stat_buffs; }
  METHOD(getStatBuff) virtual double getStatBuff_(std::string stat);
  METHOD(getColor) virtual Color getColor_();
  METHOD(getDamageColor) virtual Color getDamageColor_();
  METHOD(getAttackBarColor) virtual Color getAttackBarColor_();
  METHOD(getAttackBoxColor) virtual Color getAttackBoxColor_();
  METHOD(getXActColor) virtual Color getXActColor_();
  METHOD(getMenuIcon) virtual Text getMenuIcon_() { return menu_icon; }
  METHOD(getHeadIcons) virtual Text getHeadIcons_() { return head_icons; }
  METHOD(getNameSprite) virtual Text getNameSprite_() { return name_sprite; }
  METHOD(getAttackSprite) virtual Text getAttackSprite_() { return attack_sprite; }
  METHOD(getAttackSound) virtual Text getAttackSound_() { return attack_sound; }
  METHOD(getAttackPitch) virtual Number getAttackPitch_() { return attack_pitch; }
  METHOD(getBattleOffset) virtual Pair getBattleOffset_();
  METHOD(getHeadIconOffset) virtual Pair getHeadIconOffset_();
  METHOD(getMenuIconOffset) virtual Pair getMenuIconOffset_();
  METHOD(getGameOverMessage) virtual Any getGameOverMessage_(Any) { return gameover_message; }  // (owner of the soul)

  METHOD(heal) virtual bool heal_(double amount, Any playsound = {});  // whether HP is full now
  METHOD(setHealth) virtual void setHealth_(double health);
  METHOD(increaseStat) virtual void increaseStat_(std::string stat, double amount, Number max = {});
  METHOD(addStatBuff) virtual void addStatBuff_(std::string stat, double amount, Number max = {});
  METHOD(setStatBuff) virtual void setStatBuff_(std::string stat, Number amount);
  METHOD(resetBuff) virtual void resetBuff_(std::string stat);
  METHOD(resetBuffs) virtual void resetBuffs_();
  METHOD(getReaction) virtual Any getReaction_(Item* item, PartyMember* user);

  METHOD(getActor) virtual Actor* getActor_(Light light = {});
  METHOD(getDarkTransitionActor) virtual Actor* getDarkTransitionActor_() { return dark_transition_actor; }
  METHOD(setActor) virtual void setActor_(Any actor);  // or an id, as in all of these
  METHOD(setLightActor) virtual void setLightActor_(Any actor);
  METHOD(setDarkTransitionActor) virtual void setDarkTransitionActor_(Any actor);

  METHOD(getSpells) virtual Any getSpells_();
  METHOD(addSpell) virtual void addSpell_(Any spell);
  METHOD(removeSpell) virtual void removeSpell_(Any spell);
  METHOD(hasSpell) virtual bool hasSpell_(Any spell);
  METHOD(replaceSpell) virtual void replaceSpell_(Any spell, std::string replacement);

  METHOD(getEquipment) virtual std::vector<Item*> getEquipment_();  // weapon, armour 1, armour 2; without gaps
  METHOD(getWeapon) virtual Item* getWeapon_();
  METHOD(getArmor) virtual Item* getArmor_(double slot);
  METHOD(setWeapon) virtual void setWeapon_(Any item = {});
  METHOD(setArmor) virtual void setArmor_(double slot, Any item = {});
  METHOD(checkWeapon) virtual bool checkWeapon_(std::string id);
  METHOD(checkArmor) virtual std::tuple<bool, int> checkArmor_(std::string id);
  METHOD(canEquip) virtual bool canEquip_(Item* item, Text slot_type = {}, Number slot_index = {});
  METHOD(canAutoHeal) virtual bool canAutoHeal_() { return true; }
  METHOD(autoHealAmount) virtual double autoHealAmount_();

  METHOD(getEquipmentBonus) virtual double getEquipmentBonus_(std::string stat);
  METHOD(getStats) virtual Any getStats_(Light light = {});                                            // with equipment
  METHOD(getStat) virtual double getStat_(std::string stat, Number otherwise = {}, Light light = {});  // and with buffs
  METHOD(getBaseStat) virtual double getBaseStat_(std::string stat, Number otherwise = {}, Light light = {});

  // Crossing between the worlds, and save records (partymemberrecord.cpp)
  METHOD(convertToLight) virtual void convertToLight_();
  METHOD(convertToDark) virtual void convertToDark_();
  METHOD(saveEquipment) virtual EquipmentRecord saveEquipment_();
  METHOD(loadEquipment) virtual void loadEquipment_(EquipmentRecord data);
  METHOD(saveSpells) virtual Array<std::string> saveSpells_();
  METHOD(loadSpells) virtual void loadSpells_(Array<std::string> ids);
  METHOD(save) virtual MemberRecord save_();
  METHOD(load) virtual void load_(MemberRecord data);
  METHOD(canDeepCopy) virtual bool canDeepCopy_() { return false; }

 private:
  void emptySlots();
  double& currentHealth();
};
