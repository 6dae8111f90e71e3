-- Stars leap from the floor and the ceiling by turns, and Glintrover throws the soul where they will come next.
local StarUp, super = Class(Wave)

local BEAT = 0.5  -- seconds from one step to the next
local FLOOR, CEILING = 1, -1

function StarUp:init()
  super.init(self)
  self.glintrover = self:getAttackers()[1]
end

function StarUp:warn(side)
  local arena = Game.battle.arena
  self.warning.y = side == FLOOR and arena.top + arena.height * 2 / 3 or arena.top
  self.warning.visible = true
  Assets.playSound("alert")
end

function StarUp:leap(side)
  local arena = Game.battle.arena
  self.warning.visible = false
  Assets.playSound("spearrise")
  local y = side == FLOOR and arena.bottom + 20 or arena.top - 20
  for x = arena.left, arena.right, 16 do
    local star = self.glintrover:spawnStar(self, x + 8, y, math.rad(side == FLOOR and 270 or 90), 11, Game.battle.mask)
    star.physics.gravity = side
  end
end

function StarUp:throwSoul(side)
  self.glintrover:setAnimation(side == FLOOR and "pointing_down" or "pointing_up")
  Game.battle.soul.rotation = side == FLOOR and 0 or math.pi
  Game.battle.soul.speed_y = 11
  Assets.playSound("bell")
end

function StarUp:onStart()
  local arena = Game.battle.arena
  self.warning = Rectangle(arena.left + 3, 0, arena.width - 4, arena.height / 3)
  self.warning.line, self.warning.line_width = true, 1
  self.warning:setColor(0.75, 0, 0)
  self:addChild(self.warning)
  self:warn(FLOOR)

  local steps = {
    {self.leap, FLOOR},
    {self.throwSoul, CEILING}, {self.warn, CEILING}, {self.leap, CEILING},
    {self.throwSoul, FLOOR}, {self.warn, FLOOR}, {self.leap, FLOOR},
  }
  self.timer:script(function(wait)
    for _, step in ipairs(steps) do
      wait(BEAT)
      step[1](self, step[2])
    end
    wait(BEAT)
    self.time = 0
  end)
end

function StarUp:onEnd(death)
  local enemy = self.glintrover
  enemy:setMode("normal")
  if enemy.sprite.sprite == "glintrover_pointing_up" then enemy:setAnimation("pointing_down") end
  return super.onEnd(self, death)
end

return StarUp
