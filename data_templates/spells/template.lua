-- A spell. Copy this into your mod's scripts/data/spells, give it an id of its own,
-- and teach it to a member with addSpell(id).
local TestSpell, super = Class(Spell, "test_spell")

function TestSpell:init()
  super.init(self)

  self.name = "Test Spell"
  -- In the text of a battle; without one, the name in capitals.
  self.cast_name = nil

  -- What the battle's menu and the power menu say about it. "\n" begins a new line.
  self.effect = "Test\neffect"
  self.description = "Example spell."

  -- In tension, of which the party has up to 100.
  self.cost = 32
  -- On whom it is cast: also "ally", "party", "enemies" or "none".
  self.target = "enemy"
  -- Words for scripts to ask for with hasTag. With "spare_tired", the menu points it out while an enemy is tired.
  self.tags = {}
end

-- What it does, such as target:hurt(50, user). The turn goes on as soon as this returns.
-- If it takes time, answer false, and call Game.battle:finishActionBy(user) when it is over.
function TestSpell:onCast(user, target)
end

return TestSpell
