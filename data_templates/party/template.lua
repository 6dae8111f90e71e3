-- A party member. Copy this into your mod's scripts/data/party, give it an id of its own,
-- and name that under "party" in mod.json.
local TestCharacter, super = Class(PartyMember, "test_character")

function TestCharacter:init()
  super.init(self)

  self.name = "Player"
  -- How they look in the dark world, and in the light one: ids of actors.
  self:setActor("tolan")
  self:setLightActor("tolan_lw")

  -- Both stand in the power menu. The title may have three lines.
  self.level = Game.chapter
  self.title = "Player"

  -- The member with the highest priority carries the soul, which then has this colour.
  self.soul_priority = 2
  self.soul_color = {1, 0, 0}

  -- Their second button in a battle: ACT, or magic.
  self.has_act = true
  self.has_spells = false
  -- One act of their own, listed with their spells.
  self.has_xact = true
  self.xact_name = "?-Action"
  self:addSpell("heal_prayer")

  -- The health that they have now; the one in `stats` is the most that they can have.
  self.health = 100
  self.stats = {health = 100, attack = 10, defense = 2, magic = 0}

  -- Beside the weapon slot in the equip menu.
  self.weapon_icon = "ui/menu/equip/sword"
  -- What they begin with: ids of items.
  self:setWeapon("wood_blade")
  self:setArmor(1, nil)
  self:setArmor(2, nil)
  -- What their equipment is in the light world, unless it names something itself.
  self.lw_weapon_default = "light/pencil"
  self.lw_armor_default = "light/bandage"

  -- Of their box and their health bar: red, green and blue from 0 to 1.
  self.color = {1, 1, 1}
  -- Of their damage numbers, their attack bar and its box, and their own act. nil follows `color`.
  self.dmg_color = nil
  self.attack_bar_color = nil
  self.attack_box_color = nil
  self.xact_color = nil

  -- In assets/sprites: their head in menus, the folder of their heads in battles, and their written name.
  self.menu_icon = "party/tolan/head"
  self.head_icons = "party/tolan/icon"
  self.name_sprite = "party/tolan/name"

  -- What is seen on the enemy, and heard, when they strike.
  self.attack_sprite = "effects/attack/cut"
  self.attack_sound = "laz_c"
  self.attack_pitch = 1

  -- {x, y} to move their figure in a battle, and the two kinds of heads.
  self.battle_offset = nil
  self.head_icon_offset = nil
  self.menu_icon_offset = nil

  -- A list of pages that they may say when the party has fallen.
  self.gameover_message = nil
end

-- Hooks go here, such as onLevelUp(count), onTurnStart(battler) or drawPowerStat(row, x, y, menu).

return TestCharacter
