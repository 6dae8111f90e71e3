-- Tolan as this game has the leader: fully grown, and the only one who sees Orvessa.
local Tolan, super = Class(PartyMember, "tolan")

function Tolan:init()
  super.init(self)
  local first_chapter = Game.chapter == 1

  self.name = "Tolan"
  self.title = first_chapter and "Leader\nCommands the party\nwith various ACTs." or "战术家\n用行动指挥着小队。\n只是有时候。"
  self.level = Game.chapter
  self:setActor("tolan")
  self:setLightActor("tolan_lw")

  self.soul_priority = 2
  self.soul_color = {1, 0, 0}
  self.has_act, self.has_spells, self.has_xact = true, false, true
  self.xact_name = "L-Action"

  self.stats = {health = 160, attack = 14, defense = 2, magic = 0}
  self.max_stats = {health = 160}
  self.health = self.stats.health

  self.weapon_icon = "ui/menu/equip/sword"
  self:setWeapon("wood_blade")
  if Game.chapter >= 2 then
    self:setArmor(1, "amber_card")
    self:setArmor(2, "amber_card")
  end

  self.color = {0, 1, 1}
  self.dmg_color = {0.5, 1, 1}
  self.attack_bar_color = {0, 162/255, 232/255}
  self.attack_box_color = {0, 0, 1}
  self.xact_color = {0.5, 1, 1}

  self.menu_icon = "party/tolan/head"
  self.head_icons = "party/tolan/icon"
  self.name_sprite = "party/tolan/name"
  self.attack_sprite = "effects/attack/cut"
  self.attack_sound, self.attack_pitch = "laz_c", 1
  self.battle_offset = {2, 1}
end

function Tolan:onLevelUp(level)
  self:increaseStat("health", 2)
  if level % 10 == 0 then self:increaseStat("attack", 1) end
end

-- Now and then a dog has fallen asleep in the menu.
function Tolan:onPowerSelect(menu) menu.tolan_dog = Utils.random() <= (Game.chapter == 1 and 0.01 or 0.03) end

function Tolan:drawPowerStat(index, x, y, menu)
  if index == 1 and menu.tolan_dog then
    local frames = Assets.getFrames("misc/dog_sleep")
    Graphics.print("狗狗:", x, y)
    Draw.draw(frames[math.floor(Vantora.getTime()) % #frames + 1], x + 120, y + 5, 0, 2, 2)
    return true
  elseif index == 3 then
    self:drawPowerLine(x, y, "ui/menu/icon/fire", "胆量:")
    self:drawPowerMarks(x + 90, y, "ui/menu/icon/fire", Game.chapter >= 2 and 2 or 1)
    return true
  end
end

return Tolan
