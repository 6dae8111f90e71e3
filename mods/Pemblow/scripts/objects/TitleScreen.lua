-- The logo and a column of rows with an arrow. Whoever shows it fills the rows, and calls readInput in each tick.
local TitleScreen, super = Class(Object)

local row_height = 32
local arrow_x, arrow_y, arrow_reach = -24, 4, 400

function TitleScreen:init()
  super.init(self)
  self.layer = WORLD_LAYERS.ui
  self.timer = self:addChild(Timer())

  self.logo = self:addPart(Sprite("other/logo", 208, 24))
  self:addPart(Text("[color:yellow]Orvessa战", 58, 86), self.logo)
  self:addPart(TitleSpotlight(262, 376), self.logo)
  self.menu = self:addPart(Object(48, 176))

  self.rows = {}  -- each {object, action, hover}
  self.index = 0  -- of the current row, from 0
  self.can_confirm = true
  self.editor = nil  -- a function that reads the keys first, until it answers true

  self.arrow = self:addPart(Sprite("ui/flat_arrow_right", arrow_x, arrow_y), self.menu)
  self.arrow:setScale(2)
end

-- Parts fade with the screen.
function TitleScreen:addPart(part, parent)
  part.inherit_color = true
  return (parent or self):addChild(part)
end

-- The object's y counts from the top of its row. Answers the row's y.
function TitleScreen:addRow(object, action, hover)
  local y = #self.rows * row_height
  object.y = object.y + y
  table.insert(self.rows, {object = self:addPart(object, self.menu), action = action, hover = hover})
  return y
end

function TitleScreen:clearRows()
  for _, row in ipairs(self.rows) do row.object:remove() end
  self.rows = {}
end

-- One slide at a time, so that a hasty player can't push the screen out of its place.
function TitleScreen:slide(distance, alpha, ease)
  if self.sliding then self.timer:cancel(self.sliding) end
  self.sliding = self.timer:tween(1, self, {y = self.y + distance, alpha = alpha}, ease)
end

function TitleScreen:appear(from_y)
  self.y, self.alpha = from_y, 0
  self:slide(32, 1, "out-sine")
end

-- Fades away for good, with the music.
function TitleScreen:leave(after)
  self.can_confirm = false
  Game.world.music:fade(0, 0.5)
  self:slide(48, 0, "in-sine")
  self.timer:after(2, after)
end

function TitleScreen:pointAtValue(pointing)
  if self.pointing then self.timer:cancel(self.pointing) end
  local x = pointing and arrow_x + arrow_reach or arrow_x
  self.pointing = self.timer:tween(0.35, self.arrow, {x = x}, pointing and "out-expo" or "out-sine")
end

function TitleScreen:readInput()
  local editing = self.editor ~= nil  -- the confirm that ends an edit begins no other
  if editing and self.editor() then self.editor = nil end

  local step = Input.pressed("down") and 1 or Input.pressed("up") and -1
  if step then
    Assets.playSound("ui_move")
    self.index = (self.index + step) % #self.rows
    local hover = self.rows[self.index + 1].hover
    if hover then hover() end
  end

  if Input.pressed("confirm") and self.can_confirm and not editing then
    Assets.playSound("ui_select")
    self.rows[self.index + 1].action()
  end
end

function TitleScreen:update()
  self.arrow.y = self.index * row_height + arrow_y
  super.update(self)
end

return TitleScreen
