/*
 * Keeps items in storages, which are script tables, and mirrors them in stored_items, which maps
 * an item to its storage id and position. Changes to a list are followed by updateStoredItems, and
 * spotOf rebuilds the index when an item isn't where it says. takeOut leaves a gap in a sorted
 * list, and closeGaps moves the rest together later. An item replaced within its own list is
 * marked in replaced_ until it is placed again or settle removes it. Saving settles first, so
 * records hold final positions.
 */
#include "engine/game/common/data/inventory.hpp"

#include <algorithm>
#include <map>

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

// Both tables go together: an index kept from before would name positions that no longer exist.
// With no storages left, addItem finds no place until some are set up again.
void Inventory::clear_() {
  storages = Any::table();
  stored_items = Any::table();
}

// --- storages

Storage Inventory::getStorage_(Any id) { return storages[id]; }
Storage Inventory::find(const Any& storage) { return storage.isTable() ? Storage(storage) : getStorage(storage); }

Storage Inventory::findWithoutGaps(const Any& storage) {
  const Storage in = find(storage);
  closeGaps(in);
  return in;
}

// Nil and false differ here: nil leaves it to storage_enabled, while false forbids the fallback
// even where storage_enabled is true.
Any Inventory::fallback(const Storage& storage, const Any& allowed) {
  return (allowed.absent() ? Any(storage_enabled) : allowed) ? Any(storage.fallback()) : Any();
}

Storage Inventory::getDefaultStorage_(Any type, bool) {
  return getStorage(storage_for_type[type.isTable() ? type["type"] : type]);
}

// The recursive methods below open a script::Level with this text, since a chain of fallbacks may
// lead back to a storage it has already passed.
static const char* const endless = "storages fall back on each other without end";

bool Inventory::isFull_(Any storage, Any allow_fallback) {
  const script::Level level(endless);
  const Storage in = find(storage);
  if (!in) return true;
  if (in.count() < in.max()) return false;
  const Any next = fallback(in, allow_fallback);
  // The first call has settled whether fallbacks count, so true is passed on and storage_enabled
  // isn't asked again further down the chain.
  return next.absent() || isFull(next, true);
}

lua_Integer Inventory::getItemCount_(Any storage, Any allow_fallback) {
  const script::Level level(endless);
  const Storage in = findWithoutGaps(storage);
  if (!in) return 0;
  const Any next = fallback(in, allow_fallback);
  return in.count() + (next.absent() ? 0 : getItemCount(next, true));
}

// Adds up the free places along the chain: 10 items of 12 here and 20 of 24 in the fallback give 2
// + 4 = 6.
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
  const Storage in = find(storage);
  if (!in) return {};
  const lua_Integer max = in.max();
  for (lua_Integer i = std::max<lua_Integer>(index, 1); i <= max; ++i)
    if (in[i].absent()) return {in.id(), i};
  const Any next = fallback(in, allow_fallback);
  if (next.absent()) return {};
  // A start beyond this storage counts on into the next one: with a max of 12, a start at 15
  // becomes 3 there. If the search began inside this storage, the next is searched from 1.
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
  // Without a storage for its type the item is still passed on: addItemTo answers nullptr for an
  // empty Storage, just as when there is no room.
  if (!home) warnOfType(*added);
  return addItemTo(home, added);
}

// One that is carried already makes room first, and goes back if it finds none.
Item* Inventory::addItemTo_(Any storage, Any index, Any item, Any allow_fallback) {
  // In the short form (storage, item, allow_fallback) each argument stands one place too early.
  // They are moved from the last to the first, or item would be overwritten before it is read.
  if (!index.isNumber()) {  // it was left out
    allow_fallback = item;
    item = index;
    index = Any();
  }
  const Storage to = findWithoutGaps(storage);
  if (!to || item.absent()) return nullptr;
  Inventory* const pocket = pocketOf(item.object<Item>());
  if (!pocket) return place(to, index, item, allow_fallback);

  // It is taken out before a place is sought, so that its own place counts as free: otherwise an
  // item couldn't move within a full storage.
  const auto [from, old_index] = pocket->takeOut(item);
  Item* const moved = place(to, index, item, allow_fallback);
  if (moved) return moved;
  // It returns to the list and pocket it came from, and that pocket may be another inventory than
  // this one.
  from.insert(old_index, item);
  pocket->updateStoredItems(from);
  return nullptr;
}

Item* Inventory::place(const Storage& to, const Any& index, const Any& item, const Any& allow_fallback) {
  closeGaps(to);
  if (index.absent()) {
    const auto [id, free] = getNextIndex(to, 1, allow_fallback);
    return free ? setItem(id, *free, item) : nullptr;
  }
  const std::optional<lua_Integer> position = to.position(index);
  if (!position) return nullptr;
  // Positions are fixed in a storage that isn't sorted, so a taken one is refused. In a sorted one
  // the items from that position on move up instead.
  if (!to.sorted()) return to[*position].absent() ? setItem(to, *position, item) : nullptr;

  if (isFull(to, allow_fallback)) return nullptr;
  const lua_Integer max = to.max();
  // With a max of 12 and an insertion at 3, item 12 goes to the fallback and the old items 3 to 11
  // become 4 to 12. Starting at max + 1 makes getNextIndex begin at 1 of the fallback. This comes
  // before the insertion, so the list never holds more than its max.
  if (to.count() == max) {  // the last one makes room
    const auto [id, free] = getNextIndex(to, max + 1, allow_fallback);
    if (!free) return nullptr;
    setItem(id, *free, to[max]);
  }
  Item* added = Item::from(item);
  replaced_.erase(added);
  to.insert(*position, added);
  updateStoredItems(to);
  return added;
}

// One that is carried already leaves its old place. In the same list, what it replaces lies there for now.
Item* Inventory::setItem_(Any storage, Any index, Any item) {
  const Storage in = find(storage);
  const std::optional<lua_Integer> position = in.position(index);
  if (!position) return nullptr;
  Item* placed = Item::from(item);
  if (Inventory* const pocket = pocketOf(placed)) {
    // Read before takeOut, which may change this same list.
    const Any replaced = in.peek(*position);
    const auto [from, old_index] = pocket->takeOut(placed);
    // With A at 1 and B at 3, setting B at 1 puts A at 3 and marks it, so settle removes A unless
    // it is placed first.
    if (replaced && from == in && in.allows_gaps()) {
      in.set(old_index, replaced);
      replaced_.set(replaced, true);
    }
  }
  // Whatever is placed stays. This also undoes the mark that an item gets above when it is set
  // where it already lies.
  if (placed) replaced_.erase(placed);
  in.put(*position, placed);
  updateStoredItems(in);
  return placed;
}

// In a list that allows gaps, the others keep their positions: a script goes through it. By its position it is taken
// out as from any other, since whoever pays with the first one twice means two.
Item* Inventory::removeItem_(Any item) {
  const auto [id, index] = spotOf(item);
  if (!index) return nullptr;
  const Storage in = find(id);
  if (!in.allows_gaps()) return removeItemFrom(in, *index);
  // Read before takeOut empties the position, since the argument may be only an id.
  Item* const removed = in.peek(*index).object<Item>();
  takeOut(removed);
  return removed;
}

Item* Inventory::removeItemFrom_(Any storage, Any index) {
  const Storage in = find(storage);
  const std::optional<lua_Integer> position = in.position(index);
  Item* item = position ? in.peek(*position).object<Item>() : nullptr;
  if (item) setItem(storage, index);
  return item;
}

Item* Inventory::replaceItem_(Any item, Any replacement) {
  const auto [storage, index] = spotOf(item);
  return index && replacement ? setItem(storage, *index, replacement) : nullptr;
}

void Inventory::swapItems_(Any storage1, Any index1, Any storage2, Any index2) {
  const Storage first(findWithoutGaps(storage1)), second(findWithoutGaps(storage2));
  const std::optional<lua_Integer> here = first.position(index1), there = second.position(index2);
  if (!here || !there) return;
  // Both are read before either is written, so a swap within one storage loses nothing. Either may
  // be absent, and then the other simply moves.
  const Any one = first[*here], other = second[*there];
  first.put(*here, other);
  second.put(*there, one);
  updateStoredItems(first);
  if (!(first == second)) updateStoredItems(second);
}

// A clone's items are copies too, but its index still names those of the old one.
void Inventory::onClone_(Any) { updateStoredItems(); }

// --- gaps

std::pair<Storage, lua_Integer> Inventory::takeOut(const Any& item) {
  // The item must be carried, as the index is used without a test: callers ask pocketOf or spotOf
  // first.
  const auto [id, index] = spotOf(item);
  const Storage from = find(id);
  if (from.sorted()) allowGaps(from);
  from.allows_gaps() ? from.set(*index, nullptr) : from.put(*index, {});
  updateStoredItems(from);
  return {from, *index};
}

// Scripts also use the list's own table: it closes up where they come to a gap, or ask for its length. A copy has no
// gaps, and leaves the list as it is.
void Inventory::allowGaps(const Storage& list) {
  if (Any::global("getmetatable").call<Any>(list)) return;  // it does already, or is a mod's own kind of table
  const auto read = [this](Storage list, Any key) {
    if (!key.isNumber()) return key == Any("allows_gaps") ? Any(true) : Any();
    // closeGaps takes the metatable off first, so the read that follows is a plain one and doesn't
    // end up here again.
    closeGaps(list);
    return list[key];
  };
  const auto count = [this](Storage list) {
    closeGaps(list);
    return list.count();
  };
  const auto withoutGaps = [](Storage list) {
    const Storage closed(Any::table());
    list.each([&](const Any& key, const Any& value) { closed.set(key, value); });
    closed.closeGaps();
    return closed;
  };
  const Any metatable =
      script::table("__index", closure(read), "__len", closure(count), "__copied", closure(withoutGaps));
  Any::global("setmetatable").call(list, metatable);
  // Entered once, however many of its lists have gaps.
  if (!game().with_gaps.contains(this)) game().with_gaps.add(this);
}

void Inventory::closeGaps(const Storage& list) {
  if (!list || !list.allows_gaps()) return;
  // The metatable goes before the items move, or reading a gap on the way would call closeGaps
  // again. Afterwards positions have changed, so the index is renewed.
  Any::global("setmetatable").call(list, nullptr);
  list.closeGaps();
  updateStoredItems(list);
}

void Inventory::settle(bool in_scene) {
  // Removing these may leave new gaps, so it comes before the lists are closed. During a scene the
  // gaps stay, and only the replaced items leave.
  for (const Any& item : replaced_.keys<Any>()) removeItem(item);
  replaced_.clear();
  if (in_scene) return;
  for (const Any& id : storages.keys<Any>()) closeGaps(storages[id]);
}

// --- finding them

void Inventory::updateStoredItems_(Any storage) {
  if (storage.absent()) {
    stored_items = Any::table();
    for (const Any& id : storages.keys<Any>()) {
      storages[id].set("id", id);  // a mod may have left it out
      updateStoredItems(storages[id]);
    }
    return;
  }
  const Storage in = find(storage);
  if (!in) return;
  const Any id = in.id();
  // Old entries of this storage go first, or an item that has left the list would keep its spot in
  // the index.
  for (const Any& item : stored_items.keys<Any>())
    if (stored_items[item]->storage() == id) stored_items.erase(item);
  for (const lua_Integer i : in.filled()) stored_items.set(in[i], Spot().storage(id).index(i));
}

Inventory::Place Inventory::getItemIndex_(Any item) {
  // Closing gaps can move the item, so its spot is asked for twice: with a gap at 2, an item at 5
  // is then reported at 4.
  findWithoutGaps(std::get<0>(spotOf(item)));
  return spotOf(item);
}

Inventory::Place Inventory::spotOf(const Any& item) {
  const Any found = item.isText() ? Any::of(getItemByID(item)) : item;
  if (!found) return {};
  if (!isIndexed(found)) updateStoredItems();  // scripts may have changed a storage's own table, say with table.sort
  const std::optional<Spot> spot = stored_items[found];
  if (!spot) return {};
  return {spot->storage(), spot->index()};
}

bool Inventory::isIndexed(const Any& item) {
  const std::optional<Spot> spot = stored_items[item];
  return spot && find(spot->storage()).peek(spot->index()) == item;
}

// Nothing is carried in both worlds' pockets. What a script fills beside them is no pocket: it may hold the same.
std::vector<Inventory*> Inventory::pockets() {
  std::vector<Inventory*> pockets = game().pockets();
  return std::ranges::count(pockets, this) ? pockets : std::vector{this};
}

Inventory* Inventory::pocketOf(Item* item) {
  // The index is looked at first because spotOf rebuilds it for an item that it doesn't know,
  // which every new item would cause.
  for (Inventory* pocket : pockets())
    if (pocket->stored_items[item] && std::get<1>(pocket->spotOf(item))) return pocket;
  return nullptr;
}

Item* Inventory::getItem_(Any storage, Any index) {
  const Storage in = find(storage);
  const std::optional<lua_Integer> position = in.position(index);
  return position ? in[*position].object<Item>() : nullptr;
}

std::tuple<bool, Item*> Inventory::hasItem_(Any item) {
  Item* found = item.isText() ? getItemByID(item) : item.object<Item>();
  // The item comes back even if it isn't carried, so callers have to look at the first value.
  return {found && std::get<1>(spotOf(found)), found};
}

// Of several, one in the storage of its type: the others may hold what the player has put away.
Item* Inventory::getItemByID_(Any id) {
  Item* elsewhere = nullptr;
  for (const Any& storage : storages.keys<Any>()) {
    const Storage in = storages[storage];
    for (const lua_Integer i : in.filled()) {
      Item* item = in.peek(i).object<Item>();
      if (!item || !(id == item->id)) continue;
      if (storage == storage_for_type[item->type]) return item;
      elsewhere = item;
    }
  }
  return elsewhere;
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
  // An item that was taken may lie in a fallback, so its real place is looked up for the text. A
  // refusal names the storage of its type, or "items" if there is none.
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
  // Only storages that exist after clear are filled, and a saved one under another id is passed
  // over.
  for (const Any& id : storages.keys<Any>())
    if (const Any record = data.storages()[id]) loadStorage(storages[id], record.to<StorageRecord>("a saved storage"));
  updateStoredItems();
}

void Inventory::loadStorage_(Any storage, StorageRecord data) {
  Storage in = find(storage);
  // The saved max comes first, because records at positions beyond it are dropped below.
  if (data.max()) in.max(*data.max());
  // Saved positions are texts and a table has no dependable order, so the map sorts them by
  // number. A key that is no number becomes 0 and is dropped.
  std::map<lua_Integer, Any> records;  // by position
  data.items().each([&, max = in.max()](const Any& key, const Any& record) {
    const lua_Integer position = key.as<lua_Integer>(0);
    if (record && position >= 1 && position <= max) records[position] = record;
  });
  for (const lua_Integer i : in.filled()) in.set(i, nullptr);
  lua_Integer last = 0;
  // A record that can't be loaded leaves no hole in a sorted storage: of 1, 2 and 5 with 2
  // failing, the items go to 1 and 2, elsewhere to 1 and 5.
  for (const auto& [position, record] : records)
    if (Item* item = Item::saved(record)) in.set(in.sorted() ? ++last : position, item);
  updateStoredItems(in);
}

SCRIPT_CLASS(Inventory) {}
