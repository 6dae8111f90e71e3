-- Pellam heals, and sends tired enemies to bed. He carries the soul only when he is alone.
local Pellam, super = Class(PartyMember, "pellam")

function Pellam:init()
  super.init(self)
  local first_chapter = Game.chapter == 1

  self.name = "Pellam"
  self.title = first_chapter and "Lonely Prince\nDark-World being.\nHas no subjects." or "黑暗王子\n暗世界生物。\n现在有朋友了。"
  self.level = Game.chapter
  self:setActor("pellam")

  self.soul_priority = -1
  self.soul_color = {1, 0, 0}
  self.has_act, self.has_spells, self.has_xact = false, true, true
  self.xact_name = "P-行动"
  self:addSpell("pacify")
  self:addSpell("heal_prayer")

  self.stats = {health = 140, attack = 12, defense = 2, magic = 11}
  self.max_stats = {health = 140}
  self.health = self.stats.health

  self.weapon_icon = "ui/menu/equip/scarf"
  self:setWeapon("red_scarf")
  if Game.chapter >= 2 then
    self:setArmor(1, "amber_card")
    self:setArmor(2, "white_ribbon")
  end

  self.color = {0, 1, 0}
  self.dmg_color = {0.5, 1, 0.5}
  self.attack_bar_color = {181/255, 230/255, 29/255}
  self.attack_box_color = {0, 0.5, 0}
  self.xact_color = {0.5, 1, 0.5}

  self.menu_icon = Game:getConfig("pellamStyle") == 1 and "party/pellam/head_ch1" or "party/pellam/head"
  self.head_icons = "party/pellam/icon"
  self.name_sprite = "party/pellam/name"
  self.attack_sprite = "effects/attack/slap_p"
  self.attack_sound, self.attack_pitch = "laz_c", 1.15
  self.battle_offset = {2, 6}

  self.gameover_message = {"只是灯灭了一下,\n不要怕。", "你看,[wait:5] 我这盏\n还给你留着呢。"}
end

function Pellam:getTitle()
  local level = "LV" .. self:getLevel()
  if Game.chapter == 1 and self:checkWeapon("ragger") then return level .. " Prickly Prince\nDeals damage with\nhis rugged scarf." end
  if Game.chapter == 1 and self:checkWeapon("daintyscarf") then return level .. " Fluffy Prince\nWeak, but has nice\nhealing powers." end
  return super.getTitle(self)
end

function Pellam:onLevelUp(level)
  self:increaseStat("health", 2)
  if level % 10 == 0 then
    self:increaseStat("attack", 1)
    self:increaseStat("magic", 1)
  end
end

function Pellam:onPowerSelect(menu) menu.pellam_dog = Utils.random() <= 0.03 end

function Pellam:drawPowerStat(index, x, y, menu)
  if index == 1 and Game.chapter ~= 1 then
    self:drawPowerLine(x, y, "ui/menu/icon/lollipop", "甜蜜度", 97)
  elseif index == 1 and menu.pellam_dog then
    self:drawPowerLine(x, y, "ui/menu/icon/smile_dog", "狗度", 1)
  elseif index == 1 then
    self:drawPowerLine(x, y, "ui/menu/icon/smile", "善良度", 100)
  elseif index == 2 then
    self:drawPowerLine(x, y, "ui/menu/icon/fluff", "毛绒度", nil, 0.8)
    self:drawPowerMarks(x + 130, y, "ui/menu/icon/fluff", Game.chapter >= 2 and 2 or 1)
  else
    self:drawPowerLine(x, y, "ui/menu/icon/fire", "胆量:")
  end
  return true
end

return Pellam
