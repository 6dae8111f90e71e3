-- A stall in the rain, and one talk.
function Mod:postInit()
  self.stage = Stage()
  self.guest = Registry.createPartyMember("guest")
  self.inventory = DarkInventory()
  self.scene = Scene(self.stage, "stall.order", self.guest)
end

function Mod:postUpdate()
  self.stage:update()
  self.scene:update()
end

function Mod:postDraw() self.stage:draw() end
