-- Definitions that a case makes up, for the state "game".
local content = {}

local function define(kind, base, id, fields)
  local class, super = Class(base, id)
  function class:init()
    super.init(self)
    for name, value in pairs(fields or {}) do self[name] = value end
  end
  Registry["register" .. kind](id, class)
  return class
end

function content.item(id, fields, base) return define("Item", base or Item, id, fields) end
function content.spell(id, fields) return define("Spell", Spell, id, fields) end
function content.member(id, fields) return define("PartyMember", PartyMember, id, fields) end

-- Makes the running game a bare one: no party, empty pockets, and plain things in the place of the built-in ones. What
-- the world is asked to show and to heal is only noted, in `shown` and `healed`.
function content.startBare()
  content.item("light/ball_of_junk", {name = "Ball of Junk", light = true})
  content.item("light/pencil", {name = "Pencil", type = "weapon", light = true, dark_item = "wood_blade"}, LightEquipItem)
  content.item("light/bandage", {name = "Bandage", type = "armor", light = true}, LightEquipItem)
  content.item("wood_blade", {name = "Wood Blade", type = "weapon"})
  content.item("potion", {name = "Potion"})
  Game.light, Game.party, Game.party_data = false, {}, {}
  Game.light_inventory, Game.dark_inventory, Game.inventory = LightInventory(), DarkInventory(), DarkInventory()
  content.shown, content.healed = {}, {}
  function Game.world:showText(text) table.insert(content.shown, text) end
  function Game.world:heal(member, amount) table.insert(content.healed, member.id .. amount) end
end

-- Into the other world, with the members that a case made itself.
function content.cross()
  for _, member in ipairs(Game.party) do Game.party_data[member.id] = member end
  Game:setLight(not Game.light)
end

-- What a save file makes of a record.
function content.throughFile(record)
  Vantora.saveData("test_record", record)
  local read = Vantora.loadData("test_record")
  Vantora.eraseData("test_record")
  return read
end

return content
