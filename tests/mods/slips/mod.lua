-- Slips of the pen, of which the author must hear, and their neighbours that are right.
function Mod:init()
  Game:setFlag("plot", 1)
  Game.money = 5
  Utils.hook(Sprite, "drwa", function(draw, self) draw(self) end)
end

function Mod:postLaod() end

function Mod:postInit()
  Game:addPartyMember("carow")
  Game.world.player:setState("WLAK")
  Game.world:showText("* A[func:absent]B[wait:soon]C")
  Game:setBorder("caslte")
  self:postlnit()
end

function Mod:postlnit()
  Game.stage:addChild(Leaf())
  self.zone = Game.world.map:getShape("zone")
  Utils.hook(Vantora, "setStaet", function(setState, ...) return setState(...) end)
  local heart = Game.stage:addChild(Sprite("player/heart"))
  function heart:udpate() self.x = self.x + 1 end
  function heart:swing() self.x = self.x - 1 end
  Game:setBorder("castles")  -- drawn by the mod itself
  for _, what in ipairs({"draw", "update"}) do self["pre" .. what](self) end
end

function Mod:predraw() end
function Mod:preupdate() end
function Mod:onfootstep() end  -- a map asks for it
