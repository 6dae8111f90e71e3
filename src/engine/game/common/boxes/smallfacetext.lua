local super = SmallFaceText.__super

function SmallFaceText:init(text, x, y, face, actor)
  super.init(self, x, y)
  self.alpha = 0
  if face and face ~= "" then
    self.sprite = self:addChild(Sprite(face, 40, 0, nil, nil, actor and actor:getPortraitPath() or ""))
    self.sprite.inherit_color = true
  end
  self.text = self:addChild(Text(text, 110, 10, {font = "main", font_size = 16, wrap = false}))
  self.text.inherit_color = true
end

function SmallFaceText:update()
  self.alpha = Utils.approach(self.alpha, 1, 0.2 * DTMULT)
  if self.sprite and self.sprite.x > 0 then self.sprite.x = Utils.approach(self.sprite.x, 0, 10 * DTMULT) end
  if self.text.x > 70 then self.text.x = Utils.approach(self.text.x, 70, 10 * DTMULT) end
  super.update(self)
end
