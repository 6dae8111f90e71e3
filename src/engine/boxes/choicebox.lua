local super = Choicebox.__super

function Choicebox:init(x, y, width, height, battle_box, options)
  super.init(self, x, y, width, height)
  options = options or {}
  self.box = self:addChild(UIBox(0, 0, width, height))
  self.box.layer = -1
  self.box.debug_select = false
  self.battle_box = battle_box or false
  self.box.visible = not self.battle_box

  self.choices = {}
  self.current_choice, self.selected_choice = 0, nil  -- 0: none yet
  self.done = false
  self:setColors(options.color, options.highlight)
  self.font = Assets.getFont("main")
  self.heart = Assets.getTexture("player/heart_menu")
end

-- Hands the answer to the cutscene that waits for it. The battle keeps its boxes; those of the world are done.
function Choicebox.confirm(box)
  box.selected_choice, box.done = box.current_choice, true
  local scene
  if not box.battle_box then
    box:remove()
    scene = Game.world
  else
    box:clearChoices()
    box.active, box.visible = false, false
    local encounter_text = Game.battle.battle_ui.encounter_text
    encounter_text.active, encounter_text.visible = true, true
    scene = Game.battle
  end
  if scene and scene:hasCutscene() then
    scene.cutscene.choice = box.selected_choice
    scene.cutscene:tryResume()
  end
end

function Choicebox:update()
  local before = self.current_choice
  for choice, key in ipairs({"left", "right", "up", "down"}) do
    if Input.pressed(key) then self.current_choice = choice end
  end
  if self.current_choice > #self.choices then self.current_choice = before end
  if Input.pressed("confirm") and self.current_choice ~= 0 then Choicebox.confirm(self) end
  super.update(self)
end

-- The places of the four labels, and of the heart beside them or, before anything is chosen, in the middle.
function Choicebox:_getPlaces()
  local function width(choice) return self.font:getWidth(self.choices[choice] or "") end
  local function centered(choice) return 17 + Utils.round(self.width / 2) - Utils.round(width(choice) / 2) end
  local right, top, bottom = 528 - width(2), centered(3), centered(4)
  return {{36, 24}, {right, 24}, {top, -8}, {bottom, 78}},
    {[0] = {224, 38}, {4, 34}, {right - 32, 34}, {top - 32, -2}, {bottom - 32, 84}}
end

function Choicebox:draw()
  super.draw(self)
  local labels, hearts = self:_getPlaces()
  Graphics.setFont(self.font)
  for i = 1, math.min(#self.choices, 4) do
    Draw.setColor((i == self.current_choice and self.hover_colors or self.main_colors)[i])
    Graphics.print(self.choices[i], labels[i][1], labels[i][2])
  end
  local heart = hearts[self.current_choice]
  Draw.setColor(Game:getSoulColor())
  Draw.draw(self.heart, heart[1], heart[2], 0, 2, 2)
end

function Choicebox:setSize(width, height)
  self.width, self.height = width or 0, height or 0
  self.box:setSize(self.width, self.height)
end

function Choicebox:clearChoices() self.choices, self.current_choice = {}, 0 end
function Choicebox:addChoice(label) table.insert(self.choices, label) end

local function four(colors, default)
  colors = colors or default
  if type(colors[1]) ~= "number" then return Utils.copy(colors) end
  local color = {colors[1], colors[2], colors[3], colors[4] or 1}
  return {color, color, color, color}
end

function Choicebox:setColors(main, hover)
  self.main_colors, self.hover_colors = four(main, {1, 1, 1}), four(hover, {1, 1, 0})
end

function Choicebox:getBorder()
  if self.box.visible then return self.box:getBorder() end
  return 0, 0
end
