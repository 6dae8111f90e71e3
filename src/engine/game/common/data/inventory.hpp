// What the player carries: items in named storages, and an index that knows where each of them is.
//
// What doesn't fit into a storage goes to its fallback where that is allowed: by the argument, else by
// `storage_enabled`.
//
// Scripts go through a list by its positions while they put things elsewhere, with addItemTo or setItem. So what is put
// elsewhere leaves a gap, and the others keep their positions. The list closes up as soon as somebody looks at a gap,
// counts what is there, asks where an item lies or adds something: at the latest when the tick or the scene is over.
//
// They also put a list into order with one setItem after the other, and count in between. So an item that is replaced
// by another one of its list takes that one's place, and leaves when the tick is over, unless it was put somewhere.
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
  METHOD(onClone) virtual void onClone_(Any source);

  METHOD(load) virtual void load_(InventoryRecord data);
  METHOD(save) virtual InventoryRecord save_();
  METHOD(loadStorage) virtual void loadStorage_(Any storage, StorageRecord data);
  METHOD(saveStorage) virtual StorageRecord saveStorage_(Any storage);

  void settle(bool in_scene = false);

 protected:
  static std::string takenText(Item& item, const std::string& storage);
  static std::string refusedText(Item& item, const std::string& storage);

 private:
  Storage find(const Any& storage_or_id);
  Storage findWithoutGaps(const Any& storage_or_id);
  void warnOfType(const Item& item);
  Item* place(const Storage& storage, const Any& index, const Any& item, const Any& allow_fallback);
  Any fallback(const Storage& storage, const Any& allowed);  // nil where there is none, or it isn't allowed

  std::vector<Inventory*> pockets();
  Inventory* pocketOf(Item* item);  // null: it isn't carried
  Place spotOf(const Any& item);    // as getItemIndex, but gaps stay
  bool isIndexed(const Any& item);  // and lies there

  std::pair<Storage, lua_Integer> takeOut(const Any& item);  // and where it was
  void allowGaps(const Storage& list);
  void closeGaps(const Storage& list);

  script::Keyed<bool> replaced_{this};  // by item: whether it leaves when the tick is over
};
