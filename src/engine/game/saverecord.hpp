// What a save file holds: game().save() makes it, game().load() reads it. Mods add keys of their own in the event
// "save". Any key may be absent; a new file is loaded from a record without any.
#pragma once

#include "engine/game/common/data/records.hpp"

struct SaveRecord : script::Table {
  using Any = script::Any;
  using Number = std::optional<double>;
  using Text = std::optional<std::string>;
  using Nested = std::optional<script::Table>;

  KEY(Number, chapter)
  KEY(Text, name)
  KEY(Number, level)
  KEY(double, playtime, 0)  // seconds
  KEY(bool, light, false)   // which world the members' equipment belongs to; the map decides where the game goes on

  KEY(Text, room_name)  // for previews
  KEY(Text, room_id)
  KEY(Text, border)
  KEY(Text, spawn_marker)
  KEY(std::optional<script::Array<double>>, spawn_position)  // {x, y}, which goes before the marker
  KEY(Text, spawn_facing)                                    // only mods write it

  KEY(Number, money)
  KEY(double, lw_money, 2)
  KEY(double, xp, 0)
  KEY(double, level_up_count, 0)
  KEY(double, tension, 0)
  KEY(double, max_tension, 100)
  KEY(Nested, flags)

  KEY(std::optional<script::Array<std::string>>, party)  // ids, the leader first
  KEY(std::optional<script::Array<Any>>, temp_followers)
  KEY(Nested, party_data)     // id to the member's own record
  KEY(Nested, recruits_data)  // likewise

  KEY(double, default_equip_slots, 48)
  KEY(std::optional<InventoryRecord>, inventory)
  KEY(std::optional<InventoryRecord>, light_inventory)
  KEY(std::optional<InventoryRecord>, dark_inventory)

  static SaveRecord checked(const Any& data);  // an error that says what is wrong, where a key is of another kind
};
