-- Bullets cross the battle area, and the console tells what the mouse has hit.
local Alley2, super = Class(Map)

function Alley2:load()
  super.load(self)
  self.timer:every(0.5, function()
    if not Game.world:inBattle() then return end
    self:shootFrom(self.markers["shooter_left"], false)
    self:shootFrom(self.markers["shooter_right"], true)
  end)
end

function Alley2:shootFrom(marker, flip)
  Game.world:spawnBullet("testbullet", marker.center_x, Utils.random(marker.y, marker.y + marker.height), flip)
end

function Alley2:onClick()
  local bananas = Utils.filter(self:getEvents("banana"), function(banana) return banana.mouse_collider:clicked() end)
  for _ in ipairs(bananas) do Vantora.Console:log("* You clicked a banana") end
  if #bananas > 0 then return end

  local pellam = Game.world:getCharacter("pellam")
  if pellam and pellam:clicked() then
    pellam:explode()
    Vantora.Console:log("* You clicked Pellam. Why did you do that?")
  else
    Vantora.Console:log("* You missed every banana. How sad.")
  end
end

function Alley2:update()
  super.update(self)
  if Input.mousePressed() then self:onClick() end
end

return Alley2
