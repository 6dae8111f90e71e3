// The plain tables that a battle works with: what a member chose, and what its menus list. Mods read and write them,
// and add keys of their own.
#pragma once

#include "script/script.hpp"
#include "utils/colors.hpp"

// What one party member does in this turn.
struct BattleAction : script::Table {
  // SKIP is what the helpers of somebody else's act or spell do. Mods add types, and perform them in onBattleAction.
  ENUM(Kind, ATTACK, AUTOATTACK, ACT, SPELL, ITEM, SPARE, DEFEND, SKIP)

  KEY(int, character_id)  // the member's position in Battle.party
  KEY(Kind, action)
  KEY(std::optional<script::Array<std::string>>, party)  // ids of the members who take part
  KEY(std::optional<std::string>, name)                  // of the act
  KEY(Any, target)                                       // a battler, a list of battlers, or none
  KEY(Any, data)                                         // the spell, the item...
  KEY(double, tp, 0)                                     // the change of tension: a cost is negative
  KEY(bool, tp_unpaid)                                   // the spell refused in onSelect, so an undo gives nothing back
  KEY(double, tp_gain, 0)                                // the change with what the item's or spell's own hook gave
  KEY(std::optional<bool>, cancellable)                  // false: forced
  KEY(std::optional<std::string>, icon)                  // the member's head in the panel, until the action ends

  // Of a helper's SKIP: the type of the action that it serves, and whose that is.
  KEY(std::optional<Kind>, reason)
  KEY(std::optional<int>, act_parent)

  // Of an attack.
  KEY(std::optional<double>, points)  // for the timing, 0 to 150
  KEY(std::optional<double>, damage)  // in the place of the formula

  // Of an item: whether choosing took it out of the inventory, from where, and what took its place. In a sorted storage
  // the index counts what others have chosen as if it still lay there: they may give it back in any order.
  KEY(bool, consumed)
  KEY(bool, used)  // its onBattleUse has begun
  KEY(Any, item_storage)
  KEY(std::optional<lua_Integer>, item_index)
  KEY(Any, result_item)

  static std::string nameOf(Kind kind) { return Any(kind).to<std::string>(); }
  bool isForced() const { return cancellable() == false; }
  bool isAttack() const { return action() == Kind::ATTACK || action() == Kind::AUTOATTACK; }
};

// What Battle:pushAction reads of the chosen menu entry, or of any record in its place.
struct BattleChoice : script::Table {
  KEY(std::optional<std::string>, name)
  KEY(double, tp, 0)  // the cost; a gain is negative
  KEY(std::optional<script::Array<std::string>>, party)
  KEY(Any, data)
  KEY(std::optional<bool>, cancellable)
};

// An entry of the two-column menu of acts, spells or items.
struct BattleMenuItem : script::Table {
  KEY(std::string, name, "")
  KEY(double, tp, 0)
  KEY(bool, unusable)
  KEY(std::string, description, "")
  KEY(script::Array<std::string>, party, script::Array<std::string>())  // ids of the members that it needs
  KEY(Color, color, Color{1, 1, 1, 1})
  KEY(Any, data)
  KEY(script::Function, callback)  // (entry), when it is chosen
  KEY(Any, highlight)              // a battler or a list of them: they pulse while the cursor is here
  KEY(Any, icons)
};

// An X-Action that an encounter gave to one member, for their spell menu.
struct RegisteredXAction : script::Table {
  KEY(std::string, name)
  KEY(std::optional<std::string>, description)
  KEY(std::string, party)  // the member's id
  KEY(Color, color, Color{1, 1, 1, 1})
  KEY(double, tp, 0)
};

// The X-Action that was chosen in the spell menu and is being aimed.
struct ChosenXAction : script::Table {
  KEY(std::optional<std::string>, name)
  KEY(std::string, target, "xact")
  KEY(int, id, 0)  // its position in Battle.xactions; 0 for the default one
  KEY(script::Array<std::string>, party, script::Array<std::string>())
  KEY(double, tp, 0)

  // The default one takes its name from the enemy.
  bool isDefault() const { return bool((*this)["default"]); }
  ChosenXAction& isDefault(bool is) {
    set("default", is);
    return *this;
  }
};
