local super = GonerKeyboard.__super

-- Each letter is a key; what follows it are longer ones. "<<" belongs to the key before it.
local function row(letters, ...)
  local keys = {}
  for letter in letters:gmatch(".") do table.insert(keys, letter) end
  for _, key in ipairs({...}) do table.insert(keys, key) end
  return keys
end

GonerKeyboard.MODES = {
  default = {
    x = 136, y = 140, step_x = 40, step_y = 40,
    name_y = 80,
    keyboard = {
      row("ABCDEFGHIJ"),
      row("KLMNOPQRST"),
      row("UVWXYZ", "BACK", "<<", "END", "<<"),
    },
  },
  lowercase = {
    x = 136, y = 140, step_x = 40, step_y = 40,
    name_y = 80,
    keyboard = {
      row("ABCDEFGHIJ"),
      row("KLMNOPQRST"),
      row("UVWXYZ", "<<", "<<", "<<", "<<"),
      row("abcdefghij"),
      row("klmnopqrst"),
      row("uvwxyz", "BACK", "<<", "END", "<<"),
    },
  },
}

function GonerKeyboard:init(limit, mode, callback, key_callback)
  super.init(self, 0, 0, SCREEN_WIDTH, SCREEN_HEIGHT)
  self.limit = limit or -1
  self.callback, self.key_callback = callback, key_callback
  self.allow_empty = false

  local choicer = GonerChoice(0, 0)
  choicer:setSoulOffset(0, -4)
  choicer:setWrap(true)
  choicer.soul.alpha = 0.5
  choicer.soul_speed = 0.5
  choicer.teleport, choicer.cancel_repeat = true, true
  choicer.on_select = function(key, x, y)
    self:onSelect(key, x, y)
    return false
  end
  choicer.on_cancel = function() self:undoCharacter() end
  choicer.on_complete = function() self:onComplete(self.text) end
  self.choicer = self:addChild(choicer)

  self:setMode(mode or "default")
  choicer:resetSoulPosition()
  self.font = Assets.getFont("main")
  self.text = ""
  self.fade_out, self.done = false, false
end

-- The name of a layout, or a layout of one's own: what it doesn't say is as in "default".
function GonerKeyboard:setMode(mode)
  local given = type(mode) == "table" and mode or self.MODES[mode]
  if not given then error('there is no keyboard "' .. tostring(mode) .. '" in GonerKeyboard.MODES', 2) end
  self.mode = Utils.merge(Utils.copy(self.MODES.default), given)
  self.choicer:setChoices(self:createKeyboardChoices(self.mode))
  self.choicer:resetSoulTarget()
end

function GonerKeyboard:createKeyboardChoices(mode)
  local choices = {}
  for r, keys in ipairs(mode.keyboard) do
    choices[r] = {}
    for c, key in ipairs(keys) do
      choices[r][c] = {key, mode.x + (c - 1) * mode.step_x, mode.y + (r - 1) * mode.step_y}
    end
  end
  return choices
end

function GonerKeyboard:update()
  super.update(self)
  self.alpha = self.choicer.alpha
end

-- --- keys

function GonerKeyboard:onSelect(key, x, y)
  if self.key_callback and self.key_callback(key, x, y, self) then return end
  if key == "BACK" then self:undoCharacter()
  elseif key == "END" then self:finish()
  elseif #key > 1 then warn("Unknown command: " .. key)
  else self:addCharacter(key) end
end

local function isFull(self) return self.limit >= 0 and utf8.len(self.text) >= self.limit end

function GonerKeyboard:addCharacter(key)
  if not isFull(self) then self.text = self.text .. key end
end

function GonerKeyboard:undoCharacter()
  if self.text ~= "" then self.text = self.text:sub(1, utf8.offset(self.text, -1) - 1) end
end

-- --- the end

function GonerKeyboard:finish()
  if self.fade_out or self.text == "" and not self.allow_empty then return end
  self.fade_out = true
  self.choicer:finish()
end

function GonerKeyboard:onComplete(text)
  if self.callback then self.callback(text, self) end
  self.done = true
  self:remove()
end

function GonerKeyboard:draw()
  super.draw(self)
  Graphics.setFont(self.font)
  Draw.setColor(1, 1, isFull(self) and 0 or 1, self.alpha)
  Graphics.print(self.text, SCREEN_WIDTH / 2 - self.font:getWidth(self.text) / 2, self.mode.name_y)
end
