#include "engine/game/common/data/inventory.hpp"

#include <algorithm>
#include <ranges>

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
  left_spots_.clear();
}

// --- storages

Storage Inventory::getStorage_(Any id) { return storages[id]; }
Storage Inventory::find(const Any& storage) { return storage.isTable() ? Storage(storage) : getStorage(storage); }

Any Inventory::fallback(const Storage& storage, const Any& allowed) {
  return (allowed.absent() ? Any(storage_enabled) : allowed) ? Any(storage.fallback()) : Any();
}

Storage Inventory::getDefaultStorage_(Any type, bool) {
  return getStorage(storage_for_type[type.isTable() ? type["type"] : type]);
}

static const char* const endless = "storages fall back on each other without end";

bool Inventory::isFull_(Any storage, Any allow_fallback) {
  const script::Level level(endless);
  const Storage in = find(storage);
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
  const Storage in = find(storage);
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

// One that is carried already makes room first, and goes back if it finds none.
Item* Inventory::addItemTo_(Any storage, Any index, Any item, Any allow_fallback) {
  if (!index.isNumber()) {  // it was left out
    allow_fallback = item;
    item = index;
    index = Any();
  }
  const Storage to = findClosed(storage);
  if (!to || item.absent()) return nullptr;
  Inventory* const pocket = pocketOf(item.object<Item>());
  if (!pocket) return place(to, index, item, allow_fallback);

  const auto [old_id, old_index] = pocket->getItemIndex(item);
  const Storage from = pocket->getStorage(old_id);
  const lua_Integer position = *pocket->positionIn(from, *old_index);
  pocket->removeItemFrom(from, *old_index);
  Item* moved = place(to, index, item, allow_fallback);
  if (!moved) {
    from.sorted() ? from.insert(position, item) : from.put(position, item);
    pocket->updateStoredItems(from);
  } else if (pocket->isSettled() && (pocket != this || std::get<0>(getItemIndex(moved)) != old_id)) {
    pocket->left_spots_.set(moved, Spot().storage(old_id).index(*old_index));
  }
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
  const Storage in = findToChange(storage, index);
  if (item && isBehindLast(in, index)) closeGaps(in);
  const std::optional<lua_Integer> position = positionIn(in, index);
  if (!position) return nullptr;
  Item* placed = Item::from(item);
  if (Inventory* const pocket = pocketOf(placed)) {  // it stays there as well until that is settled
    pocket->stored_items.erase(placed);
    pocket->is_rearranged_ = true;
  }
  if (const Any gap = gapAt(in, index); !gap)
    in.put(*position, placed);
  else
    fillGap(in, *position, gap, placed);
  if (placed) stored_items.set(placed, Spot().storage(in.id()).index(*position));
  updateStoredItems(in);
  return placed;
}

void Inventory::settle() {
  left_spots_.clear();
  if (!std::exchange(is_rearranged_, false)) return;
  for (const Any& id : storages.keys<Any>()) {
    const Storage in = storages[id];
    updateStoredItems(in);  // what lost its last place to something else still has the one before
    const std::vector<lua_Integer> filled = in.filled();
    for (const lua_Integer i : filled | std::views::reverse) {
      Item* const item = getItem(in, i);
      if (pocketOf(item) && getItemIndex(item) != Place(in.id(), i)) removeItemFrom(in, i);
    }
  }
}

// Whoever has put it away may take it out of its old place too.
Item* Inventory::removeItem_(Any item) {
  if (const std::optional<Spot> left = left_spots_[item]) return removeItemFrom(left->storage(), left->index());
  const auto [storage, index] = getItemIndex(item);
  return index ? removeItemFrom(storage, *index) : nullptr;
}

Item* Inventory::removeItemFrom_(Any storage, Any index) {
  const Any gap = gapAt(findToChange(storage, index), index);
  Item* item = gap ? gap.object<Item>() : getItem(storage, index);
  if (item) setItem(storage, index);
  return item;
}

Item* Inventory::replaceItem_(Any item, Any replacement) {
  const auto [storage, index] = getItemIndex(item);
  return index && replacement ? setItem(storage, *index, replacement) : nullptr;
}

void Inventory::swapItems_(Any storage1, Any index1, Any storage2, Any index2) {
  const Storage first(findToChange(storage1, index1)), second(findToChange(storage2, index2));
  const std::optional<lua_Integer> here = positionIn(first, index1), there = positionIn(second, index2);
  if (!here || !there) return;
  const Any one = first[*here], other = second[*there];
  first.put(*here, other);
  second.put(*there, one);
  updateStoredItems(first);
  if (!(first == second)) updateStoredItems(second);
}

// --- gaps

std::map<lua_Integer, Any> Inventory::gapsIn(const Storage& in) {
  std::map<lua_Integer, Any> gaps;
  for (const Any& item : left_spots_.keys<Any>())
    if (const auto spot = left_spots_[item]; in && spot->storage() == Any(in.id())) gaps[spot->index()] = item;
  return gaps;
}

// Who takes something out there closes the gap: for scripts, too, the positions behind it move up.
void Inventory::fillGap(const Storage& in, lua_Integer position, const Any& gap, Item* placed) {
  const lua_Integer filled = left_spots_[gap]->index();
  left_spots_.erase(gap);
  if (placed) return in.sorted() && in.count() < in.max() ? in.insert(position, placed) : in.put(position, placed);
  if (!in.sorted()) return;
  for (const auto& [other, item] : gapsIn(in))
    if (other > filled) left_spots_.set(item, Spot().storage(in.id()).index(other - 1));
}

void Inventory::closeGaps(const Storage& in) {
  for (const auto& [position, item] : gapsIn(in)) left_spots_.erase(item);
}

Storage Inventory::findClosed(const Any& storage) {
  const Storage in = find(storage);
  closeGaps(in);
  return in;
}

// Who changes a place without having asked for it knows it from the storage's own table, which has no gaps.
Storage Inventory::findToChange(const Any& storage, const Any& index) {
  const Storage in = find(storage);
  if (!gapAt(in, index) && !std::ranges::count(asked_.positions, index.as<lua_Integer>(0))) closeGaps(in);
  return in;
}

// Who has gone through the list and then sets something there may append it: nothing is lost. Who has asked for the
// place of an item means that one.
bool Inventory::isBehindLast(const Storage& in, const Any& index) {
  const auto position = index.as<lua_Integer>(0);
  return in && in.sorted() && position > in.count() && position != asked_.found && !gapAt(in, index);
}

// Where in the storage a script's position lies.
std::optional<lua_Integer> Inventory::positionIn(const Storage& in, const Any& index) {
  if (!in || !in.sorted()) return in.position(index);
  const auto wanted = index.as<lua_Integer>(0);
  const auto gaps = gapsIn(in);
  return in.position(wanted - std::distance(gaps.begin(), gaps.lower_bound(wanted)));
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
    if (const Any item = in[i]; item && !pocketOf(item.object<Item>()))
      stored_items.set(item, Spot().storage(id).index(i));
}

Inventory::Place Inventory::getItemIndex_(Any item) {
  const Any found = item.isText() ? Any::of(getItemByID(item)) : item;
  const std::optional<Spot> spot = stored_items[found];
  if (!spot) return {};
  const Storage in = storages[spot->storage()];
  lua_Integer index = spot->index();
  if (in && in.sorted())
    for (const auto& [gap, gone] : gapsIn(in)) index += gap <= index;
  asked_ = {{asked_.positions[1], index}, index};
  return {spot->storage(), index};
}

bool Inventory::isSettled() { return std::ranges::count(game().pockets(), this) > 0; }

// Nothing is carried in both worlds' pockets. What a script fills beside them is no pocket: it may hold the same.
Inventory* Inventory::pocketOf(Item* item) {
  if (!item) return nullptr;
  std::vector<Inventory*> pockets = game().pockets();
  if (!isSettled()) pockets = {this};
  for (Inventory* pocket : pockets) {
    const auto asked = pocket->asked_;
    const auto [storage, index] = pocket->getItemIndex(item);
    // Scripts may have taken it out of the storage without telling the index.
    const bool is_there = index && pocket->getItem(storage, *index) == item;
    pocket->asked_ = asked;  // by scripts
    if (is_there) return pocket;
  }
  return nullptr;
}

Item* Inventory::getItem_(Any storage, Any index) {
  const Storage in = find(storage);
  if (gapAt(in, index)) closeGaps(in);
  asked_ = {{asked_.positions[1], index.as<lua_Integer>(0)}};
  const std::optional<lua_Integer> position = positionIn(in, index);
  return position ? in[*position].object<Item>() : nullptr;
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
