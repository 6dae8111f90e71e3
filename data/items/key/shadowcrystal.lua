-- A mod counts these in the flag "shadow_crystals", and gives them a use with the event onShadowCrystal.
local ShadowCrystal, super = Class(Item, "shadowcrystal")

function ShadowCrystal:init()
  super.init(self)
  self.name = "Shade Crystal"
  self.type = "key"

  self.description = "You can only see it by its shadow."
  self.price = 0
  self.can_sell = false

  self.target = "none"
  self.usable_in = "world"
end

function ShadowCrystal:getCollected() return Game:getFlag("shadow_crystals", 0) end

function ShadowCrystal:getDescription()
  local description = super.getDescription(self)
  if self:getCollected() <= 0 then return description end
  return description .. "\nBy the shadows, you have [" .. self:getCollected() .. "]."
end

function ShadowCrystal:onWorldUse()
  if Vantora.callEvent(VANTORA_EVENT.onShadowCrystal, self, false) then return end
  if self:getFlag("used_none") then
    Game.world:showText("* As a monocle, it is not much use.")
    return
  end
  self:setFlag("used_none", true)
  Game.world:showText({"* You shut one eye, and held the crystal to the other.", "* ...[wait:5] Everything stayed as it was."})
end

-- The glass shares its flags. Without room for the glass, the crystal stays.
function ShadowCrystal:convertToLight(inventory)
  local glass = inventory:addItem("light/glass")
  if not glass then return false end
  glass.flags = self.flags
  return true
end

return ShadowCrystal
