-- The enemy leads this fight: see scripts/battle/enemies/glintrover.lua.
local Glintrover, super = Class(Encounter)

function Glintrover:init()
  super.init(self)
  self.text = "* Glint rover has      changed forms"
  self.music = "glintrover"
  self.glintrover = self:addEnemy("glintrover", 530, 238)
end

-- Whoever walked into the battle from the map isn't there afterwards.
function Glintrover:update()
  super.update(self)
  for _, character in pairs(Game.battle.enemy_world_characters) do character:remove() end
end

function Glintrover:createSoul(x, y, color)
  if self.glintrover.blue then return BlueSoul(x, y) end
  return super.createSoul(self, x, y, color)
end

return Glintrover
