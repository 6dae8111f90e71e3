// A spell that a party member can cast. Content derives a class for each, and replaces onCast.
#pragma once

#include "script/script.hpp"

class PartyBattler;

class Spell : public script::Instance {
  SCRIPT_MEMBERS(Spell)

 public:
  using Text = std::optional<std::string>;

  FIELD(Text, id);
  FIELD(std::string, name) = "Test Spell";
  FIELD(Text, cast_name);  // in the cast message; else the name in capitals
  // in battle, in the power menu
  FIELD(Text, effect) = "";
  FIELD(Text, description) = "";
  FIELD(double, cost) = 0;  // in TP
  FIELD(bool, usable) = true;
  FIELD(Text, target) = "none";      // or "ally", "party", "enemy", "enemies"
  FIELD(script::Value, tags){this};  // "spare_tired": the game recommends it against tired enemies

  METHOD(init) void init_() { tags = Any::table(); }

  METHOD(getName) virtual std::string getName_() { return name; }
  METHOD(getCastName) virtual std::string getCastName_();
  METHOD(getDescription) virtual Text getDescription_() { return description; }
  METHOD(getBattleDescription) virtual Text getBattleDescription_() { return effect; }
  METHOD(getTPCost) virtual double getTPCost_(Any) { return cost; }  // (member)
  METHOD(isUsable) virtual bool isUsable_(Any) { return usable; }
  METHOD(hasWorldUsage) virtual bool hasWorldUsage_(Any) { return false; }
  EMPTY_HOOK(onWorldCast)  // (target)
  METHOD(hasTag) virtual bool hasTag_(Any tag);
  METHOD(getCastMessage) virtual Any getCastMessage_(PartyBattler& user, Any target = {});

  METHOD(onStart) virtual void onStart_(PartyBattler& user, Any target = {});  // message and animation, then onCast
  EMPTY_HOOK(onCast)      // (user, target): false leaves it to the spell to finish the action
  EMPTY_HOOK(onSelect)    // (user, target): false costs nothing
  EMPTY_HOOK(onDeselect)  // (user, target)
};
