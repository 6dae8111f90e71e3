local super = HPText.__super

local function fadeLater(text)
  text.timer:after(8 / 30, function() text:fadeOutSpeedAndRemove(1 / 8) end)
end

function HPText:init(text, x, y)
  super.init(self, x, y)
  self.text = text
  self.font = Assets.getFont("main")
  self:setColor(0, 1, 0)
  self:setParallax(0, 0)  -- it stays where it appeared on the screen
  self.physics.speed_y = -5
  self.timer = self:addChild(Timer())
  fadeLater(self)
end

function HPText:onClone(source)
  super.onClone(self, source)
  self.timer:clear()  -- it would fade the source
  fadeLater(self)
end

function HPText:draw()
  Graphics.setFont(self.font)
  Graphics.print(self.text, 0, 0)
  Draw.setColor()
  super.draw(self)
end
