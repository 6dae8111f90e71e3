-- Marvi hits hardest, and hands nothing over unless she gets something else for it.
local Marvi, super = Class(PartyMember, "marvi")

function Marvi:init()
  super.init(self)
  self.name = "Marvi"
  self.title = "Bridge Troll\nCharges a toll,\nthen just charges."
  self.level = Game.chapter
  self:setActor("marvi")
  self:setLightActor("marvi_lw")
  self:setDarkTransitionActor("marvi_dark_transition")

  self.soul_priority = 1
  self.soul_color = {1, 0, 0}
  self.has_act, self.has_spells, self.has_xact = false, true, true
  self.xact_name = "M-Action"
  self:addSpell("gruff_cannon")
  if Game.chapter >= 2 then self:addSpell("ultimate_heal") end

  if Game.chapter == 1 then
    self.stats = {health = 110, attack = 14, defense = 2, magic = 1}
    self.max_stats = {health = 140}
  else
    self.stats = {health = 140, attack = 16, defense = 2, magic = 1}
    self.max_stats = {health = 190}
  end
  self.health = self.stats.health
  self.stronger_absent = {"tolan", "marvi", "pellam"}

  self.weapon_icon = "ui/menu/equip/axe"
  self:setWeapon("mane_ax")
  if Game.chapter >= 2 then
    self:setArmor(1, "amber_card")
    self:setArmor(2, "amber_card")
  end

  self.color = {1, 0, 1}
  self.dmg_color = {0.8, 0.6, 0.8}
  self.attack_bar_color = {234/255, 121/255, 200/255}
  self.attack_box_color = {0.5, 0, 0.5}
  self.xact_color = {1, 0.5, 1}

  self.menu_icon = "party/marvi/head"
  self.head_icons = "party/marvi/icon"
  self.name_sprite = "party/marvi/name"
  self.attack_sprite = "effects/attack/mash"
  self.attack_sound, self.attack_pitch = "laz_c", 0.9
  self.battle_offset = {3, 1}

  self.flags = {auto_attack = false}  -- true: she attacks every turn, whatever the player wants
end

function Marvi:onLevelUp(level)
  self:increaseStat("health", 2)
  if level % 2 == 0 then self:increaseStat("health", 1) end
  if level % 10 == 0 then
    self:increaseStat("attack", 1)
    self:increaseStat("magic", 1)
  end
end

function Marvi:onTurnStart(battler)
  if not self:getFlag("auto_attack", false) then return end
  Game.battle:pushForcedAction(battler, "AUTOATTACK", Game.battle:getActiveEnemies()[1], nil, {points = 150})
end

function Marvi:onAttackHit(enemy, damage)
  if damage <= 0 then return end
  Assets.playSound("impact", 0.8)
  Game.battle:shakeCamera(4)
end

-- Without an item, the player asks her to empty the slot.
function Marvi:canEquip(item, slot_type, slot_index)
  if item then return super.canEquip(self, item, slot_type, slot_index) end
  return slot_type ~= "weapon" and slot_type ~= "armor"
end

function Marvi:getReaction(item, user)
  if not item and user and user.id == self.id then return "Trade or hands off." end
  return super.getReaction(self, item, user)
end

function Marvi:getGameOverMessage(main)
  return {"Oi.[wait:5] Nobody naps\non my bridge.", main:getName() .. ",[wait:5]\nyou owe me a toll!"}
end

function Marvi:drawPowerStat(index, x, y, menu)
  if index == 1 then
    self:drawPowerLine(x, y, "ui/menu/icon/demon", "Gruffness", Game.chapter == 1 and 99 or 89)
  elseif index == 2 and Game.chapter == 1 then
    self:drawPowerLine(x, y, "ui/menu/icon/demon", "Coarseness", 100, 0.8)
  elseif index == 2 then
    self:drawPowerLine(x, y, "ui/menu/icon/demon", "Moss Green", "Very", 0.8)
  else
    self:drawPowerLine(x, y, "ui/menu/icon/fire", "Guts")
    self:drawPowerMarks(x + 90, y, "ui/menu/icon/fire", 2)
  end
  return true
end

return Marvi
