-- Whatever the party carries and wears: between the worlds and through files nothing is lost, and nothing doubled.
local content = dofile("tests/helpers/content.lua")

local function start()
  content.startBare()
  content.member("tolan")
  for _, id in ipairs({"mail", "ring"}) do content.item(id, {type = "armor"}) end
  content.item("watch", {type = "armor", light_item = "light/watch"})
  content.item("light/watch", {type = "armor", light = true, dark_item = "watch"}, LightEquipItem)
  content.item("saber", {type = "weapon", light_item = "light/mech"})
  content.item("light/mech", {type = "weapon", light = true, dark_item = "saber"}, LightEquipItem)
  content.item("rope", {type = "key", light_item = "light/rope"})
  content.item("light/rope", {light = true, dark_item = "rope"})
  content.item("light/leaf", {light = true})
end

local function freshGame()
  Game.light, Game.party, content.shown = false, {Registry.createPartyMember("tolan")}, {}
  Game.light_inventory, Game.dark_inventory, Game.inventory = LightInventory(), DarkInventory(), DarkInventory()
  local tolan = Game.party[1]
  if math.random() < 0.7 then tolan:setWeapon(Utils.pick({"wood_blade", "saber"})) end
  for slot = 1, 2 do
    if math.random() < 0.7 then tolan:setArmor(slot, Utils.pick({"mail", "ring", "watch"})) end
  end
end

local function fill(inventory, ids, most)
  for _ = 1, math.random(0, most) do inventory:addItem(Utils.pick(ids)) end
end

-- How many there are of each dark item, light ones counted as what they stand for.
local function census()
  local counts = {}
  local function add(item)
    local id = type(item) == "table" and item.id or item
    if id and id ~= "light/ball_of_junk" then counts[id] = (counts[id] or 0) + 1 end
  end
  local function see(item)
    local armors = item:getFlag("dark_armors")
    if armors then
      for _, record in pairs(armors) do add(record) end
    elseif item.light and item.type ~= "item" then add(item.dark_item)
    else add(item.dark_item or item) end
  end
  for _, inventory in ipairs({Game.inventory, Game.light and Game.dark_inventory or Game.light_inventory}) do
    for item in pairs(inventory.stored_items) do see(item) end
  end
  for _, item in ipairs(Game.party[1]:getEquipment()) do see(item) end
  return counts
end

local function throughFile()
  for _, name in ipairs({"inventory", "dark_inventory", "light_inventory"}) do
    local again = Game[name].__index()
    again:load(content.throughFile(Game[name]:save()))
    Game[name] = again
  end
  Game.party[1]:load(content.throughFile(Game.party[1]:save()))
end

-- Puts on what lies in the light inventory, in any order.
local function changeClothes()
  for _ = 1, math.random(0, 4) do
    local item = Game.inventory:getItem("items", math.random(1, 4))
    if item and item:includes(LightEquipItem) and item:onWorldUse(Game.party) then Game.inventory:removeItem(item) end
  end
end

-- A script puts what is carried into other storages, where there is room.
local function rearrange()
  local inventory = Game.inventory
  for _ = 1, math.random(0, 4) do
    local item = inventory:getItem("items", math.random(1, 4))
    if item then inventory:addItemTo(Utils.pick(inventory.convert_order), Utils.pick({1, 3, 40}), item) end
  end
end

local function cross(t, rounds, prepare)
  start()
  for round = 1, rounds do
    freshGame()
    prepare()
    local before = census()
    for crossing = 1, 6 do
      content.cross()
      if Game.light then changeClothes() end
      rearrange()
      if math.random() < 0.2 then throughFile() end
      t.eq(census(), before, "round " .. round .. ", crossing " .. crossing)
    end
  end
end

return {
  state = "game",
  {name = "a few things, and other clothes in the light world", run = function(t)
    cross(t, 150, function() fill(Game.inventory, {"saber", "watch", "potion", "mail"}, 4) end)
  end},

  {name = "full pockets", run = function(t)
    cross(t, 50, function()
      fill(Game.inventory, {"potion", "mail", "wood_blade", "rope"}, 90)
      fill(Game.light_inventory, {"light/leaf", "light/rope"}, 8)
    end)
  end},
}
