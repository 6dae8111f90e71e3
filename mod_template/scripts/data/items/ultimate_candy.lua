-- An item that heals. The chest in room1 holds it; a script gives it with Game.inventory:addItem("ultimate_candy").
local UltimateCandy, super = Class(HealItem, "ultimate_candy")

function UltimateCandy:init()
  super.init(self)

  -- In menus, which have room for about twelve letters, and in the text of a battle.
  self.name = "UltimatCandy"
  self.use_name = "ULTIMATE CANDY"
  -- Or "key", "weapon", "armor".
  self.type = "item"

  -- What the battle's menu, a shop, and the item menu say about it.
  self.effect = "Best\nhealing"
  self.shop = "Perfection"
  self.description = "Sparkles with perfection.\nMust be shared with everyone. +??HP"

  self.heal_amount = 1
  -- Shops buy it back for half.
  self.price = 100
  self.can_sell = true

  -- On whom it is used: "ally" lets the player choose one.
  self.target = "party"
  -- Or only in the "world", or in "battle".
  self.usable_in = "all"

  -- What each member says after it was used from the menu.
  self.reactions = {
    marvi = "ONE? I'm writing in.",
    pellam = "It was a very good one!",
    carrow = "I wasn't expecting much.",
  }
end

return UltimateCandy
