/*
 * Moves items between the inventories of two worlds. moveAll carries them over unchanged, in their
 * old storage and position where possible; convertItems asks the items for counterparts and has
 * addCounterparts add all of these or none. In both, an item leaves this inventory before anything
 * is added for it. When room is lacking, moveAll lets a storage grow, while convertItems puts the
 * item back.
 */
#include "engine/game/common/data/worldinventory.hpp"

#include "engine/core/report.hpp"

using script::Any;

void WorldInventory::addStorages(std::initializer_list<NewStorage> added) {
  for (const NewStorage& each : added)
    storages.set(each.id,
                 Storage().id(each.id).max(each.max).sorted(each.sorted).name(each.name).fallback(each.fallback));
}

// --- crossing over

void WorldInventory::addAnyway(Item& item) {
  if (!addItem(&item)) growFor(item, getDefaultStorage(&item));
}

void WorldInventory::growFor(Item& item, Storage storage) {
  if (!storage) return reportError("No storage takes \"" + item.getName() + "\"");
  // The storage gains one position, and the item goes into just that one.
  storage.max(storage.max() + 1);
  addItemTo(storage, storage.max(), &item);
}

// Everything keeps its place. Where a storage has become smaller meanwhile, it grows again.
void WorldInventory::moveAll(WorldInventory& to) {
  // The places are noted before anything is removed, since a sorted storage closes its gaps and
  // would shift the items still to come.
  std::vector<std::tuple<Any, lua_Integer, Item*>> all;
  for (const Any& id : storages.keys<Any>()) {
    const Storage storage = storages[id];
    for (const lua_Integer i : storage.filled())
      if (Item* item = storage[i].object<Item>()) all.emplace_back(id, i, item);
  }
  for (const auto& [id, index, item] : all) {
    removeItem(item);
    if (to.addItemTo(id, index, item) || to.addItem(item)) continue;
    const Storage former = to.getStorage(id);
    to.growFor(*item, former ? former : to.getDefaultStorage(item));
  }
}

// What arrives meanwhile has converted already, or belongs here.
void WorldInventory::convertItems(Inventory& to, const char* conversion) {
  std::vector<Item*> items;
  for (const std::string& id : convert_order) {
    const Storage storage = getStorage(id);
    if (!storage) continue;
    for (const lua_Integer j : storage.filled())
      if (Item* item = storage[j].object<Item>()) items.push_back(item);
  }
  for (Item* item : items) {
    if (!std::get<1>(getItemIndex(item))) continue;  // another one's conversion took it
    const Any counterparts = script::invoke<Any>(item, conversion, to);
    // A table with __index that isn't an item is taken for some other object, not for a list, and
    // is refused.
    const bool other_object = counterparts.isTable() && !counterparts.object<Item>() && counterparts["__index"];
    if (counterparts.isNumber() || counterparts.isFunction() || other_object)
      script::fail(std::string(conversion) + " of " + item->getName() +
                   " must answer an item, an id or a list of them, not " + counterparts.kind());
    // Without a counterpart the item stays in this inventory.
    if (!counterparts) continue;
    const auto [storage, index] = getItemIndex(item);  // nowhere if its conversion took it out
    removeItem(item);
    if (addCounterparts(counterparts, to)) continue;
    if (index)
      addItemTo(storage, *index, item, false);
    else
      addItem(item);
  }
}

// All of them find room, or none is added.
bool WorldInventory::addCounterparts(const Any& counterparts, Inventory& to) {
  // The answer true adds nothing and still counts as success, so the item is gone from here.
  if (counterparts == Any(true)) return true;
  Any list = counterparts;
  if (!list.isTable() || list.object<Item>()) {
    list = Any::table();
    list.append(counterparts);
  }
  std::vector<Item*> added;
  for (lua_Integer i = 1; i <= list.size(); ++i) {
    const Any each = list[i];
    if (!each.isText() && !each.object<Item>()) continue;
    if (Item* item = to.addItem(each)) {
      added.push_back(item);
      continue;
    }
    // One failure undoes the additions so far. An item that isn't found in the other inventory is
    // taken out of this one.
    for (Item* item : added)
      if (!to.removeItem(item)) removeItem(item);
    return false;
  }
  return true;
}
