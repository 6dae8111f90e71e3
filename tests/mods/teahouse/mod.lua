-- A stall in the rain, and one talk.
function Mod:postInit()
  self.guest = Registry.createPartyMember("guest")
  self.scene = Scene(Game.stage, "stall.order", self.guest)
end

function Mod:postUpdate() self.scene:update() end
