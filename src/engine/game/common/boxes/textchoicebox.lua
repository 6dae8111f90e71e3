local super = TextChoicebox.__super

local gap = (" "):rep(5)

function TextChoicebox:init(...)
  super.init(self, ...)
  self.choices = {}
  self.current_choice, self.selected_choice = 1, nil
  self.done = false
  self.heart = Assets.getTexture("player/heart_menu")
  self:setAdvance(false)

  self.choice_places = {}  -- of the labels, as the text has them
  self.text:registerCommand("choice", function(text)
    table.insert(self.choice_places, {text.state.current_x, text.state.current_y})
  end, {instant = false})
end

function TextChoicebox:update()
  super.update(self)
  if self:isTyping() then return end
  if Input.pressed("left") then self.current_choice = self.current_choice - 1 end
  if Input.pressed("right") then self.current_choice = self.current_choice + 1 end
  if self.current_choice < 1 then self.current_choice = #self.choices end
  if self.current_choice > #self.choices then self.current_choice = 1 end
  if Input.pressed("confirm") and self.current_choice ~= 0 then Choicebox.confirm(self) end
end

function TextChoicebox:clearChoices() self.choices, self.current_choice = {}, 1 end
function TextChoicebox:addChoice(label) table.insert(self.choices, label) end

function TextChoicebox:setText(text, callback)
  if type(text) == "table" then error("Text choicers cannot have multiple lines of text!", 2) end
  text = self:transformText(text)
  local found, question = Utils.endsWith(text, table.concat(self.choices, gap))
  if found and #self.choices > 0 then text = question .. "[choice]" .. table.concat(self.choices, gap .. "[choice]") end
  self.choice_places = {}
  super.setText(self, text, callback)
end

function TextChoicebox:transformText(text)
  local lead = self.face.texture and "" or (" "):rep(7)
  return text .. "\n" .. lead .. table.concat(self.choices, gap)
end

function TextChoicebox:isDone() return self.done end

function TextChoicebox:draw()
  super.draw(self)
  if self:isTyping() then return end
  local x, y = 122 + (self.current_choice - 1) * 192, 76
  local place = self.choice_places[self.current_choice]  -- none where transformText() makes a text of its own
  if place then x, y = self.text.x + place[1] - 24, self.text.y + place[2] + 10 end
  Draw.setColor(Game:getSoulColor())
  Draw.draw(self.heart, x, y, 0, 2, 2)
  Draw.setColor()
end
