-- What "shadowcrystal" is in the light world. A mod gives it a use with the event onShadowCrystal.
local Glass, super = Class(Item, "light/glass")

function Glass:init()
  super.init(self)
  self.name = "Glass"
  self.type = "key"
  self.light = true

  self.description = "A chip of glass with a large shadow."
  self.usable_in = "all"
end

function Glass:onWorldUse(party)
  if Vantora.callEvent(VANTORA_EVENT.onShadowCrystal, self, true) then return false end
  local alone = #Game.party == 1 and #Game.temp_followers == 0
  if alone and not self:getFlag("used_lw_no_party") then
    self:setFlag("used_lw_no_party", true)
    Game.world:showText({
      "* Nobody was watching, so you looked through the glass.",
      "* For a moment,[wait:5] all the lamps in the house were on.",
      "* Then it was your thumb.",
    })
  elseif not self:getFlag("used_none") then
    self:setFlag("used_none", true)
    Game.world:showText({"* You looked through the glass.", "* ...[wait:5] Everything stayed as it was."})
  else
    Game.world:showText("* As a monocle, it is not much use.")
  end
  return false
end

function Glass:onCheck()
  Game.world:showText({"* A chip of glass, no bigger than a tooth.", "* Its shadow is the size of a door."})
end

function Glass:onToss()
  Game.world:showText({"* You looked for a safe place to leave broken glass.", "* The safest was your pocket."})
  return false
end

-- The crystal shares its flags. Without room for the crystal, the glass stays.
function Glass:convertToDark(inventory)
  local crystal = inventory:addItem("shadowcrystal")
  if not crystal then return false end
  crystal.flags = self.flags
  return true
end

return Glass
