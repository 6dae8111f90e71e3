/*
 * Finds out whether a loaded table can serve as a save before the game takes anything from it. The
 * overloads of readEveryKey go down from the save to its inventories, storages and members, and
 * throw away what they read: a value of the wrong kind raises an error on the way. checked() turns
 * such an error into one message for the player.
 */
#include "engine/game/saverecord.hpp"

#include "engine/core/report.hpp"

using script::Any;

// Reading a key checks its kind.
static void readEveryKey(const MemberRecord& member) {
  std::ignore = std::tuple(member.title(), member.level(), member.health(), member.stats(), member.lw_lv(),
                           member.lw_exp(), member.lw_health(), member.lw_stats(), member.flags());
  // Turning the list into a vector reads each id, so one that isn't text is found as well.
  if (const auto ids = member.spells()) Any(*ids).to<std::vector<std::string>>();
  if (const auto equipped = member.equipped()) equipped->armor();
}

static void readEveryKey(const InventoryRecord& inventory) {
  inventory.storages().each([](const Any&, const Any& saved) {
    const StorageRecord storage = saved.to<StorageRecord>("the record of a storage");
    std::ignore = std::tuple(storage.max(), storage.items());
  });
}

static void readEveryKey(const SaveRecord& record) {
  std::ignore = std::tuple(record.chapter(), record.name(), record.level(), record.playtime(), record.room_id(),
                           record.room_name(), record.border(), record.spawn_marker(), record.spawn_facing(),
                           record.money(), record.lw_money(), record.xp(), record.level_up_count(), record.tension(),
                           record.max_tension(), record.flags(), record.temp_followers(), record.default_equip_slots());
  // An inventory that is absent is no error, as with the other optional keys. A key with a default
  // reads as that: without lw_money it is 2.
  for (const auto& inventory : {record.inventory(), record.light_inventory(), record.dark_inventory()})
    if (inventory) readEveryKey(*inventory);
  if (const auto position = record.spawn_position())
    for (const int axis : {1, 2}) Any(*position)[axis].to<double>("x and y of the key spawn_position");
  if (const auto ids = record.party()) Any(*ids).to<std::vector<std::string>>();
  // Members and recruits must at least be tables. The members' own keys are read further down;
  // those of a recruit aren't looked into here.
  for (const SaveRecord::Nested& records : {record.party_data(), record.recruits_data()})
    if (records)
      records->each([](const Any&, const Any& one) { one.to<script::Table>("the record of a member or a recruit"); });
  if (const auto members = record.party_data())
    members->each([](const Any&, const Any& member) { readEveryKey(member.to<MemberRecord>()); });
}

SaveRecord SaveRecord::checked(const Any& data) {
  // The error is caught here, so that the message can say first that the save is at fault and then
  // what was wrong with it.
  const auto problem = problemOf([&] { readEveryKey(data.to<SaveRecord>("the whole of it")); });
  if (!problem) return data.to<SaveRecord>();
  script::fail("this save is damaged, or from another version of the game: " + ErrorText(*problem).what);
}
