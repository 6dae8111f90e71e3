-- One layer of a GonerBackground: four mirrored copies of a picture, which grow until they have faded.
local GonerBackgroundPiece, super = Class(Object)

function GonerBackgroundPiece:init(sprite, x, y)
  super.init(self, 160, 120, 320, 240)  -- always about the backdrop's centre
  self:setOrigin(0.5, 0.5)
  self.sprite = sprite

  self.timer = 0  -- frames
  self.xstretch, self.ystretch = 1, 1
  self.stretch_speed = 0.02
  -- The three terms of its opacity: a pulse, the fade in, the fade out.
  self.alpha, self.b_insurance, self.o_insurance = 0.2, -0.2, 0
end

function GonerBackgroundPiece:update()
  self.timer = self.timer + DTMULT
  if self.stretch_speed > 0 then self.alpha = math.sin(self.timer / 34) * 0.2 end
  self.xstretch = self.xstretch + self.stretch_speed * DTMULT
  self.ystretch = self.ystretch + self.stretch_speed * DTMULT

  if self.b_insurance < 0 then self.b_insurance = self.b_insurance + 0.01 * DTMULT end
  if self.ystretch > 2 then
    self.o_insurance = self.o_insurance + 0.01 * DTMULT
    if self.o_insurance >= 0.5 then self:remove() end
  end
  super.update(self)
end

function GonerBackgroundPiece:draw()
  if self.timer <= 2 then return end
  Draw.setColor(1, 1, 1, 0.2 + self.alpha - self.o_insurance + self.b_insurance)
  for side_x = -1, 1, 2 do
    for side_y = -1, 1, 2 do Draw.draw(self.sprite, 0, 0, 0, side_x * (1 + self.xstretch), side_y * (1 + self.ystretch)) end
  end
  super.draw(self)
end

return GonerBackgroundPiece
