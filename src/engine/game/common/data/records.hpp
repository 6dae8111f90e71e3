// What items, inventories, party members and recruits write into a save file. Their `onSave` adds keys of its own.
// What a record lacks stays as it is when it is loaded.
#pragma once

#include "script/script.hpp"

struct ItemRecord : script::Table {
  KEY(std::optional<std::string>, id)
  KEY(std::optional<script::Table>, flags)
  // What it stands for in the other world: a record, or an id. False: nothing, whatever its class says.
  KEY(script::Any, dark_item)
  KEY(script::Any, light_item)
  KEY(script::Any, dark_location)  // where that one lay
  KEY(script::Any, light_location)
};

struct StorageRecord : script::Table {
  KEY(std::optional<lua_Integer>, max)
  KEY(script::Table, items, script::Table())  // an ItemRecord under each filled position, as a text
};

struct InventoryRecord : script::Table {
  KEY(script::Any, storage_enabled)
  KEY(script::Table, storages, script::Table())  // a StorageRecord for each id
};

struct EquipmentRecord : script::Table {
  KEY(script::Any, weapon)                    // an ItemRecord, or an id
  KEY(script::Table, armor, script::Table())  // the same under each filled slot, as a text
};

struct MemberRecord : script::Table {
  using Number = std::optional<double>;
  using Nested = std::optional<script::Table>;

  KEY(std::optional<std::string>, id)
  KEY(std::optional<std::string>, title)
  KEY(Number, level)
  KEY(Number, health)  // absent: full
  KEY(Nested, stats)
  KEY(Number, lw_lv)
  KEY(Number, lw_exp)
  KEY(Number, lw_health)
  KEY(Nested, lw_stats)
  KEY(std::optional<script::Array<std::string>>, spells)  // ids
  KEY(std::optional<EquipmentRecord>, equipped)
  KEY(Nested, flags)
};

struct RecruitRecord : script::Table {
  KEY(std::optional<std::string>, id)
  KEY(script::Any, recruited)  // how many, true for all of them, false where they are lost
  KEY(std::optional<bool>, hidden)
};
