-- Any item: a key, a weapon, an armour, or something with a use of its own.
-- Copy this into your mod's scripts/data/items, and give it an id of its own.
local TestItem, super = Class(Item, "test_item")

function TestItem:init()
  super.init(self)

  -- In menus, which have room for about twelve letters.
  self.name = "Test Item"
  -- In the text of a battle; without one, the name in capitals.
  self.use_name = nil
  -- Or "key", "weapon", "armor".
  self.type = "item"
  -- Before its name in the equip menu, such as "ui/menu/icon/sword".
  self.icon = nil

  -- What the battle's menu, a shop, and the item menu say about it. "\n" begins a new line.
  self.effect = ""
  self.shop = ""
  self.description = "Example item."

  -- Shops buy it back for half.
  self.price = 0
  self.can_sell = true

  -- On whom it is used: also "ally", "party", "enemy" or "enemies".
  self.target = "none"
  -- Or only in the "world", or in "battle", or "none".
  self.usable_in = "all"
  -- The id of an item that is left of it.
  self.result_item = nil
  -- true: in a battle it has no text and no animation.
  self.instant = false

  -- Added to the stats of whoever wears it: {attack = 2, defense = 1, magic = -1}
  self.bonuses = {}
  -- A line and an icon for its ability in the equip menu. What the ability does is up to your hooks.
  self.bonus_name = nil
  self.bonus_icon = nil
  -- A weapon fits only those set to true, an armour everyone but those set to false: {tolan = true}
  self.can_equip = {}

  -- What is said when it is used or put on: {marvi = "Not bad.", tolan = {marvi = "Suits you."}}
  self.reactions = {}
end

-- Hooks go here, such as onWorldUse(target), onBattleUse(user, target) or onEquip(member, replaced).

return TestItem
