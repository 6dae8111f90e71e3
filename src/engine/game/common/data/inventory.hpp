// What the player carries: items in named storages, and an index that knows where each of them is.
//
// What doesn't fit into a storage goes to its fallback where that is allowed: by the argument, else by
// `storage_enabled`.
//
// Scripts put things into order with one setItem after the other. Meanwhile an item may lie in several places. The
// index names the one where it was put last; `settle` takes it out of the others, at the end of the tick.
//
// They also go through a list by its positions while addItemTo takes things out of it. So the positions behind those
// stay as they were, as if there were gaps. Who takes out or replaces what lay there does no harm to what has moved up.
// The gaps close at the end of the tick, or as soon as a script counts what is there, comes back to one, or changes a
// place that it didn't ask for.
//
// Operations take a storage or its id, and an item or its id.
#pragma once

#include <array>
#include <map>

#include "engine/game/common/data/item.hpp"
#include "engine/game/common/data/storage.hpp"
#include "script/keyed.hpp"

class Inventory : public script::Instance {
  SCRIPT_MEMBERS(Inventory)

 public:
  using Given = std::tuple<bool, std::optional<std::string>>;  // whether it worked, and what to tell the player
  using Place = std::tuple<Any, std::optional<lua_Integer>>;   // a storage's id and a position; both absent for nowhere

  struct Spot : Table {
    KEY(Any, storage)  // its id
    KEY(lua_Integer, index)
  };

  FIELD(script::Keyed<Any>, storage_for_type){this};  // item type to storage id
  FIELD(script::Value, storage_enabled){this};
  FIELD(script::Keyed<Storage>, storages){this};                  // by id
  FIELD(script::Keyed<std::optional<Spot>>, stored_items){this};  // by item

  METHOD(init) void init_();
  METHOD(clear) virtual void clear_();

  METHOD(addItem) virtual Item* addItem_(Any item, bool ignore_convert = false);  // nil: there is no room
  METHOD(addItemTo) virtual Item* addItemTo_(Any storage, Any index, Any item = {}, Any allow_fallback = {});
  METHOD(getNextIndex)
  virtual Place getNextIndex_(Any storage, std::optional<lua_Integer> index = {}, Any allow_fallback = {});
  METHOD(removeItem) virtual Item* removeItem_(Any item);
  METHOD(removeItemFrom) virtual Item* removeItemFrom_(Any storage, Any index);
  METHOD(setItem) virtual Item* setItem_(Any storage, Any index, Any item = {});
  METHOD(updateStoredItems) virtual void updateStoredItems_(Any storage = {});
  METHOD(getItemIndex) virtual Place getItemIndex_(Any item);
  METHOD(replaceItem) virtual Item* replaceItem_(Any item, Any replacement = {});
  METHOD(swapItems) virtual void swapItems_(Any storage1, Any index1, Any storage2, Any index2);
  METHOD(getItem) virtual Item* getItem_(Any storage, Any index);
  METHOD(hasItem) virtual std::tuple<bool, Item*> hasItem_(Any item);
  METHOD(getItemByID) virtual Item* getItemByID_(Any id);

  METHOD(isFull) virtual bool isFull_(Any storage, Any allow_fallback = {});
  METHOD(getItemCount) virtual lua_Integer getItemCount_(Any storage, Any allow_fallback = {});
  METHOD(getFreeSpace) virtual lua_Integer getFreeSpace_(Any storage, Any allow_fallback = {});

  METHOD(tryGiveItem) virtual Given tryGiveItem_(Any item, bool ignore_convert = false);
  METHOD(getDefaultStorage) virtual Storage getDefaultStorage_(Any item_or_type, bool ignore_convert = false);
  METHOD(getStorage) virtual Storage getStorage_(Any id);

  METHOD(load) virtual void load_(InventoryRecord data);
  METHOD(save) virtual InventoryRecord save_();
  METHOD(loadStorage) virtual void loadStorage_(Any storage, StorageRecord data);
  METHOD(saveStorage) virtual StorageRecord saveStorage_(Any storage);

  void settle();

 protected:
  static std::string takenText(Item& item, const std::string& storage);
  static std::string refusedText(Item& item, const std::string& storage);

 private:
  Storage find(const Any& storage_or_id);
  std::map<lua_Integer, Any> gapsIn(const Storage& in);  // by position, what lay there
  Any gapAt(const Storage& in, const Any& index) { return gapsIn(in)[index.as<lua_Integer>(0)]; }
  void fillGap(const Storage& in, lua_Integer position, const Any& gap, Item* placed);
  void closeGaps(const Storage& in);
  Storage findClosed(const Any& storage_or_id);  // for whoever counts
  Storage findToChange(const Any& storage_or_id, const Any& index);
  bool isBehindLast(const Storage& in, const Any& index);
  std::optional<lua_Integer> positionIn(const Storage& in, const Any& index);
  void warnOfType(const Item& item);
  bool isSettled();                 // at the end of each tick, as it belongs to the game
  Inventory* pocketOf(Item* item);  // null: it isn't carried
  Item* place(const Storage& storage, const Any& index, const Any& item, const Any& allow_fallback);
  Any fallback(const Storage& storage, const Any& allowed);  // nil where there is none, or it isn't allowed

  // Since it was settled:
  bool is_rearranged_ = false;
  script::Keyed<std::optional<Spot>> left_spots_{this};  // by item

  struct Asked {
    std::array<lua_Integer, 2> positions = {};  // the last ones: who exchanges two items needs both
    lua_Integer found = 0;                      // the last one, if it was asked where an item lies
  };
  Asked asked_;
};
