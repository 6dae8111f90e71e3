-- The house lights go out. Two lamps are let down, and the bolts show only when they are near.
local Blackout, super = Class(Wave)

local LAMPS = {128, 420}  -- their left edges
local LAMPS_AWAY = -128
local PANEL_TOP = 325

function Blackout:init()
  super.init(self)
  self:setArenaSize(80)
  self.time, self.layer = -1, BATTLE_LAYERS.top
  self.shadow_alpha, self.lights_y, self.lights = 0, LAMPS_AWAY, true
  self.lights_texture = Assets.getTexture("battle/eternal orvessa/light")
end

function Blackout:onStart()
  Assets.playSound("noise")
  self.timer:tween(0.5, self, {shadow_alpha = 0.98, lights_y = 0}, "in-out-sine")
  self.timer:after(7.5, function()
    self.lights = false
    Assets.playSound("noise")
    self.timer:tween(0.75, self, {shadow_alpha = 0, lights_y = LAMPS_AWAY}, "out-sine", function()
      self.time, Game.battle.wave_timer = 0, 0
    end)
  end)

  self.timer:script(function(wait)
    local direction = 0
    wait(0.5)
    while self.lights do
      for _ = 1, 6 do
        direction = Stagecraft.otherThan(direction, function() return Stagecraft.randomWithStep(0, 360, 90) end)
        for _ = 1, 3 do
          local bolt = Stagecraft.boltFrom(self, direction, 160, true)
          bolt.physics.speed = bolt.physics.speed * 0.75
          wait(0.15)
        end
        wait(0.125)
      end
      wait(0.25)
    end
  end)
end

function Blackout:drawLamps()
  for _, x in ipairs(LAMPS) do Draw.draw(self.lights_texture, x, self.lights_y, 0, 1.5, 1.5) end
end

function Blackout:markLitArea()
  Draw.pushShader("Mask", {})
  self:drawLamps()
  Draw.popShader()
  for _, x in ipairs(LAMPS) do Graphics.circle("fill", x + 47, self.lights_y + 160, 32) end

  local soul = Game.battle.soul
  if not soul then return end
  Graphics.circle("fill", soul.x, soul.y, 60)
  Graphics.circle("fill", soul.x, self.lights_y + 272, 20)
  Graphics.circle("fill", soul.x, 24, 20)
end

function Blackout:draw()
  if self.shadow_alpha > 0 then
    self:drawLamps()
    Graphics.stencil(function() self:markLitArea() end)
    Graphics.setStencilTest("equal", 0)
    Draw.setColor(0, 0, 0, self.shadow_alpha)
    Graphics.rectangle("fill", -20, -20, SCREEN_WIDTH + 40, PANEL_TOP + 20)  -- with a margin, for when the camera shakes
    Graphics.setStencilTest()
  end
  super.draw(self)
end

return Blackout
