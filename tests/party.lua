-- A small game for the cases of its data: definitions, a leader and both worlds' inventories. The real one isn't started.
local party = {}

local function define(kind, base, id, fields)
  local class, super = Class(base, id)
  function class:init()
    super.init(self)
    for name, value in pairs(fields or {}) do self[name] = value end
  end
  Registry["register" .. kind](id, class)
  return class
end

function party.item(id, fields, base) return define("Item", base or Item, id, fields) end
function party.spell(id, fields) return define("Spell", Spell, id, fields) end
function party.member(id, fields) return define("PartyMember", PartyMember, id, fields) end

function party.start()
  Game = GameState()
  Game.light, Game.tension, Game.party, Game.shown, Game.healed = false, 0, {}, {}, {}
  function Game:isLight() return self.light end
  function Game:getConfig(key) return key == "enableStorage" end
  function Game:giveTension(amount)
    local before = self.tension
    self.tension = math.min(before + amount, 100)
    return self.tension - before
  end
  function Game:removeTension(amount) self.tension = math.max(self.tension - amount, 0) end
  Game.world = {
    showText = function(_, text) table.insert(Game.shown, text) end,
    heal = function(_, member, amount) table.insert(Game.healed, member.id .. amount) end,
  }
  party.item("light/ball_of_junk", {name = "Ball of Junk", light = true})
  party.item("light/pencil", {name = "Pencil", type = "weapon", light = true, dark_item = "wood_blade"}, LightEquipItem)
  party.item("light/bandage", {name = "Bandage", type = "armor", light = true}, LightEquipItem)
  party.item("wood_blade", {name = "Wood Blade", type = "weapon"})
  party.item("potion", {name = "Potion"})
  Game.light_inventory, Game.dark_inventory, Game.inventory = LightInventory(), DarkInventory(), DarkInventory()
end

-- Crosses over as the game does.
function party.cross()
  Game.light = not Game.light
  Game.inventory = Game.light and Game.inventory:convertToLight() or Game.inventory:convertToDark()
  for _, member in ipairs(Game.party) do
    if Game.light then member:convertToLight() else member:convertToDark() end
  end
end

-- What a save file makes of a record.
function party.throughFile(record)
  Vantora.saveData("test_record", record)
  local read = Vantora.loadData("test_record")
  Vantora.eraseData("test_record")
  return read
end

return party
