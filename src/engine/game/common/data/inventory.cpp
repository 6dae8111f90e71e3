#include "engine/game/common/data/inventory.hpp"

#include <algorithm>
#include <map>
#include <ranges>

#include "engine/core/meanwhile.hpp"
#include "engine/core/report.hpp"
#include "engine/game/common/data/darkinventory.hpp"
#include "engine/game/common/data/lightinventory.hpp"
#include "engine/game/game.hpp"
#include "script/trace.hpp"
#include "utils/typos.hpp"

using script::Any;

void Inventory::init_() {
  storage_enabled = true;
  clear();
}

void Inventory::clear_() {
  storages = Any::table();
  stored_items = Any::table();
}

// --- storages

static Item* itemAt(const Storage& in, const Any& index) {
  const std::optional<lua_Integer> position = in.position(index);
  return position ? in[*position].object<Item>() : nullptr;
}

Storage Inventory::getStorage_(Any id) {
  const Storage found(storages[id]);
  if (!keeps_places_) closeUp(found);
  return found;
}

Storage Inventory::find(const Any& storage) {
  const Meanwhile as_it_is(keeps_places_, true);
  return storage.isTable() ? Storage(storage) : getStorage(storage);
}

Storage Inventory::findClosed(const Any& storage) {
  const Storage in = find(storage);
  closeUp(in);
  return in;
}

Any Inventory::fallback(const Storage& storage, const Any& allowed) {
  return (allowed.absent() ? Any(storage_enabled) : allowed) ? Any(storage.fallback()) : Any();
}

Storage Inventory::getDefaultStorage_(Any type, bool) {
  return getStorage(storage_for_type[type.isTable() ? type["type"] : type]);
}

static const char* const endless = "storages fall back on each other without end";

bool Inventory::isFull_(Any storage, Any allow_fallback) {
  const script::Level level(endless);
  const Storage in = findClosed(storage);
  if (!in) return true;
  if (in.count() < in.max()) return false;
  const Any next = fallback(in, allow_fallback);
  return next.absent() || isFull(next, true);
}

lua_Integer Inventory::getItemCount_(Any storage, Any allow_fallback) {
  const script::Level level(endless);
  const Storage in = findClosed(storage);
  if (!in) return 0;
  const Any next = fallback(in, allow_fallback);
  return in.count() + (next.absent() ? 0 : getItemCount(next, true));
}

lua_Integer Inventory::getFreeSpace_(Any storage, Any allow_fallback) {
  const script::Level level(endless);
  const Storage in = findClosed(storage);
  if (!in) return 0;
  const Any next = fallback(in, allow_fallback);
  return in.max() - in.count() + (next.absent() ? 0 : getFreeSpace(next, true));
}

Inventory::Place Inventory::getNextIndex_(Any storage, std::optional<lua_Integer> from, Any allow_fallback) {
  const lua_Integer index = from.value_or(1);
  const script::Level level(endless);
  const Storage in = findClosed(storage);
  if (!in) return {};
  const lua_Integer max = in.max();
  for (lua_Integer i = std::max<lua_Integer>(index, 1); i <= max; ++i)
    if (in[i].absent()) return {in.id(), i};
  const Any next = fallback(in, allow_fallback);
  if (next.absent()) return {};
  return getNextIndex(next, index > max ? index - max : 1, true);
}

// --- putting items in and taking them out

// Such an item finds no room anywhere, and the player would be told that the inventory is full.
void Inventory::warnOfType(const Item& item) {
  warnOfContent(script::lineOfMethod(Any(&item), "init") + '"' + item.id.value_or("?") + "\" has type = \"" +
                item.type + "\", which no storage takes" + utils::didYouMean(item.type, Any(this)["storage_for_type"]));
}

Item* Inventory::addItem_(Any item, bool ignore_convert) {
  Item* added = Item::from(item);
  if (!added) return nullptr;
  const Storage home = getDefaultStorage(added, ignore_convert);
  if (!home) warnOfType(*added);
  return addItemTo(home, added);
}

// One that is carried already makes room first. It goes back if it finds none, and for a while also if it has moved.
Item* Inventory::addItemTo_(Any storage, Any index, Any item, Any allow_fallback) {
  if (!index.isNumber()) {  // it was left out
    allow_fallback = item;
    item = index;
    index = Any();
  }
  const Storage to = findClosed(storage);
  if (!to || item.absent()) return nullptr;
  for (Inventory* each : pockets()) each->closeUp(Storage(each->moved_from_[item]));  // it moves on
  Inventory* const pocket = pocketOf(item.object<Item>());
  if (!pocket) return place(to, index, item, allow_fallback);

  const auto [old_id, old_index] = pocket->getItemIndex(item);
  const Storage from = pocket->find(old_id);
  pocket->removeItemFrom(from, *old_index);
  Item* const moved = place(to, index, item, allow_fallback);
  if (moved && !pocket->keepPlace(from, *old_index, *moved)) return moved;
  from.sorted() ? from.insert(*old_index, item) : from.put(*old_index, item);
  pocket->updateStoredItems(from);
  return moved;
}

Item* Inventory::place(const Storage& to, const Any& index, const Any& item, const Any& allow_fallback) {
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
  const Storage in = find(storage);
  const std::optional<lua_Integer> position = in.position(index);
  if (!position) return nullptr;
  Item* placed = Item::from(item);
  if (Inventory* const pocket = pocketOf(placed)) {  // it stays there as well until that is settled
    pocket->stored_items.erase(placed);
    pocket->is_rearranged_ = true;
  }
  in.put(*position, placed);
  if (placed) {
    stored_items.set(placed, Spot().storage(in.id()).index(*position));
    moved_from_.erase(placed);
  }
  updateStoredItems(in);
  return placed;
}

void Inventory::settle() {
  if (!std::exchange(is_rearranged_, false)) return;
  for (const Any& id : storages.keys<Any>()) {
    const Storage in = storages[id];
    closeUp(in);
    updateStoredItems(in);  // what lost its last place to something else still has the one before
    const std::vector<lua_Integer> filled = in.filled();
    for (const lua_Integer i : filled | std::views::reverse) {
      Item* const item = getItem(in, i);
      if (pocketOf(item) && getItemIndex(item) != Place(in.id(), i)) removeItemFrom(in, i);
    }
  }
  moved_from_.clear();
}

bool Inventory::keepPlace(const Storage& in, lua_Integer index, Item& moved) {
  const bool is_free = in.sorted() ? in.count() < in.max() : in[index].absent();
  const bool is_back = std::get<0>(getItemIndex(&moved)) == Any(in.id());  // it has overflowed into where it was
  const bool is_settled = std::ranges::count(game().pockets(), this) > 0;
  if (!is_free || is_back || !is_settled) return false;
  moved_from_.set(&moved, in);
  return is_rearranged_ = true;
}

bool Inventory::closeUp(const Storage& in) {
  const std::vector<Any> moved = moved_from_.keys<Any>();
  if (!in || moved.empty()) return false;
  bool has_closed = false;
  const std::vector<lua_Integer> filled = in.filled();
  for (const lua_Integer i : filled | std::views::reverse) {
    if (!(moved_from_[in[i]] == in)) continue;
    in.put(i, {});
    has_closed = true;
  }
  for (const Any& item : moved)
    if (moved_from_[item] == in) moved_from_.erase(item);
  if (has_closed) updateStoredItems(in);
  return has_closed;
}

// Whoever has put it away may take it out of its old place too.
Item* Inventory::removeItem_(Any item) {
  if (closeUp(Storage(moved_from_[item]))) return item.object<Item>();
  const auto [storage, index] = getItemIndex(item);
  return index ? removeItemFrom(storage, *index) : nullptr;
}

Item* Inventory::removeItemFrom_(Any storage, Any index) {
  Item* item = itemAt(find(storage), index);
  if (item) setItem(storage, index);
  return item;
}

Item* Inventory::replaceItem_(Any item, Any replacement) {
  const auto [storage, index] = getItemIndex(item);
  return index && replacement ? setItem(storage, *index, replacement) : nullptr;
}

void Inventory::swapItems_(Any storage1, Any index1, Any storage2, Any index2) {
  const Storage first(findClosed(storage1)), second(findClosed(storage2));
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
    for (const Any& id : storages.keys<Any>()) updateStoredItems(storages[id]);
    return;
  }
  const Storage in = find(storage);
  if (!in) return;
  const Any id = in.id();
  for (const Any& item : stored_items.keys<Any>())
    if (stored_items[item]->storage() == id && pocketOf(item.object<Item>()) != this) stored_items.erase(item);
  const std::vector<lua_Integer> filled = in.filled();
  for (const lua_Integer i : filled | std::views::reverse)
    if (const Any item = in[i]; item && !(moved_from_[item] == in) && !pocketOf(item.object<Item>()))
      stored_items.set(item, Spot().storage(id).index(i));
}

Inventory::Place Inventory::getItemIndex_(Any item) {
  const Any found = item.isText() ? Any::of(getItemByID(item)) : item;
  const std::optional<Spot> spot = stored_items[found];
  if (!spot) return {};
  return {spot->storage(), spot->index()};
}

// Nothing is carried in both worlds' pockets. What a script fills beside them is no pocket: it may hold the same.
std::vector<Inventory*> Inventory::pockets() {
  std::vector<Inventory*> pockets = game().pockets();
  return std::ranges::count(pockets, this) ? pockets : std::vector{this};
}

Inventory* Inventory::pocketOf(Item* item) {
  if (!item) return nullptr;
  for (Inventory* pocket : pockets()) {
    const auto [storage, index] = pocket->getItemIndex(item);
    // Scripts may have taken it out of the storage without telling the index.
    if (index && itemAt(pocket->find(storage), *index) == item) return pocket;
  }
  return nullptr;
}

Item* Inventory::getItem_(Any storage, Any index) {
  const Storage in = find(storage);
  Item* const item = itemAt(in, index);
  if (!(moved_from_[item] == in)) return item;
  closeUp(in);
  return itemAt(in, index);
}

std::tuple<bool, Item*> Inventory::hasItem_(Any item) {
  Item* found = item.isText() ? getItemByID(item) : item.object<Item>();
  return {found && std::get<1>(getItemIndex(found)), found};
}

Item* Inventory::getItemByID_(Any id) {
  for (Item* item : stored_items.keys<Item*>())
    if (id == item->id) return item;
  return nullptr;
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

Inventory::Given Inventory::tryGiveItem_(Any wanted, bool ignore_convert) {
  Item* item = Item::from(wanted);
  if (!item) script::fail("there is no item to give");
  const bool taken = addItem(item, ignore_convert);
  const Storage storage = taken ? getStorage(std::get<0>(getItemIndex(item))) : getDefaultStorage(item, ignore_convert);
  const std::string name = storage ? storage.name() : "items";
  return {taken, taken ? takenText(*item, name) : refusedText(*item, name)};
}

// --- saving

InventoryRecord Inventory::save_() {
  settle();
  const Table saved;
  for (const Any& id : storages.keys<Any>()) saved.set(id, saveStorage(storages[id]));
  return InventoryRecord().storage_enabled(storage_enabled).storages(saved);
}

StorageRecord Inventory::saveStorage_(Any storage) {
  const Storage in = find(storage);
  return StorageRecord().max(in.max()).items(Item::saveAll(in, in.filled()));
}

void Inventory::load_(InventoryRecord data) {
  clear();
  if (!data.storage_enabled().absent()) storage_enabled = data.storage_enabled();
  for (const Any& id : storages.keys<Any>())
    if (const Any record = data.storages()[id]) loadStorage(storages[id], record.to<StorageRecord>("a saved storage"));
  updateStoredItems();
}

void Inventory::loadStorage_(Any storage, StorageRecord data) {
  Storage in = find(storage);
  if (data.max()) in.max(*data.max());
  std::map<lua_Integer, Any> records;  // by position
  data.items().each([&, max = in.max()](const Any& key, const Any& record) {
    const lua_Integer position = key.as<lua_Integer>(0);
    if (record && position >= 1 && position <= max) records[position] = record;
  });
  for (const lua_Integer i : in.filled()) in.set(i, nullptr);
  lua_Integer last = 0;
  for (const auto& [position, record] : records)
    if (Item* item = Item::saved(record)) in.set(in.sorted() ? ++last : position, item);
  updateStoredItems(in);
}

SCRIPT_CLASS(Inventory) {}
