// The running game as a save record, a record as a running game, and the rules that it follows.
#include "engine/core/constants.hpp"
#include "engine/core/events.hpp"
#include "engine/game/battle/battle.hpp"
#include "engine/game/common/data/darkinventory.hpp"
#include "engine/game/common/data/lightequipitem.hpp"
#include "engine/game/common/data/lightinventory.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/common/data/recruit.hpp"
#include "engine/game/game.hpp"
#include "engine/game/saverecord.hpp"
#include "engine/game/world/map.hpp"
#include "engine/game/world/world.hpp"
#include "engine/mods/advice.hpp"
#include "engine/mods/registry.hpp"
#include "engine/objects/fader.hpp"
#include "engine/objects/stage.hpp"
#include "utils/typos.hpp"
#include "utils/utility.hpp"

using script::Any;

namespace {

constexpr double game_fader_layer = 1000;
constexpr double fewer_equip_slots = 12;

// The copy is deep, so changes to nested tables don't reach the original.
Any deepCopyOf(const Any& table) { return utils::call<Any>("copy", table, true); }

// An option of the mod's manifest. One of the wrong kind is an error that names it.
template <class T>
T manifestOption(const char* name, const T& otherwise) {
  const Any value = Vantora->getModOption(name);
  return value ? value.to<T>(("the option \"" + std::string(name) + "\" of mod.json").c_str()) : otherwise;
}

// The records of all members or all recruits, by id.
template <class T>
script::Table saveEach(const Any& objects) {
  script::Table records;
  objects.each([&](const Any& id, const Any& object) { records.set(id, object.need<T>().save()); });
  return records;
}

// Records of those who are no longer in the game are passed over.
template <class T>
void loadEach(const Any& objects, const SaveRecord::Nested& records) {
  // Without records the objects keep the values they were created with. The same holds for an
  // object that has no record of its own.
  if (!records) return;
  records->each([&](const Any& id, const Any& record) {
    if (T* object = objects[id].object<T>()) object->load(record.to<decltype(object->save())>());
  });
}

std::optional<InventoryRecord> recordOf(Inventory* inventory) {
  return inventory ? std::optional(inventory->save()) : std::nullopt;
}

Map* mapOf(World* world) { return world ? static_cast<Map*>(world->map) : nullptr; }
std::string roomNameOf(const Map* map) { return map && map->name ? *map->name : "???"; }

}  // namespace

// --- saving

GameState::SavePreview GameState::getSavePreview_() {
  return SavePreview().name(save_name).level(save_level).playtime(playtime).room_name(roomNameOf(mapOf(world)));
}

SaveRecord GameState::save_(Any x, Any y) {
  const Map* const map = mapOf(world);
  SaveRecord record;
  record.chapter(chapter).name(save_name).level(save_level).playtime(playtime).light(light);
  record.room_name(roomNameOf(map)).room_id(map ? map->id : std::nullopt);
  record.border(borderId(border).as<std::string>());
  record.money(money).lw_money(lw_money).xp(xp).level_up_count(level_up_count);
  record.tension(tension.value_or(0)).max_tension(max_tension.value_or(100));
  record.flags(flags.get().to<SaveRecord::Nested>("Game.flags"));

  // The place to return to may be a marker's name, a table with a position, or two numbers. With
  // none of these the record names no place, and arrive falls back to the marker "spawn".
  if (x.isText())
    record.spawn_marker(x.as<std::string>());
  else if (x.isTable())
    record.spawn_position(x.as<Array<double>>());
  else if (x && y)
    record.spawn_position(Array<double>{x.to<double>("x"), y.to<double>("y")});

  // Only ids are kept here, in party order. What the members are like goes into party_data, which
  // also covers those outside the party.
  Array<std::string> ids;
  for (PartyMember* member : party)
    if (member->id) ids.add(*member->id);
  record.party(ids).temp_followers(temp_followers);
  // The inventory in use is saved beside the light and the dark one, since load_ makes three
  // separate objects.
  record.default_equip_slots(default_equip_slots).inventory(recordOf(inventory));
  record.light_inventory(recordOf(light_inventory)).dark_inventory(recordOf(dark_inventory));
  record.party_data(saveEach<PartyMember>(party_data));
  record.recruits_data(saveEach<Recruit>(recruits_data));

  // Mods are called last, when the record is filled in.
  callEvent("save", record);
  return record;
}

// A deep copy, so that what happens in play afterwards doesn't change the quick save.
void GameState::saveQuick_(Any x, Any y) { quick_save = deepCopyOf(save(x, y)); }

void GameState::loadQuick_(bool fade) {
  const Any kept = quick_save;
  if (kept)
    load(kept, save_id, fade);
  else
    Vantora->loadGame(Any(save_id), Any());
  // The quick save is held in a local and put back after loading, so the player can return to the
  // same point more than once. If there was none, the slot's file is loaded instead.
  quick_save = kept;
}

// --- loading

void GameState::load_(Any data, std::optional<int> slot, bool fade) {
  // The data is copied and checked before clear(), so a bad record fails while the old game still
  // stands. The copy also keeps the running game from changing the caller's table.
  const SaveRecord record = data ? SaveRecord::checked(deepCopyOf(data)) : SaveRecord();
  is_new_file = !data;
  clear();
  buildStage(fade);
  // This compares with the old save_id and so must come before it is replaced. Loading slot 2
  // while in slot 1 gives up owns_slot; without a slot, save_id stays as it is.
  if (is_new_file || slot.value_or(save_id) != save_id) owns_slot = false;
  save_id = slot.value_or(save_id);
  loadValues(record);
  loadParty(record);

  const auto room = record.room_id() ? record.room_id() : manifestOption<SaveRecord::Text>("map", {});
  // The map is made early because its world decides the border, the kind of inventory and the
  // conversion, but it is entered only in arrive. With no room named, map stays null and no map is
  // loaded.
  Map* const map = room ? &Registry->createMap(*room, world).need<Map>() : nullptr;
  const bool goes_on_in_light = map && map->light;
  border = record.border().value_or(goes_on_in_light ? "leaves" : "castle");
  // A saved inventory has the form of the world it was saved in, so that world counts first, even
  // if the map has changed. settleIn converts afterwards.
  light = record.inventory() ? record.light() : goes_on_in_light;
  loadInventories(record);
  settleIn(goes_on_in_light, record);
  if (is_new_file) {
    equipNewFile();
    advice::warnOfNearKeys(Vantora->getModOptions("vantora"), Vantora->field("ChapterConfigs")[1],
                           "the engine's config");
  } else {
    helpPartyUp();
  }

  // Mods hear "load" before the map is entered, and "postLoad" at the very end, after a new file's
  // first battle or shop has been started.
  callEvent("load", record, is_new_file, slot);
  if (map) arrive(*map, record);
  if (const Any debug_system = Vantora->field("DebugSystem")) script::invoke(debug_system, "refresh");
  started = nothing_warn = true;
  if (is_new_file) beginNewFile();
  callEvent("postLoad");
}

void GameState::buildStage(bool fade) {
  BORDER_ALPHA = 0;
  Vantora->showBorder(1);
  state = State::OVERWORLD;

  stage = script::make<Stage>(0, 0, *SCREEN_WIDTH, *SCREEN_HEIGHT);
  world = script::make<World>();
  stage->addChild(*world);
  fader = script::make<Fader>();
  fader->layer = game_fader_layer;
  stage->addChild(*fader);
  // The cover starts opaque, so the new stage appears out of it.
  if (fade) fader->fadeIn(Any(), Fader::Options().alpha(1).speed(0.5));

  max_followers = manifestOption("maxFollowers", 10.0);
  light = false;
  old_soul_inv_timer = 0;
}

void GameState::loadValues(const SaveRecord& record) {
  // The chapter comes first: the level falls back to it just below, and getConfig picks its rules
  // by it when the inventories are loaded.
  chapter = record.chapter().value_or(manifestOption("chapter", 2.0));
  save_name = record.name().value_or(save_name);
  save_level = record.level().value_or(chapter);
  playtime = record.playtime();
  flags = record.flags().value_or(Table());
  level_up_count = record.level_up_count();
  money = record.money().value_or(manifestOption("money", 0.0));
  lw_money = record.lw_money();
  xp = record.xp();
  tension = record.tension();
  max_tension = record.max_tension();
}

void GameState::loadParty(const SaveRecord& record) {
  // The members must exist before their records can be loaded into them and before formParty can
  // find them by id.
  initPartyMembers();
  loadEach<PartyMember>(party_data, record.party_data());
  Rest ids;
  for (const std::string& id : record.party().value_or(manifestOption<Array<std::string>>("party", {"tolan"})))
    ids.push_back(id);
  formParty(ids);

  initRecruits();
  loadEach<Recruit>(recruits_data, record.recruits_data());
  // Followers are added and removed during play, so the list from the manifest is copied;
  // otherwise the mod's options would change with it.
  const Any followers = deepCopyOf(manifestOption<Array<Any>>("followers", {}));
  temp_followers = record.temp_followers().value_or(followers.to<Array<Any>>());
  // Only saved followers are checked, since a save may name an actor that the mod no longer has.
  if (record.temp_followers()) dropMissingFollowers();
}

void GameState::loadInventories(const SaveRecord& record) {
  // The rule for fewer slots touches new files only; a save keeps the number it was made with.
  default_equip_slots = is_new_file && getConfig("lessEquipments") ? fewer_equip_slots : record.default_equip_slots();
  if (light)
    inventory = script::make<LightInventory>();
  else
    inventory = script::make<DarkInventory>();
  light_inventory = script::make<LightInventory>();
  if (record.light_inventory()) light_inventory->load(*record.light_inventory());
  dark_inventory = script::make<DarkInventory>();
  if (record.dark_inventory()) dark_inventory->load(*record.dark_inventory());
  // The options of the manifest below are a starting stock, so a saved inventory ends the method
  // here.
  if (record.inventory()) return inventory->load(*record.inventory());

  const Table storages = manifestOption<Table>("inventory", {});
  advice::warnOfNearKeys(storages, Any::of(inventory)["storages"], "the inventory");
  // The phone is given only in the dark world, and only if the mod doesn't list key items of its
  // own.
  if (!light && !storages["key_items"]) inventory->setItem("key_items", 1, phone_item);
  storages.each([&](const Any& storage, const Any& ids) {
    // Each storage counts its slots from 1, so the first id goes to slot 1 and the second to slot
    // 2.
    int slot = 0;
    for (const Any& id : ids.to<Array<Any>>("a storage in the option \"inventory\" of mod.json"))
      inventory->setItem(storage, ++slot, id);
  });
}

// A save goes on in the world of its map, which may have changed since.
void GameState::settleIn(bool light_world, const SaveRecord& record) {
  // Members without a record were created just now. They are brought into the state of the saved
  // ones first, so that the conversion below finds all members alike, even when it turns them
  // straight back to the dark world.
  if (record.light()) {
    const Table known = record.party_data().value_or(Table());
    party_data.get().each([&](const Any& id, const Any& member) {
      if (!known[id]) member.need<PartyMember>().convertToLight();  // it is new, and dressed for the dark one
    });
  }
  if (light != light_world) {
    light = light_world;
    light ? convertToLight() : convertToDark();
  } else if (record.light() != light) {
    convertMembers(light);
  }
}

// A script may have saved while all who fight lay there, as in an encounter's onGameOver. They would lose each battle
// as it begins.
void GameState::helpPartyUp() {
  // Only those who would stand in battle are looked at, and one of them with health is enough to
  // change nothing. A healthy member further back doesn't count.
  for (int index = 1; index <= Battle::most_party_battlers; ++index)
    if (party[index] && party[index]->getHealth() > 0) return;
  for (PartyMember* member : party)
    if (member->getHealth() <= 0) member->setHealth(std::max(1.0, member->autoHealAmount()));
}

// After the members' conversion, so a file that begins in the light world names light items.
void GameState::equipNewFile() {
  // A missing key leaves the piece the member already has, while an empty id is passed on as nil.
  struct Equipment : Table {
    KEY(std::optional<std::string>, weapon)
    KEY(Array<std::optional<std::string>>, armor, {})
  };
  const auto itemOrNone = [](const std::string& id) { return id.empty() ? Any() : Any(id); };

  // The phone is there unless the option is exactly false; leaving it out counts as yes.
  if (light) setFlag(phone_flag, Vantora->getModOption("cell") != Any(false));
  manifestOption<Table>("equipment", {}).each([&](const Any& id, const Any& entry) {
    PartyMember* member = getPartyMember(id);
    if (!member)
      script::fail("the option \"equipment\" of mod.json names " + id.as<std::string>("?") +
                   ", who is no party member" +
                   utils::didYouMean(id.as<std::string>(""), Any::of(Registry)["party_members"]));
    advice::warnOfNearKeys(entry, script::table("weapon", true, "armor", true), "a member's equipment");
    const auto equipment = entry.to<Equipment>("an entry of the option \"equipment\" of mod.json");
    if (equipment.weapon()) member->setWeapon(itemOrNone(*equipment.weapon()));
    // Slot 1 must come first: in the light world the second armor is set on the first, so the
    // first has to be in place by then.
    for (const int slot : {1, 2}) {
      const auto armor = equipment.armor()[slot];
      if (!armor) continue;
      if (!light || slot == 1)
        member->setArmor(slot, itemOrNone(*armor));
      else if (auto* first = script::castTo<LightEquipItem>(member->getArmor(1)))
        first->setArmor(slot, itemOrNone(*armor));
      else
        script::fail("Cannot set 2nd armor, 1st armor must be a LightEquipItem");
    }
  });
}

void GameState::arrive(Map& map, const SaveRecord& record) {
  const Any facing = Any::of(record.spawn_facing());
  // A position wins over a marker if the record has both. The facing goes last in either case and
  // may be nil.
  if (const auto position = record.spawn_position())
    world->loadMap(Any(map), Rest{(*position)[1], (*position)[2], facing});
  else
    world->loadMap(Any(map), Rest{record.spawn_marker().value_or("spawn"), facing});
}

// A mod may be nothing but one battle, or one shop.
void GameState::beginNewFile() {
  // If both options are set, only the encounter begins.
  if (const Any first_encounter = Vantora->getModOption("encounter"))
    encounter(first_encounter, Any(false));
  else if (const Any first_shop = Vantora->getModOption("shop"))
    enterShop(first_shop, script::table("menu", true));
}

// --- flags and rules

// Goes through setFlag, where mods hear of every change.
double GameState::addFlag_(Any name, double amount) {
  // A flag that was never set counts as 0, and one that holds no number is an error.
  const double sum = getFlag(name, 0).to<double>("a flag that is added to") + amount;
  setFlag(name, sum);
  return sum;
}

Any GameState::getConfig_(std::string key, bool merge, bool deep_merge) {
  const Any chapters = Vantora->field("ChapterConfigs");
  // The chapter is brought into the range of known configs and rounded down: with four configs,
  // 2.5 uses the second, 9 the fourth and 0 the first.
  const Any rules = chapters[std::floor(std::max(1.0, std::min(chapter, double(chapters.size()))))];
  if (!Any::global("Mod")) return rules[key];
  const Any answer = callEvent("getConfig", key).first();
  // Only a missing answer is passed over, so a mod can also answer false. After that its options
  // are weighed against the chapter's rules.
  if (!answer.absent()) return answer;
  return Vantora->chooseOption(rules, Vantora->getModOptions("vantora"), key, merge, deep_merge);
}
