/*
 * Supplies the default answers of an item's hooks and getters, converts it between the two worlds,
 * and saves and restores it. Items come into being through from, which makes a new one of an id;
 * saved builds on that and then has load apply the record. An item and its counterpart may refer
 * to each other, so save marks the item while it runs and saveUnlessSaving breaks the circle.
 */
#include "engine/game/common/data/item.hpp"

#include <cmath>

#include "engine/core/meanwhile.hpp"
#include "engine/core/report.hpp"
#include "engine/game/common/data/capitals.hpp"
#include "engine/game/common/data/darkinventory.hpp"
#include "engine/game/game.hpp"
#include "engine/game/world/world.hpp"
#include "engine/mods/advice.hpp"
#include "engine/mods/registry.hpp"
#include "utils/random.hpp"

using script::Any;

// An id makes a new item on each call, while an item comes back as it is. What is absent gives
// null, and anything else that is no item is a script error.
Item* Item::from(const Any& item) {
  if (!item) return nullptr;
  Item* found = item.isText() ? Registry->createItem(item).object<Item>() : item.object<Item>();
  if (!found) script::fail("an item or the id of one belongs here, not " + item.kind());
  if (item.isText()) {
    advice::warnOfWord(Any(found), "target", found->target, {"ally", "party", "enemy", "enemies", "none"});
    advice::warnOfWord(Any(found), "usable_in", found->usable_in, {"all", "world", "battle", "none"});
  }
  return found;
}

Item* Item::saved(const Any& record, const char* noun) {
  const Any id = record.isTable() ? record["id"] : record;
  // An unknown id is reported and skipped rather than raised, so one lost item doesn't stop the
  // rest from loading.
  if (!id.isText() || !Registry->getItem(id)) {
    const std::string name = id.as<std::string>("");
    reportError("Could not load " + std::string(noun) + " \"" + name + "\"");
    return nullptr;
  }
  Item* item = from(id);
  if (record.isTable()) item->load(record.to<ItemRecord>());
  return item;
}

void Item::init_() {
  check = "Example info";
  for (script::Value* map : {&bonuses, &can_equip, &reactions, &flags}) *map = Any::table();
  bonus_color = Any::global("PALETTE")["world_ability_icon"];
}

bool Item::onEquip_(Any, Any) { return true; }
bool Item::onUnequip_(Any, Any) { return true; }

// --- texts

void Item::showText(const Any& text) { game().world->showText(text); }

void Item::onCheck_() {
  const Any text = getCheck();
  const std::string start = "* \"" + getName() + "\" - ";
  if (!text.isTable()) return showText(start + text.as<std::string>(""));

  // A list becomes one text and a nested list: A, B and C give the start with A, then {B, C}. With
  // A alone no empty list is added.
  const Any boxes = Any::table(), pages = Any::table();
  boxes.append(start + text.get<std::string>(1, ""));
  for (lua_Integer i = 2; i <= text.size(); ++i) pages.append(text[i]);
  if (pages.size() > 0) boxes.append(pages);
  showText(boxes);
}

Any Item::onToss_() {
  if (!game().isLight()) return true;
  const std::string item = getName();
  if (isPrecious()) {
    showText("* You can't part with the " + item + ".[wait:5]\n* It stands for something.");
    return false;
  }
  // Numbers 1 to 4 of the 30 each have a text of their own, and the other 26 share the plain one.
  switch (int(utils::randomWhole(1, 30))) {
    case 1:
      showText("* You bid a quiet farewell to the " + item + ".");
      break;
    case 2:
      showText("* You put the " + item + " on the ground and gave it a little pat.");
      break;
    case 3:
      showText("* You threw the " + item + " on the ground like the piece of trash it is.");
      break;
    case 4:
      showText("* You abandoned the " + item + ".");
      break;
    default:
      showText("* The " + item + " was thrown away.");
  }
  return true;
}

std::string Item::getUseName_() { return use_name ? *use_name : capitals(getName()); }
std::string Item::getWorldMenuName_() { return getName(); }
Item::Text Item::getShopDescription_() { return getTypeName() + "\n" + shop.value_or(""); }

Any Item::getBattleText_(Any user, Any) {
  return "* " + script::invoke<std::string>(user["chara"], "getName") + " 使用了 " + getUseName() + "!";
}

std::string Item::getTypeName_() {
  if (type == "item") return "ITEM";
  if (type == "key") return "KEYITEM";
  if (type == "weapon") return "WEAPON";
  if (type == "armor") return "ARMOR";
  return "UNKNOWN";
}

// --- what it is worth, and to whom

double Item::getBuyPrice_() { return buy_price ? *buy_price : getPrice(); }
// Half the price is rounded up, so 25 sells for 13. A sell_price of 0 counts as set and is taken
// as it is.
double Item::getSellPrice_() { return sell_price ? *sell_price : std::ceil(getPrice() / 2); }

Item* Item::createResultItem_() { return from(Any::of(result_item)); }

double Item::getStatBonus_(std::string stat) {
  const Any all = getStatBonuses();
  return all.isTable() ? all.get(stat, 0.0) : 0;
}

bool Item::canEquip_(Any character, Text, Number) {
  const Any allowed = can_equip ? can_equip.get()[character["id"]] : Any();
  // Armor fits everyone without an entry in can_equip. Other types need an entry that is true, so
  // a weapon without one fits nobody.
  return type == "armor" && allowed.absent() ? true : bool(allowed);
}

Any Item::getReaction_(Any user_id, Any reactor_id) {
  const Any all = getReactions();
  const Any reaction = all.isTable() && !user_id.absent() ? all[user_id] : Any();
  // A table says who answers what, so a reactor is needed. A plain text belongs to the user, and
  // is returned only if the reactor is that same member.
  if (reaction.isTable()) return reactor_id.absent() ? Any() : reaction[reactor_id];
  return user_id == reactor_id ? reaction : Any();
}

// A hook that a mod puts on the class itself makes no difference.
static bool differs(Item& item, const char* engine_class, const char* method) {
  return Any::of(&item)[method] != Any::global(engine_class)[method];
}

bool Item::actsInBattle() { return differs(*this, "Item", "onBattleUse") || differs(*this, "Item", "onBattleSelect"); }

// --- the other world

// A place that is taken is no reason to lose the counterpart: it then goes where there is room.
static Any convert(const Any& counterpart, const Any& location, const Any& inventory) {
  if (counterpart.absent()) return false;
  if (location.isTable() && inventory) {
    const Any index = location["index"];
    // A missing index has to be left out of the call: a nil in its place would be taken for the
    // item by addItemTo, and nothing would be placed.
    const Any placed = index.absent()
                           ? script::invoke<Any>(inventory, "addItemTo", location["storage"], counterpart)
                           : script::invoke<Any>(inventory, "addItemTo", location["storage"], index, counterpart);
    if (placed) return true;
  }
  return counterpart;
}

Any Item::convertToLight_(Any inventory) { return convert(light_item, light_location, inventory); }
Any Item::convertToDark_(Any inventory) { return convert(dark_item, dark_location, inventory); }
// No inventory is passed on, so nothing is placed in a storage and the counterpart itself is the
// answer.
Any Item::convertToLightEquip_(Any) { return convertToLight(); }
Any Item::convertToDarkEquip_(Any) { return convertToDark(); }

bool Item::isPrecious() {
  if (!light) return false;
  const bool has_script = script::isReplaced(*this, convertToDark_number);
  // The script must differ from both engine classes, since light equipment brings its own
  // convertToDark, which says nothing about a single item.
  if (has_script && differs(*this, "Item", "convertToDark") && differs(*this, "LightEquipItem", "convertToDark"))
    return true;
  const Any dark = dark_item;
  return dark.isText() && Registry->getItem(dark) && from(dark)->type == "key";
}

void Item::giveBack() {
  // The link is cut only once the item has been put away, so it is neither lost nor kept in two
  // places.
  if (putAway(dark_item)) dark_item = Any();
}

bool Item::putAway(const Any& kept) {
  Item* const item = kept.object<Item>();
  // A bare id has no object and isn't put away, so giveBack leaves such a dark_item as it is.
  if (!item || !game().isLight()) return false;
  game().dark_inventory->addAnyway(*item);
  return true;
}

// --- saving

static Any savedCounterpart(const Any& counterpart) {
  Item* item = counterpart.object<Item>();
  return item ? item->saveUnlessSaving() : counterpart;
}

// Light equipment that stands for nothing says so, or the counterpart that it began with would come back.
static bool isCutOff(const Item& item) {
  if (!item.light || !item.dark_item.absent() || !item.id || !Registry->getItem(*item.id)) return false;
  // A fresh item of the same id shows what it would begin with. Only if that has a counterpart
  // must its absence be saved as false, because load takes nil for no change.
  return !Item::from(*item.id)->dark_item.absent();
}

ItemRecord Item::save_() {
  // If A and B stand for each other, saving A saves B, and B finds A marked and leaves it out of
  // its record.
  const Meanwhile saving(saving_, true);
  ItemRecord record = ItemRecord().id(id).flags(flags.get().as<Table>());
  record.dark_item(isCutOff(*this) ? Any(false) : savedCounterpart(dark_item)).dark_location(dark_location);
  record.light_item(savedCounterpart(light_item)).light_location(light_location);
  // Called last, so the hook sees the finished record and can still change it.
  onSave(record);
  return record;
}

script::Table Item::saveAll(const Any& list, const std::vector<lua_Integer>& positions) {
  const Table records;
  for (const lua_Integer i : positions)
    if (Item* item = list[i].object<Item>()) records.set(std::to_string(i), item->save());
  return records;
}

void Item::load_(ItemRecord data) {
  const auto restore = [](Value& counterpart, Any linked, Value& location, const Any& place) {
    if (linked.isTable()) linked = Any::of(saved(linked));
    // Nil, also from a counterpart that couldn't be loaded, keeps what init has set, location
    // included. False gets past this and clears the counterpart.
    if (linked.absent()) return;
    counterpart = linked ? linked : Any();
    location = place;
  };
  if (data.flags()) flags = data.flags();
  restore(dark_item, data.dark_item(), dark_location, data.dark_location());
  restore(light_item, data.light_item(), light_location, data.light_location());
  onLoad(data);
}

SCRIPT_CLASS(Item) {}
