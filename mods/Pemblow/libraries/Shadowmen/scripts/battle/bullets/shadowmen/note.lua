-- Runs along the `curve` that its wave gives it, ever more slowly.
local Note, super = Class(Bullet)

function Note:init(x, y)
  super.init(self, x, y, "bullets/shadowmen/note")
  self.sprite:play(4 / 60, true)
  self:setHitbox(2, 2, 9, 9)
  self.t, self.count = 0, 0.04  -- where it is on the curve, and its step in a frame
  if Vantora.getLibConfig("shadowmen", "play_sfx") then Assets.playSound("shadowmen_note", 4) end
end

function Note:update()
  super.update(self)
  if not self.curve then return end
  self.count = self.count - 0.00025 * DTMULT
  if self.count < 0 then return self:remove() end
  self.t = math.min(self.t + self.count * DTMULT, 1)

  local x, y = self.curve:evaluate(self.t)
  self:setPosition(x, y - 6)
  self.rotation = Utils.angle(x, y, self.curve:evaluate(math.min(self.t + self.count, 1))) + math.pi
end

return Note
