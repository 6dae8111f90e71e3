-- The snake's head. It crawls from cell to cell towards an apple, and each segment takes the cell of the one before.
local Snake, super = Class("bookworm/snake_body")

local stride = 32

function Snake:init(x, y)
  super.init(self, x, y, "bullets/bookworm/snake")
  self.body = {}  -- from the head backwards
end

function Snake:update()
  super.update(self)
  if #self.body > 0 then return end
  self:createBody()
  self:moveToApple()
end

function Snake:createBody(x, y)
  local segment = self.wave:spawnBullet("bookworm/snake_body", x or self.x, y or self.y)
  table.insert(self.body, segment)
  return segment
end

function Snake:moveToApple(apple)
  apple = apple or self.wave:findApple() or self.wave:spawnApple()
  if not apple then return end
  local x, y = self.cell.x, self.cell.y
  if math.abs(apple.x - x) < math.abs(apple.y - y) then
    y = y + stride * Utils.sign(apple.y - y)
  else
    x = x + stride * Utils.sign(apple.x - x)
  end
  self:crawlTo({x = x, y = y}, function()
    local next_apple = self:collidesWith(apple) and self:eat(apple) or nil
    for i = #self.body, 1, -1 do self.body[i]:crawlTo((self.body[i - 1] or self).cell) end
    self:moveToApple(next_apple)
  end)
end

-- Answers the next apple.
function Snake:eat(apple)
  Assets.playSound("bookworm_collect")
  apple:remove("collision")
  local tail = self.body[#self.body].cell
  self:createBody(tail.x, tail.y)
  return self.wave:spawnApple()
end

function Snake:remove()
  for _, segment in ipairs(self.body) do segment:remove() end
  super.remove(self)
end

return Snake
