-- Jack-in-the-boxes pop up on both sides of the arena.
local JackBox, super = Class(Wave)

local left, right = {48, 112}, {496, 528, 560, 592}
local heights = {160, 224, 288}

function JackBox:init()
  super.init(self)
  self.time = 7.5
end

function JackBox:onStart()
  self.timer:every(0.7, function()
    self:spawnBullet("orvessa/jackbox", Utils.pick(Random.real() > 0.5 and right or left), Utils.pick(heights))
  end)
end

return JackBox
