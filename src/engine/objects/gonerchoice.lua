local super = GonerChoice.__super

local arrows = {["<<"] = {-1, 0}, [">>"] = {1, 0}, ["^^"] = {0, -1}, ["vv"] = {0, 1}}

-- That of the mod which the player chooses, in the menu.
local function getSoulColor()
  local list = Vantora.getState() ~= Game and MainMenu.mod_list
  local mod = list and list:getSelectedMod()
  if mod and mod.soulColor then return table.unpack(mod.soulColor) end
  return Vantora.getSoulColor()
end

function GonerChoice:init(x, y, choices, on_complete, on_select)
  super.init(self, x, y)
  self.choices = choices or {{{"YES", 0, 0}, {"NO", 80, 0}}}
  -- They are called with (label, x, y). False keeps a choice from being made, or the cursor where it is.
  self.on_select, self.on_complete = on_select, on_complete
  self.on_cancel, self.on_hover = nil, nil

  self.choice, self.choice_x, self.choice_y = nil, nil, nil  -- what was chosen
  self.done = false
  self.state = "FADEIN"  -- then "CHOICE", then "FADEOUT"
  self.alpha = 0
  self.font = Assets.getFont("main")

  self.wrap_x, self.wrap_y = false, false
  self.teleport = false       -- the heart jumps where the way is long
  self.cancel_repeat = false  -- holding "cancel" cancels again and again
  self.selected_x, self.selected_y = 1, 1

  self.soul = self:addChild(Sprite("player/heart_blur"))
  self.soul:setScale(2)
  self.soul:setColor(getSoulColor())
  self.soul.alpha = 0.6
  self.soul.inherit_color = true
  self.soul_offset_x, self.soul_offset_y = 0, 0
  self.soul_target_x, self.soul_target_y = 0, 0
  self.soul_align = "center"  -- of the label; or "left" or "right"
  self.soul_speed = 0.3       -- parts of the way in a frame

  self:clampSelection()
  self:resetSize()
  self:resetSoulPosition()
end

-- For subclasses. They get the cell, not its label, and false has the same meaning as from the functions above.
function GonerChoice:onSelect(choice, x, y) end
function GonerChoice:onCancel(choice, x, y) end
function GonerChoice:onHover(choice, x, y) end
function GonerChoice:onComplete(choice, x, y) end

-- Asks the method, then the function of that kind.
local function allowed(self, method, callback, choice, x, y)
  if self[method](self, choice, x, y) == false then return false end
  return not self[callback] or self[callback](choice[1], x, y) ~= false
end

-- --- the cells

function GonerChoice:setChoices(choices, selected_x, selected_y)
  self.choices = choices or {{{"NO", 0, 0}, {"YES", 80, 0}}}
  self.selected_x, self.selected_y = selected_x or 1, selected_y or 1
  self:clampSelection()
  self:resetSize()
end

function GonerChoice:setChoice(x, y, choice)
  local row = self.choices[y]
  if not row or x < 1 or x > #row + 1 then error("Attempt to set choice out of bounds", 2) end
  row[x] = choice
  if x == self.selected_x and y == self.selected_y then self:resetSoulTarget() end
  self:resetSize()
end

function GonerChoice:getChoice(x, y) return self.choices[y][x], x, y end

function GonerChoice:isHidden(choice, x, y) return arrows[choice[1]] ~= nil end

function GonerChoice:getChoiceText(choice, x, y)
  local label = choice[1]
  return label:sub(1, 1) == "\\" and arrows[label:sub(2)] and label:sub(2) or label
end

function GonerChoice:resetSize()
  self.width, self.height = 0, 0
  for y, row in ipairs(self.choices) do
    for x, choice in ipairs(row) do
      self.width = math.max(self.width, (choice[2] or 0) + self.font:getWidth(self:getChoiceText(choice, x, y)))
      self.height = math.max(self.height, (choice[3] or 0) + self.font:getHeight())
    end
  end
end

-- --- the heart

function GonerChoice:setSoulOffset(x, y) self.soul_offset_x, self.soul_offset_y = x, y end
function GonerChoice:setSoulTarget(x, y) self.soul_target_x, self.soul_target_y = x, y end

function GonerChoice:setSoulPosition(x, y, set_target)
  self.soul:setPosition(x, y)
  if set_target ~= false then self:setSoulTarget(x, y) end
end

function GonerChoice:setSoulOrigin(ox, oy)
  self.soul_origin_x, self.soul_origin_y = ox, oy or ox
  self.soul:setOrigin(self.soul_origin_x, self.soul_origin_y)
end

function GonerChoice:getSoulTarget(choice, x, y)
  local label, soul = self.font:getWidth(self:getChoiceText(choice, x, y)), self.soul.texture:getWidth()
  local left = (choice[2] or 0) + self.soul_offset_x + (choice[4] or 0)
  local top = (choice[3] or 0) + self.soul_offset_y + (choice[5] or 0)
  if self.soul_align == "left" then return left - soul * 2, top end
  if self.soul_align == "right" then return left + label, top end
  return left + label / 2 - soul, top
end

function GonerChoice:resetSoulTarget()
  self:setSoulTarget(self:getSoulTarget(self:getChoice(self.selected_x, self.selected_y)))
end

function GonerChoice:resetSoulPosition()
  self:setSoulPosition(self:getSoulTarget(self:getChoice(self.selected_x, self.selected_y)))
end

local function moveSoul(self)
  local function ease(place, target)
    if math.abs(target - place) <= 2 then return target end
    local step = (target - place) * self.soul_speed
    return self.teleport and math.abs(step) > 60 and target or place + step * DTMULT
  end
  self.soul.x = ease(self.soul.x, self.soul_target_x)
  self.soul.y = ease(self.soul.y, self.soul_target_y)
end

-- --- the cursor

-- Past the ends of its row or column it comes out at the other side. The second one is as the first if it isn't given.
function GonerChoice:setWrap(x, y)
  self.wrap_x = x ~= false
  if y == nil then y = x end
  self.wrap_y = y or false
end

function GonerChoice:setSelectedOption(x, y, move_soul)
  self.selected_x, self.selected_y = x, y
  self:clampSelection()
  if move_soul ~= false then self:resetSoulPosition() end
end

function GonerChoice:clampSelection()
  self.selected_y = Utils.clamp(self.selected_y, 1, #self.choices)
  self.selected_x = Utils.clamp(self.selected_x, 1, #self.choices[self.selected_y])
end

local function bringInto(place, count, wrap)
  if wrap then return (place - 1) % count + 1 end
  return Utils.clamp(place, 1, count)
end

-- From the cell (x, y) on, along the arrows, to one that is shown. Nothing where they lead in a circle.
local function findCell(self, x, y, dx, dy)
  local cells = 0
  for _, row in ipairs(self.choices) do cells = cells + #row end
  for _ = 1, cells do
    y = bringInto(y, #self.choices, self.wrap_y)
    x = bringInto(x, #self.choices[y], self.wrap_x)
    local choice = self.choices[y][x]
    local arrow = arrows[choice[1]]
    if not arrow then return choice, x, y end
    local step_x, step_y = table.unpack(arrow)
    x = x + (step_x == -dx and dx or step_x)  -- an arrow against the move turns round
    y = y + (step_y == -dy and dy or step_y)
  end
end

function GonerChoice:moveSelection(x, y, dx, dy)
  local choice
  choice, x, y = findCell(self, x, y, dx, dy)
  if not choice or not allowed(self, "onHover", "on_hover", choice, x, y) then return end
  self.selected_x, self.selected_y = x, y
  self:resetSoulTarget()
end

function GonerChoice:select(x, y)
  local choice = self:getChoice(x, y)
  if not self:isHidden(choice, x, y) and allowed(self, "onSelect", "on_select", choice, x, y) then self:finish() end
end

-- Ends the choice with the cell that is selected, also without the player.
function GonerChoice:finish(callback)
  if self.state == "FADEOUT" then return end
  self.state = "FADEOUT"
  local choice
  choice, self.choice_x, self.choice_y = self:getChoice(self.selected_x, self.selected_y)
  self.choice = choice[1]
  self.on_complete = callback or self.on_complete
end

-- --- each frame

local moves = {{"left", -1, 0}, {"right", 1, 0}, {"up", 0, -1}, {"down", 0, 1}}

local function listen(self)
  for _, move in ipairs(moves) do
    local action, dx, dy = table.unpack(move)
    if Input.pressed(action, true) then self:moveSelection(self.selected_x + dx, self.selected_y + dy, dx, dy) end
  end
  local x, y = self.selected_x, self.selected_y
  if Input.pressed("confirm") then self:select(x, y)
  elseif Input.pressed("cancel", self.cancel_repeat) then
    local choice = self:getChoice(x, y)
    self:onCancel(choice, x, y)
    if self.on_cancel then self.on_cancel(choice[1], x, y) end
  end
end

function GonerChoice:update()
  if self.state == "FADEIN" then
    self.alpha = Utils.approach(self.alpha, 1, 0.1 * DTMULT)
    if self.alpha == 1 then self.state = "CHOICE" end
  elseif self.state == "FADEOUT" then
    self.alpha = Utils.approach(self.alpha, 0, 0.1 * DTMULT)
    if self.alpha == 0 then
      allowed(self, "onComplete", "on_complete", self:getChoice(self.selected_x, self.selected_y))
      self.done = true
      self:remove()
    end
  elseif self.state == "CHOICE" then listen(self) end
  moveSoul(self)
  super.update(self)
end

function GonerChoice:draw()
  super.draw(self)
  Graphics.setFont(self.font)
  for y, row in ipairs(self.choices) do
    for x, choice in ipairs(row) do
      if not self:isHidden(choice, x, y) then
        local selected = x == self.selected_x and y == self.selected_y
        Draw.setColor(1, 1, selected and 0 or 1, self.alpha)
        Graphics.print(self:getChoiceText(choice, x, y), choice[2] or 0, choice[3] or 0)
      end
    end
  end
end
