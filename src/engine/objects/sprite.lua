-- The routine of animations that have none: one frame after the other.
function Sprite:_basicAnimation(wait)
  local order = self.anim_frames
  if order and #order == 0 then return end
  repeat
    if order then
      for _, frame in ipairs(order) do
        self:setFrame(frame)
        wait(self.anim_delay)
      end
    else
      self:setFrame(1)
      wait(self.anim_delay)
      while self.frames and self.frame < #self.frames do
        self:setFrame(self.frame + 1)
        wait(self.anim_delay)
      end
    end
  until not self.loop
end
