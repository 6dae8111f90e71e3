-- A picture that turns blue and blows away to the right in small blocks: somebody vanishes, and is none the worse.
local NotFatalEffect, super = Class(Object)

NotFatalEffect.end_color = {0.25, 0.25, 1}
NotFatalEffect.wind = 1  -- the way that the blocks go

local tint_frames = 20
local last_speed = 12  -- a block has faded out when it is this fast

-- Hides the active sprite of a battler or character, and lets it dissolve. The owner is removed at the end.
function NotFatalEffect.dissolve(owner, sprite)
  sprite.visible = false
  sprite:stopShake()
  local x, y = sprite:getRelativePos(0, 0, owner)
  local effect = NotFatalEffect(sprite:getTexture(), x, y, function() owner:remove() end)
  effect:setColor(sprite:getDrawColor())
  effect:setScale(sprite:getScale())
  return owner:addChild(effect)
end

function NotFatalEffect:init(texture, x, y, after)
  super.init(self, x, y)
  if type(texture) == "string" then
    texture = (Assets.getFramesOrTexture(texture) or error(('There is no picture "%s" to dissolve'):format(texture)))[1]
  end
  self.texture = texture
  self:setSize(texture:getWidth(), texture:getHeight())
  self.after_func = after
  self.start_color = {1, 1, 1}
  self.red_timer = 0  -- frames
  self.done = false
  self:cutIntoBlocks(3)
end

-- blocks[column][row], both from 0. The last column and row are empty.
function NotFatalEffect:cutIntoBlocks(size)
  self.block_size = size
  self.blocks_x, self.blocks_y = math.ceil(self.width / size), math.ceil(self.height / size)
  self.blocks = {}
  for i = 0, self.blocks_x do
    self.blocks[i] = {}
    for j = 0, self.blocks_y do
      local width, height = Utils.clamp(self.width - size * i, 0, size), Utils.clamp(self.height - size * j, 0, size)
      local quad = Graphics.newQuad(size * i, size * j, width, height, self.width, self.height)
      self.blocks[i][j] = {quad = quad, x = size * i, speed = 0, delay = 2 + 2 * j - i}
    end
  end
end

function NotFatalEffect:onAdd(parent)
  super.onAdd(self, parent)
  self.start_color = Utils.copy(self.color)
end

function NotFatalEffect:update()
  self.red_timer = self.red_timer + DTMULT
  self.color = Utils.mergeColor(self.start_color, self.end_color, math.min(self.red_timer / tint_frames, 1))

  for _, column in pairs(self.blocks) do
    for _, block in pairs(column) do
      if block.delay <= 0 then block.speed = block.speed + self.wind * DTMULT end
      block.x = block.x + block.speed * DTMULT
      block.delay = block.delay - DTMULT
    end
  end

  if math.abs(self.blocks[0][self.blocks_y].speed) >= last_speed then
    self.done = true
    if self.after_func then self.after_func() end
    self:remove()
  end
  super.update(self)
end

function NotFatalEffect:draw()
  local r, g, b, a = self:getDrawColor()
  for i = 0, self.blocks_x - 1 do
    for j = 0, self.blocks_y - 1 do
      local block = self.blocks[i][j]
      local left = 1 - math.abs(block.speed) / last_speed
      if left > 0 then
        Draw.setColor(r, g, b, a * left)
        Draw.draw(self.texture, block.quad, block.x, j * self.block_size)
      end
    end
  end
  super.draw(self)
end

return NotFatalEffect
