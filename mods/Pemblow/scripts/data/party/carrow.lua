-- Carrow is frail and knows ice. The more of it she uses, the colder she grows.
local Carrow, super = Class(PartyMember, "carrow")

function Carrow:init()
  super.init(self)
  self.name = "Carrow"
  self.title = "Snowcaster\nMight be able to\nuse some cool moves."
  self.level = Game.chapter
  self:setActor("carrow")
  self:setLightActor("carrow_lw")

  self.soul_priority = 1
  self.soul_color = {1, 0, 0}
  self.has_act, self.has_spells, self.has_xact = false, true, true
  self.xact_name = "C-Action"
  self:addSpell("heal_prayer")
  self:addSpell("sleep_mist")
  self:addSpell("ice_shock")

  self.stats = {health = 90, attack = 3, defense = 1, magic = 11}
  self.max_stats = {health = 166}
  self.health = self.stats.health

  self.weapon_icon = "ui/menu/equip/ring"
  self:setWeapon("snowring")
  self:setArmor(1, "silver_watch")
  if Game.chapter >= 2 then self:setArmor(2, "royalpin") end

  self.color = {1, 1, 0}
  self.dmg_color = {1, 1, 0.3}
  self.attack_bar_color = {1, 1, 153/255}
  self.attack_box_color = {1, 1, 0}
  self.xact_color = {1, 1, 0.5}

  self.menu_icon = "party/carrow/head"
  self.head_icons = "party/carrow/icon"
  self.name_sprite = "party/carrow/name"
  self.attack_sprite = "effects/attack/slap_c"
  self.attack_sound, self.attack_pitch = "laz_c", 1.5
  self.battle_offset = {0, 0}

  self.flags = {
    iceshocks_used = 0,  -- the spell "ice_shock" counts its casts here
    boldness = -12,
  }
end

-- She keeps her level to herself until she has used her ice.
function Carrow:getTitle()
  local level = "LV" .. self:getLevel()
  if self:checkWeapon("thornring") then return level .. " Ice Trancer\nReceives pain to\nbecome stronger." end
  if self:getFlag("iceshocks_used", 0) > 0 then return level .. " Frostmancer\nFreezes the enemy." end
  return "LV1 " .. self.title
end

function Carrow:onLevelUp(level)
  self:increaseStat("health", 4)
  if level % 4 == 0 then
    self:increaseStat("attack", 1)
    self:increaseStat("magic", 1)
  end
end

function Carrow:drawPowerStat(index, x, y, menu)
  if index == 1 then
    local coldness = Utils.clamp(47 + 7 * self:getFlag("iceshocks_used", 0), 47, 100)
    self:drawPowerLine(x, y, "ui/menu/icon/snow", "Coldness", coldness)
  elseif index == 2 then
    self:drawPowerLine(x, y, "ui/menu/icon/exclamation", "Boldness", self:getFlag("boldness", -12), 0.8)
  else
    self:drawPowerLine(x, y, "ui/menu/icon/fire", "Guts:")
  end
  return true
end

return Carrow
