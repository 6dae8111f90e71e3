-- A posted message. Its card unfolds and then flies to the left, but all of its outline hurts from the start.
local Post, super = Class(Bullet)

local corner = 6
local posts = {  -- the narrowest card holds nine letters in a line
  "bath time\nin da sky", "rate my\npony pls", "omg rude\npeople", "dropped\nmy soap",
  "arf arf\narf <3", "no wifi\nup here!", "brb being\nattacked",
}

function Post:init(x, y, width, height)
  super.init(self, x, y)
  self:setSize(width, height)
  self:setScale(1)
  self:setOrigin(0, 0)
  self:setHitbox(0, 0, width, height)
  self.tp = 0
  Assets.playSound("voice/selkira")

  self:setText(posts)
  self.font = Assets.getFont("main", 12)
  self.liked = Random.whole(0, 9)

  self.realWidth, self.realHeight = 16, 16
  self:addChild(Timer()):tween(0.5, self, {realWidth = width, realHeight = height}, "in-out-circ", function()
    self.physics.speed_x, self.physics.friction = -3, -0.1
  end)
end

function Post:setText(list) self.text = Utils.pick(list) end

function Post:draw()
  local function card() Graphics.rectangle("fill", 0, 0, self.realWidth, self.realHeight, corner) end
  Draw.setColor(1, 1, 1, 0.5)
  Graphics.rectangle("line", 0, 0, self.width, self.height, corner)
  Draw.setColor(1, 1, 1)
  card()

  Graphics.stencil(card, "replace", 1)
  Graphics.setStencilTest("greater", 0)
  self:drawMessage()
  Graphics.setStencilTest()
  Draw.setColor(1, 1, 1)
  super.draw(self)
end

function Post:drawMessage()
  local heart = Assets.getTexture("player/heart_menu")
  Draw.setColor(1, 0, 0)
  Draw.draw(heart, 4, self.realHeight - 8)
  Graphics.setFont(self.font)
  Draw.setColor(0, 0, 0)
  Graphics.print(self.text, 4, 4)
  Draw.setColor(0.5, 0.5, 0.5)
  Graphics.print(self.liked, 8 + heart:getWidth(), self.realHeight - 12)
end

return Post
