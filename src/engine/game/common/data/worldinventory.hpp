// What the inventories of the two worlds share. Where the party crosses over, the active one builds its successor: the
// items that were left behind in the other world come along, then its own items that have a counterpart there.
#pragma once

#include "engine/game/common/data/inventory.hpp"

class WorldInventory : public Inventory {
  SCRIPT_MEMBERS(WorldInventory)

 public:
  FIELD(List<std::string>, convert_order){this};  // ids of the storages that cross over

  void addAnyway(Item& item);  // where there is no room, a storage grows
  void moveAll(WorldInventory& to);
  void convertItems(Inventory& to, const char* conversion);

 protected:
  struct NewStorage {
    const char* id;
    lua_Integer max;
    bool sorted;
    const char* name;
    std::optional<std::string> fallback = {};
  };
  void addStorages(std::initializer_list<NewStorage> added);

 private:
  void growFor(Item& item, Storage storage);
  bool addCounterparts(const Any& counterparts, Inventory& to);
};
