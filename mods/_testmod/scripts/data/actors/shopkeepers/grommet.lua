-- A shopkeeper whom no shop has chosen yet.
local Grommet, super = Class(Actor, "shopkeepers/grommet")

local function idle(sprite, wait)
  while true do
    sprite:setFrame(1)
    wait(2)
    for frame = 2, 4 do
      sprite:setFrame(frame)
      wait(5 / 30)
    end
  end
end

function Grommet:init()
  super.init(self)
  self.name = "Grommet"
  self.width, self.height = 135, 109
  self.path = "shopkeepers/grommet"
  self.default = "idle"
  self.animations = {["idle"] = {"idle", idle}}
  self.talk_sprites = {talk = 0.25, impatient = 0.25, laugh = 0.25}
end

function Grommet:onTalkStart(text, sprite)
  if sprite.sprite == "idle" then sprite:setSprite("talk") end
end

function Grommet:onTalkEnd(text, sprite)
  if sprite.sprite == "talk" then sprite:setAnimation("idle") end
end

return Grommet
