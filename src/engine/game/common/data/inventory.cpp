#include "engine/game/common/data/inventory.hpp"

#include "engine/game/common/data/storage.hpp"

using script::Any;

void Inventory::init_() {
  storage_for_type = Any::table();
  storage_enabled = true;
  clear();
}

void Inventory::clear_() {
  storages = Any::table();
  stored_items = Any::table();
}

// --- storages

Any Inventory::getStorage_(Any id) { return storages.get()[id]; }
Any Inventory::find(const Any& storage) { return storage.isTable() ? storage : getStorage(storage); }

Any Inventory::fallback(const Any& storage, const Any& allowed) {
  return (allowed.absent() ? Any(storage_enabled) : allowed) ? storage["fallback"] : Any();
}

Any Inventory::getDefaultStorage_(Any type, bool) {
  return getStorage(storage_for_type.get()[type.isTable() ? type["type"] : type]);
}

static const char* const endless = "storages fall back on each other without end";

bool Inventory::isFull_(Any storage, Any allow_fallback) {
  const script::Level level(endless);
  const Storage in(find(storage));
  if (!in) return true;
  if (in.count() < in.max()) return false;
  const Any next = fallback(in, allow_fallback);
  return next.absent() || isFull(next, true);
}

lua_Integer Inventory::getItemCount_(Any storage, Any allow_fallback) {
  const script::Level level(endless);
  const Storage in(find(storage));
  if (!in) return 0;
  const Any next = fallback(in, allow_fallback);
  return in.count() + (next.absent() ? 0 : getItemCount(next, true));
}

lua_Integer Inventory::getFreeSpace_(Any storage, Any allow_fallback) {
  const script::Level level(endless);
  const Storage in(find(storage));
  if (!in) return 0;
  const Any next = fallback(in, allow_fallback);
  return in.max() - in.count() + (next.absent() ? 0 : getFreeSpace(next, true));
}

Inventory::Place Inventory::getNextIndex_(Any storage, lua_Integer index, Any allow_fallback) {
  const script::Level level(endless);
  const Storage in(find(storage));
  if (!in) return {};
  const lua_Integer max = in.max();
  for (lua_Integer i = std::max<lua_Integer>(index, 1); i <= max; ++i)
    if (in[i].absent()) return {in["id"], i};
  const Any next = fallback(in, allow_fallback);
  if (next.absent()) return {};
  return getNextIndex(next, index > max ? index - max : 1, true);
}

// --- putting items in and taking them out

Item* Inventory::addItem_(Any item, bool ignore_convert) {
  Item* added = Item::from(item);
  return added ? addItemTo(getDefaultStorage(added, ignore_convert), added) : nullptr;
}

Item* Inventory::addItemTo_(Any storage, Any index, Any item, Any allow_fallback) {
  if (!index.isNumber()) allow_fallback = item, item = index, index = {};
  const Storage to(find(storage));
  if (!to || item.absent()) return nullptr;
  if (index.absent()) {
    const auto [id, free] = getNextIndex(to, 1, allow_fallback);
    return free ? setItem(id, *free, item) : nullptr;
  }
  const std::optional<lua_Integer> position = to.position(index);
  if (!position) return nullptr;
  if (!to.sorted()) return to[*position].absent() ? setItem(to, *position, item) : nullptr;

  if (isFull(to, allow_fallback)) return nullptr;
  const lua_Integer max = to.max();
  if (to.count() == max) {  // the last one makes room
    const auto [id, free] = getNextIndex(to, max + 1, allow_fallback);
    if (!free) return nullptr;
    const Any last = to[max];
    to.put(max, {});
    setItem(id, *free, last);
  }
  Item* added = Item::from(item);
  to.insert(*position, added);
  updateStoredItems(to);
  return added;
}

Item* Inventory::setItem_(Any storage, Any index, Any item) {
  const Storage in(find(storage));
  const std::optional<lua_Integer> position = in.position(index);
  if (!position) return nullptr;
  Item* placed = Item::from(item);
  in.put(*position, placed);
  updateStoredItems(in);
  return placed;
}

Item* Inventory::removeItem_(Any item) {
  const auto [storage, index] = getItemIndex(item);
  return index ? removeItemFrom(storage, *index) : nullptr;
}

Item* Inventory::removeItemFrom_(Any storage, Any index) {
  Item* item = getItem(storage, index);
  if (item) setItem(storage, index);
  return item;
}

Item* Inventory::replaceItem_(Any item, Any replacement) {
  const auto [storage, index] = getItemIndex(item);
  return index && replacement ? setItem(storage, *index, replacement) : nullptr;
}

void Inventory::swapItems_(Any storage1, Any index1, Any storage2, Any index2) {
  const Storage first(find(storage1)), second(find(storage2));
  const std::optional<lua_Integer> here = first.position(index1), there = second.position(index2);
  if (!here || !there) return;
  const Any one = first[*here], other = second[*there];
  first.put(*here, other);
  second.put(*there, one);
  updateStoredItems(first);
  if (!(first == second)) updateStoredItems(second);
}

// --- finding them

void Inventory::updateStoredItems_(Any storage) {
  if (storage.absent()) {
    stored_items = Any::table();
    return storages.get().each([&](const Any&, const Any& each) { updateStoredItems(each); });
  }
  const Storage in(find(storage));
  if (!in) return;
  const Any index = stored_items, id = in["id"];
  index.each([&](const Any& item, const Any& place) {
    if (place["storage"] == id) index.set(item, nullptr);
  });
  const lua_Integer max = in.max();
  for (lua_Integer i = 1; i <= max; ++i) {
    const Any item = in[i];
    if (item.absent()) continue;
    const Any place = Any::table();
    place.set("storage", id);
    place.set("index", i);
    index.set(item, place);
  }
}

Inventory::Place Inventory::getItemIndex_(Any item) {
  const Any found = item.isText() ? Any::of(getItemByID(item)) : item;
  const Any place = stored_items.get()[found];
  if (place.absent()) return {};
  return {place["storage"], place["index"].as<lua_Integer>()};
}

Item* Inventory::getItem_(Any storage, Any index) {
  const Storage in(find(storage));
  const std::optional<lua_Integer> position = in.position(index);
  return position ? in[*position].object<Item>() : nullptr;
}

std::tuple<bool, Item*> Inventory::hasItem_(Any item) {
  Item* found = item.isText() ? getItemByID(item) : item.object<Item>();
  return {found && std::get<1>(getItemIndex(found)), found};
}

Item* Inventory::getItemByID_(Any id) {
  Item* found = nullptr;
  stored_items.get().each([&](const Any& item, const Any&) {
    if (item["id"] == id) found = item.object<Item>();
    return !found;
  });
  return found;
}

// --- telling the player

std::string Inventory::takenText(Item& item, const std::string& storage) {
  return "* ([color:yellow]" + item.getName() + "[color:reset] was added to your [color:yellow]" + storage +
         "[color:reset].)";
}

std::string Inventory::refusedText(Item& item, const std::string& storage) {
  return "* (You have too many [color:yellow]" + storage + "[color:reset] to take [color:yellow]" + item.getName() +
         "[color:reset].)";
}

std::tuple<bool, std::string> Inventory::tryGiveItem_(Any wanted, bool ignore_convert) {
  Item* item = Item::from(wanted);
  if (!item) script::fail("there is no item to give");
  const bool taken = addItem(item, ignore_convert);
  const Any storage = taken ? getStorage(std::get<0>(getItemIndex(item))) : getDefaultStorage(item, ignore_convert);
  const std::string name = storage.isTable() ? storage.get<std::string>("name", "") : "items";
  return {taken, taken ? takenText(*item, name) : refusedText(*item, name)};
}

// --- saving

Any Inventory::save_() {
  const Any record = Any::table(), saved = Any::table();
  storages.get().each([&](const Any& id, const Any& storage) { saved.set(id, saveStorage(storage)); });
  record.set("storage_enabled", storage_enabled);
  record.set("storages", saved);
  return record;
}

Any Inventory::saveStorage_(Any storage) {
  const Storage in(find(storage));
  const Any record = Any::table();
  const lua_Integer max = in.max();
  record.set("max", max);
  record.set("items", Item::saveAll(in, max));
  return record;
}

void Inventory::load_(Any data) {
  clear();
  storage_enabled = data.get("storage_enabled", storage_enabled.get());
  const Any saved = data["storages"];
  if (saved.isTable())
    storages.get().each([&](const Any& id, const Any& storage) {
      if (const Any record = saved[id]) loadStorage(storage, record);
    });
  updateStoredItems();
}

void Inventory::loadStorage_(Any storage, Any data) {
  const Storage in(find(storage));
  const lua_Integer max = data.get("max", in.max());
  in.set("max", max);
  const Any items = data["items"];
  lua_Integer last = 0;
  for (lua_Integer i = 1; i <= max; ++i) {
    const Any record = items.isTable() ? items[std::to_string(i)] : Any();
    const Any item = record ? Any::of(Item::saved(record)) : Any();
    if (!in.sorted())
      in.set(i, item);
    else if (item)
      in.set(++last, item);
  }
  if (in.sorted())
    while (++last <= max) in.set(last, nullptr);
  updateStoredItems(in);
}

SCRIPT_CLASS(Inventory) {}
