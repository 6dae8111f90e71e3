-- Takes the place of the library's enemy, and adds to it.
local Bugglebyte, super = Class("bugglebyte", true)

local RED, GREEN, LIGHT_BLUE = {1, 0, 0}, {0, 1, 0}, {0, 0.7, 1}

function Bugglebyte:init()
  super.init(self)
  self.marvi_warned = false  -- her attacks miss
  self.asleep = false        -- it has no more waves
  self.become_red = false

  if Game:getPartyMember("marvi"):getFlag("auto_attack") then self:registerAct("Warning") end
  self:registerAct("Tell Story", "", {"pellam"})
  self:registerAct("Red", "", {"marvi"})
  self:registerAct("", "", nil, nil, nil, {"ui/battle/msg/dumbass"})
  self:registerAct("Scarlet Cannon", "Red\nDamage", {"marvi"}, 60)
  self:registerAct("DualHeal", "Heals\neveryone", {"pellam"}, 50)
end

function Bugglebyte:hearStory()
  for _, enemy in ipairs(Game.battle.enemies) do
    enemy.asleep, enemy.text_override = true, "Zzz..."
    enemy:setTired(true)
    enemy.comment = "(Sleepy)"
    enemy:setScale(4, 2)
  end
  self:addMercy(100)
  local marvi = Game.battle:getPartyBattler("marvi")
  if marvi then marvi:setSleeping(true) end
end

function Bugglebyte:onAct(battler, name)
  if name == "DualHeal" then
    Game.battle:powerAct("dual_heal", battler, "pellam")
  elseif name == "Scarlet Cannon" then
    Game.battle:powerAct("scarlet_cannon", battler, "marvi", self)
  elseif name == "Warning" then
    self.marvi_warned, self.comment = true, "(Warned)"
    return "* You pointed out Marvi's axe.[wait:5]\n* Bugglebyte keeps an eye on it."
  elseif name == "Tell Story" then
    self:hearStory()
    return "* Pellam read out the manual.[wait:5]\n* The enemies dropped off.[wait:5]\n* So did Marvi."
  elseif name == "Red" then
    self.become_red = true
    self:setColor(RED)
    return "* You and Marvi painted it red."
  elseif name == "" then
    battler:hurt(math.huge)
    return "* Dumbass"
  else
    return super.onAct(self, battler, name)
  end
end

function Bugglebyte:getSpareText(battler, success)
  local text = super.getSpareText(self, battler, success)
  if success then return text end
  local pages = type(text) == "table" and text or {text}
  pages[1] = "* " .. battler.chara:getName() .. " spared " .. self.name .. "!\n* It takes a [color:green]GREEN[color:reset] name for that."
  return pages
end

function Bugglebyte:mercyFlash(color) super.mercyFlash(self, color or GREEN) end

function Bugglebyte:getNameColors()
  local colors = {}
  if self.become_red then table.insert(colors, RED) end
  if self:canSpare() then table.insert(colors, GREEN) end
  if self.tired then table.insert(colors, LIGHT_BLUE) end
  return colors
end

function Bugglebyte:getAttackDamage(damage, battler, points)
  if self.marvi_warned and battler.chara.id == "marvi" then return 0 end
  return super.getAttackDamage(self, damage, battler, points)
end

function Bugglebyte:getNextWaves()
  if self.asleep then return {} end
  return super.getNextWaves(self)
end

return Bugglebyte
