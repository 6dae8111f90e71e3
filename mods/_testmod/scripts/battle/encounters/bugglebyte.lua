-- The everyday fight. During a wave, the key "menu" brings in the PinkSoul.
local Bugglebytes, super = Class(Encounter)

function Bugglebytes:init()
  super.init(self)
  self.text = "* Bugglebyte floated in!"
  self:addEnemy("bugglebyte", 530, 148)
  self:addEnemy("bugglebyte", 560, 262)
end

function Bugglebytes:onGlowshardUse(item, user)
  local casualties = ""
  for _, enemy in ipairs(Game.battle.enemies) do
    casualties = casualties .. "* " .. enemy.name .. " blew up!\n"
    enemy:explode(0, 0, true)
    enemy:hurt(enemy.health * 0.75, user)
  end
  Game.inventory:removeItem(item)
  return {"* " .. user.chara:getName() .. " used the GLOWSHARD!", casualties, "* The GLOWSHARD disappeared!"}
end

function Bugglebytes:update()
  if Game.battle.state == "DEFENDING" and Input.pressed("menu") then Game.battle:swapSoul(PinkSoul()) end
  super.update(self)
end

return Bugglebytes
