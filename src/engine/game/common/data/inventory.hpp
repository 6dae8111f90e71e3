// What the player carries: items in named storages, and an index that knows where each of them is.
//
// What doesn't fit into a storage goes to its fallback where that is allowed: by the argument, else by
// `storage_enabled`.
//
// Scripts put things into order with one setItem after the other. Meanwhile an item may lie in several places. The
// index names the one where it was put last; `settle` takes it out of the others, at the end of the tick.
//
// Scripts also go through a list by its positions while addItemTo takes things out of it. So what has moved away still
// lies there for them. The list closes up at the end of the tick, or as soon as somebody asks for the list or for what
// it holds, puts something into it, or comes back to the same position or the same item.
//
// Operations take a storage or its id, and an item or its id.
#pragma once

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
  Storage find(const Any& storage_or_id);                             // what has moved away may still lie there
  Storage findClosed(const Any& storage_or_id);                       // nothing lies there that has moved away
  bool closeUp(const Storage& in);                                    // whether something had moved away
  bool keepPlace(const Storage& in, lua_Integer index, Item& moved);  // false: it leaves its old place at once
  void warnOfType(const Item& item);
  std::vector<Inventory*> pockets();
  Inventory* pocketOf(Item* item);  // null: it isn't carried
  Item* place(const Storage& storage, const Any& index, const Any& item, const Any& allow_fallback);
  Any fallback(const Storage& storage, const Any& allowed);  // nil where there is none, or it isn't allowed

  bool is_rearranged_ = false;           // since it was settled
  script::Keyed<Any> moved_from_{this};  // by item: the storage that addItemTo has moved it out of
  bool keeps_places_ = false;            // meanwhile, no storage closes up
};
