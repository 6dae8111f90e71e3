-- An item that heals. Copy this into your mod's scripts/data/items, and give it an id of its own.
local TestFood, super = Class(HealItem, "test_food")

function TestFood:init()
  super.init(self)

  -- In menus, which have room for about twelve letters.
  self.name = "Test Food"
  -- In the text of a battle; without one, the name in capitals.
  self.use_name = nil
  self.type = "item"

  -- What the battle's menu, a shop, and the item menu say about it. "\n" begins a new line.
  self.effect = "Heals\n100HP"
  self.shop = "Example\nfood\nheals 100HP"
  self.description = "Example food. +100HP"

  -- `heal_amounts = {marvi = 20}` makes exceptions; `world_heal_amount` and `battle_heal_amount` do so by place.
  self.heal_amount = 100

  -- Shops buy it back for half.
  self.price = 0
  self.can_sell = true

  -- On whom it is used: "ally" or "party".
  self.target = "ally"
  -- Or only in the "world", or in "battle".
  self.usable_in = "all"
  -- The id of an item that is left of it.
  self.result_item = nil
  -- true: in a battle it has no text and no animation.
  self.instant = false

  -- What is said after it was used from the menu: {marvi = "Not bad.", tolan = {marvi = "Leave me some."}}
  self.reactions = {}
end

-- Hooks go here, such as onWorldUse(target) or getBattleHealAmount(id).

return TestFood
