-- Rails drop over the arena, and toy trains race along them: from the left and from the right in turn.
local Trains, super = Class(Wave)

local rail_x, car_length = 168, 32

-- By the side that they come from: where the rails end up, how far they slide down, where the engines stand.
local sets = {
  [-1] = {rows = {96, 144, 192}, drop = 24, start = rail_x},
  [1] = {rows = {84, 132, 180, 228}, drop = 29, start = rail_x + 224},
}

function Trains:init()
  super.init(self)
  self.time = 7.5
  self._delete = {}  -- the rails
end

function Trains:onStart()
  self._delete = {}
  local side = -1
  self.timer:everyInstant(1.5, function()
    self:layRails(side)
    side = -side
  end)
end

function Trains:layRails(side)
  Assets.playSound("choo_choo", 0.5)
  local set = sets[side]
  for row, y in ipairs(set.rows) do
    local rail = Sprite("battle/orvessa/rail", rail_x, y - set.drop)
    rail:setScale(2)
    rail.alpha, rail.layer = 0, BATTLE_LAYERS.arena + 1
    table.insert(self._delete, Game.battle:addChild(rail))

    self.timer:tween(0.5, rail, {y = y, alpha = 0.25}, "out-sine", function()
      for place = 1, row == 1 and 4 or 3 do self:sendCar(side, place, y + 6, row == 1) end
    end)
    self.timer:after(1.7, function() rail:fadeOutAndRemove(0.25) end)
  end
end

function Trains:sendCar(side, place, y, first_row)
  local is_head = place == 1
  local x = sets[side].start + side * (place - 1) * car_length
  local car = self:spawnBullet("orvessa/train", is_head and "train_head" or "train_body", x, y, is_head and first_row)
  car:setScaleOrigin(0.5, 0.5)
  car:setScale(-2 * side, 2)
  car.physics.speed_x, car.physics.friction = -side, -0.2

  car.alpha = 0.25
  self.timer:tween(0.25, car, {alpha = 1})
  self.timer:after(1.2, function()
    self.timer:tween(0.5, car.physics, {friction = 0}, "in-sine")
    car:fadeOutAndRemove(0.5)
  end)
end

function Trains:onEnd()
  for _, rail in ipairs(self._delete) do rail:remove() end
end

return Trains
