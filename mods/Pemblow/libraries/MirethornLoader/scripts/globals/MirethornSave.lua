-- One of Mirethorn's save files: a text with one value in each line. parseData fills the record from the lines, and load
-- carries it over into the running game. Whatever a damaged file lacks reads as 0, as false or as no item.
local Save = Class()

-- The lines of a chapter's file, from 1. Each weapon is followed by its two armours; a list is {first, count, distance}.
local LAYOUTS = {
  {
    plot = 10316, room = 10317, playtime = 10318, flag_start = 317, flag_count = 9999,
    members = {"tolan", "marvi", "pellam"},
    weapon = {tolan = 77, marvi = 131, pellam = 185},
    items = {236, 12, 4}, key_items = {237, 12, 4}, weapons = {238, 12, 4}, armors = {239, 12, 4},
    lw_weapon = 290, lw_armor = 291, lw_items = {301, 8, 2},
  },
  {
    plot = 3053, room = 3054, playtime = 3055, flag_start = 553, flag_count = 2500,
    members = {"tolan", "marvi", "pellam", "carrow"},
    weapon = {tolan = 85, marvi = 147, pellam = 209, carrow = 271},
    items = {330, 12, 2}, key_items = {331, 12, 2}, weapons = {356, 48, 2}, armors = {357, 48, 2}, storage = {452, 72, 1},
    lw_weapon = 526, lw_armor = 527, lw_items = {537, 8, 2},
  },
}
local NAME_LINE, VESSEL_LINE, MONEY_LINE = 1, 2, 11
local FIRST_CHAPTER_ROOMS = 280  -- ROOM_IDS counts that chapter's rooms from here

local FLAGS = {
  team_name = 214, quibbe = 241, tolan_title_2 = 252, glintrover = 254, first_egg = 263, bargley = 309,
  pellam_title = 325, second_egg = 439, frostpyre = 915, failed_frostpyre = 916, tolan_title_4 = 920,
  carrow_title_303 = 921, marvi_title_103 = 922, iceshocks = 925,
}

local function layoutOf(save) return LAYOUTS[save.chapter == 1 and 1 or 2] end

-- `completed`: it is the completion save of that slot.
function Save:init(chapter, slot, completed)
  self.chapter, self.slot, self.completed = chapter or 2, slot or 1, completed or false
  self.data = {}
  self.name, self.money, self.plot = "", 0, 0
  self.room_id, self.room_name = 0, ""
  self.playtime = 0  -- seconds

  -- Items are the engine's ids. Their lists have gaps.
  self.inventory = {items = {}, key_items = {}, weapons = {}, armors = {}, storage = {}}
  self.equipment = {tolan = {armor = {}}, marvi = {armor = {}}, pellam = {armor = {}}, carrow = {armor = {}}}
  self.title_ids, self.title_lv = {tolan = 0, marvi = 100, pellam = 200, carrow = 300}, 1
  self.lw_items, self.lw_weapon, self.lw_armor = {}, nil, nil

  self.vessel_name = ""
  self.team_name_id, self.team_name = 0, MirethornConsts.TEAM_NAMES[0]
  self.shadow_crystals, self.beat_quibbe, self.beat_bargley = 0, false, false
  self.glintrover, self.frostpyre, self.failed_frostpyre = false, false, false
  self.eggs = {false, false}
  self.flag_start, self.flag_count = layoutOf(self).flag_start, layoutOf(self).flag_count
end

-- --- questions

local function finiteNumber(text)
  local number = tonumber(text)
  return number and math.abs(number) < math.huge and (math.tointeger(number) or number) or nil
end

-- A line as a "number", a "boolean" or a "string"; else as a number if it is one. Nothing if there is no such line.
function Save:getData(index, as)
  local line = self.data[index]
  if line == nil or as == "string" then return line end
  if as == "boolean" then return line ~= "0" and line ~= "" end
  return finiteNumber(line) or as == "number" and 0 or line
end

-- Whether the line, read as the kind of `compare`, is that; without it, whether the line is true.
function Save:checkData(index, compare)
  if compare == nil then compare = true end
  return self:getData(index, type(compare)) == compare
end

function Save:getFlag(id, as) return self:getData(self.flag_start + id, as) end
function Save:checkFlag(id, compare) return self:checkData(self.flag_start + id, compare) end

function Save:getRoomName() return MirethornConsts.ROOM_IDS[self.room_id] or self.chapter >= 2 and "Dark World?" or " " end
function Save:getTeamName() return MirethornConsts.TEAM_NAMES[self.team_name_id] or MirethornConsts.TEAM_NAMES[0] end

local function titleOf(save, member)
  return save.title_ids[member] or error("a Mirethorn save has no title for " .. tostring(member), 3)
end

function Save:getTitleName(member) return MirethornConsts.TITLE_NAMES[titleOf(self, member)] end
function Save:getTitleDescription(member) return MirethornConsts.TITLE_DESCRIPTIONS[titleOf(self, member)] end
function Save:getTitle(member) return self:getTitleName(member) .. "\n" .. self:getTitleDescription(member) end

-- --- reading

local function number(save, line) return save:getData(line, "number") or 0 end
local function flagNumber(save, id) return number(save, save.flag_start + id) end

-- Names are drawn and saved again, so what is no letter becomes a question mark.
local function readName(save, line)
  local name = save:getData(line, "string") or ""
  if not utf8.len(name) then name = name:gsub("[\128-\255]", "?") end
  return (name:gsub("[\0-\31\127]", "?"))
end

local function readList(save, list, ids)
  local items = {}
  if not list then return items end
  local first, count, distance = table.unpack(list)
  for i = 1, count do items[i] = ids[number(save, first + (i - 1) * distance)] end
  return items
end

-- The light world counts its weapons and armours among its other items. What can't be worn in that slot is no item.
local function readLightEquipment(save, line, type)
  local id = MirethornConsts.LIGHT_ITEM_IDS[number(save, line)]
  if id and Registry.getItem(id) and Registry.createItem(id).type == type then return id end
end

local function readItems(save, layout)
  local ids = MirethornConsts
  local function weapon(line) return ids.WEAPON_IDS[number(save, line)] end
  local function armor(line) return ids.ARMOR_IDS[number(save, line)] end
  for member, line in pairs(layout.weapon) do
    save.equipment[member] = {weapon = weapon(line), armor = {armor(line + 1), armor(line + 2)}}
  end
  save.lw_weapon = readLightEquipment(save, layout.lw_weapon, "weapon")
  save.lw_armor = readLightEquipment(save, layout.lw_armor, "armor")
  save.lw_items = readList(save, layout.lw_items, ids.LIGHT_ITEM_IDS)
  save.inventory = {
    items = readList(save, layout.items, ids.ITEM_IDS),
    key_items = readList(save, layout.key_items, ids.KEY_ITEM_IDS),
    weapons = readList(save, layout.weapons, ids.WEAPON_IDS),
    armors = readList(save, layout.armors, ids.ARMOR_IDS),
    storage = readList(save, layout.storage, ids.ITEM_IDS),
  }
end

local function firstChapterTitles(save)
  return {
    tolan = save:checkFlag(FLAGS.tolan_title_2) and 2 or save.plot >= 30 and 1 or 0,
    marvi = save.plot >= 154 and 101 or 100,
    pellam = 200,
    carrow = 300,
  }
end

local function secondChapterTitles(save)
  local on_frostpyre_route = not save:checkFlag(FLAGS.failed_frostpyre) and flagNumber(save, FLAGS.frostpyre) > 0
  return {
    tolan = on_frostpyre_route and 5
      or save:checkFlag(FLAGS.tolan_title_4) and 4
      or save:checkFlag(FLAGS.tolan_title_2) and 2
      or save.plot >= 60 and 3
      or 1,
    marvi = save:checkFlag(FLAGS.marvi_title_103) and 103 or save.plot >= 95 and 102 or 101,
    pellam = ({204, 205, 206, 207})[flagNumber(save, FLAGS.pellam_title)] or 203,
    carrow = save:checkFlag(FLAGS.carrow_title_303) and not on_frostpyre_route and 303
      or flagNumber(save, FLAGS.iceshocks) > 0 and 301
      or 300,
  }
end

local function readStory(save)
  save.team_name_id = flagNumber(save, FLAGS.team_name)
  save.team_name = MirethornConsts.TEAM_NAMES[save.team_name_id] or save.team_name
  save.eggs = {flagNumber(save, FLAGS.first_egg) >= 2, save:checkFlag(FLAGS.second_egg)}
  save.beat_quibbe, save.beat_bargley = flagNumber(save, FLAGS.quibbe) >= 6, flagNumber(save, FLAGS.bargley) >= 9
  save.shadow_crystals = (save.beat_quibbe and 1 or 0) + (save.beat_bargley and 1 or 0)
  save.glintrover = save:checkFlag(FLAGS.glintrover)
  save.frostpyre = flagNumber(save, FLAGS.frostpyre) >= 6
  save.failed_frostpyre = save:checkFlag(FLAGS.failed_frostpyre)
end

function Save:parseData(lines)
  local layout = layoutOf(self)
  self.data = lines
  self.name, self.vessel_name = readName(self, NAME_LINE), readName(self, VESSEL_LINE)
  self.money, self.plot = number(self, MONEY_LINE), number(self, layout.plot)
  self.room_id = number(self, layout.room)
  if self.chapter == 1 and self.room_id < FIRST_CHAPTER_ROOMS then self.room_id = self.room_id + FIRST_CHAPTER_ROOMS end
  self.room_name = self:getRoomName()
  self.playtime = number(self, layout.playtime) / 30

  readItems(self, layout)
  self.title_ids = self.chapter == 1 and firstChapterTitles(self) or secondChapterTitles(self)
  self.title_lv = self.chapter == 2 and self.plot >= 200 and 3 or self.chapter
  readStory(self)
end

-- --- into the running game

local function known(id)
  if id == nil or Registry.getItem(id) then return id end
  print("[MirethornLoader] Loaded invalid item: " .. id)
end

local function refill(inventory, name, ids)
  local storage = inventory:getStorage(name)
  for position = storage.max, 1, -1 do inventory:removeItemFrom(storage, position) end
  for position = 1, storage.max do
    local id = known(ids[position])
    if not storage.sorted then
      inventory:setItem(storage, position, id)
    elseif id then
      inventory:addItemTo(storage, id)
    end
  end
end

local function equip(member, worn)
  member:setWeapon(known(worn.weapon))
  for slot = 1, 2 do member:setArmor(slot, known(worn.armor[slot])) end
end

-- In the light world, what a member wears only remembers what it will turn into.
local function equipForLater(member, worn)
  local weapon, armor = member:getWeapon(), member:getArmor(1)
  if weapon then weapon.dark_item = known(worn.weapon) end
  if armor and armor:includes(LightEquipItem) then
    for slot = 1, 2 do armor:setArmor(slot, known(worn.armor[slot])) end
  elseif armor then
    armor.dark_item = known(worn.armor[1])
  end
end

local function loadCarrow(save, carrow)
  carrow:setFlag("iceshocks_used", flagNumber(save, FLAGS.iceshocks))
  carrow:setFlag("boldness", math.min(-12 + (save.plot - 70) * 30, 100))
  if save.frostpyre and not carrow:hasSpell("frostpyre") then carrow:addSpell("frostpyre") end
end

-- Gives the running game this save's name, money, equipment, titles and items. The party, its levels and its place stay.
function Save:load()
  local layout, light, members = layoutOf(self), Game:isLight(), {}
  for _, id in ipairs(layout.members) do  -- before anything is changed
    members[id] = Game:getPartyMember(id) or error("a Mirethorn save needs the party member " .. id, 2)
  end

  Game.save_name, Game.money = self.name, self.money
  if light then
    refill(Game.inventory, "items", self.lw_items)
    members.tolan:setWeapon(known(self.lw_weapon))
    members.tolan:setArmor(1, known(self.lw_armor))
  end
  local dress = light and equipForLater or equip
  for _, id in ipairs(layout.members) do
    dress(members[id], self.equipment[id])
    members[id].title = self:getTitle(id)
  end

  local inventory = light and Game.inventory:getDarkInventory() or Game.inventory
  for _, name in ipairs({"items", "weapons", "armors", layout.storage and "storage"}) do
    refill(inventory, name, self.inventory[name])
  end
  if self.shadow_crystals > 0 and not inventory:hasItem("shadowcrystal") then inventory:addItem("shadowcrystal") end
  Game:setFlag("shadow_crystals", self.shadow_crystals)
  if members.carrow then loadCarrow(self, members.carrow) end
end

return Save
