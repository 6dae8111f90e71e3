-- What a dialogue box adds to the commands of its text: faces and reactions.

Textbox.REACTION_X = {left = 32, leftmid = 122, mid = 222, middle = 222, rightmid = 322, right = 362}
Textbox.REACTION_Y = {top = -14, mid = 26, middle = 26, bottommid = 46, bottom = 64}
Textbox.REACTION_X_BATTLE = {left = 20, leftmid = 120, mid = 220, middle = 220, rightmid = 320, right = 420}
Textbox.REACTION_Y_BATTLE = {top = -12, mid = 28, middle = 28, bottommid = 43, bottom = 54}

-- The names of places stand for numbers.
local function reaction(box, text, x, y, face, actor)
  local xs = box.battle_box and box.REACTION_X_BATTLE or box.REACTION_X
  local ys = box.battle_box and box.REACTION_Y_BATTLE or box.REACTION_Y
  if type(actor) == "string" then actor = Registry.createActor(actor) end
  return {text = text, x = tonumber(x) or xs[x] or 0, y = tonumber(y) or ys[y] or 0, face = face, actor = actor}
end

function Textbox:addReaction(id, ...) self.reactions[id] = reaction(self, ...) end  -- (id, text, x, y, face, actor)

function Textbox:resetFunctions() self.text.functions = {} end
function Textbox:addFunction(id, func) self.text:addFunction(id, func) end

-- --- the commands

local function face(box, name, x, y)
  local path = box.actor and box.actor:getPortraitPath()
  if path then box.face.path = path end
  box:setFace(name, tonumber(x), tonumber(y))
end

-- From the folder of all faces, and exactly where it is asked for.
local function commonFace(box, name, x, y)
  box.face.path = "face"
  x, y = tonumber(x), tonumber(y)
  if box.actor then
    local dx, dy = box.actor:getPortraitOffset()
    x, y = (x or 0) - dx, (y or 0) - dy
  end
  box:setFace(name, x, y)
end

local function react(box, id, ...)
  local shown
  if select("#", ...) > 0 then shown = reaction(box, id, ...)
  else shown = box.reactions[tonumber(id)] or box.reactions[id] end
  if not shown then return warn('There is no reaction "' .. tostring(id) .. '": addReaction makes one') end
  local popup = SmallFaceText(shown.text, shown.x, shown.y, shown.face, shown.actor)
  popup.layer = 0.1 + 0.01 * #box.reaction_instances
  box:addChild(popup)
  table.insert(box.reaction_instances, popup)
end

-- A small face in the text, which goes on beside it. While the text is measured, it only takes its room.
local function miniface(box, dry, name, x, y, scale_x, scale_y, speed)
  local text, actor = box.text, box.actor
  local state = text.state
  local dx, dy = 0, 0
  if actor then dx, dy = actor:getMinifaceOffset() end
  x, y = (tonumber(x) or 0) + dx, (tonumber(y) or 0) + dy + state.current_y
  local sprite = Sprite(box.miniface_path .. "/" .. (name or ""), x, y)
  sprite:setScale(tonumber(scale_x) or 2, tonumber(scale_y) or 2)
  state.line_start = sprite.width * sprite.scale_x + 15
  state.indent_mode, state.indent_length = true, state.line_start
  state.current_x = state.indent_length + state.spacing
  if dry then return end

  sprite:play(tonumber(speed) or 4 / 30, true)
  box.minifaces = Utils.filter(box.minifaces, function(other) return other.parent end)
  local before = box.minifaces[#box.minifaces]
  if before then before:stop() end
  box:addChild(sprite)
  table.insert(box.minifaces, sprite)
  table.insert(text.sprites, sprite)  -- it goes with the page
  box.miniface_path = actor and actor:getMiniface() or "face/mini"
end

function Textbox:_prepareText()
  self.text:registerCommand("react", function(_, node) react(self, table.unpack(node.arguments)) end, {instant = false})
  self.text:registerCommand("miniface", function(_, node, dry) miniface(self, dry, table.unpack(node.arguments)) end, {dry = true})

  -- While the text is measured, a face only takes its room.
  local function registerFace(command, func)
    self.text:registerCommand(command, function(text, node, dry)
      if dry then text.width = self:getTextRoom(node.arguments[1] ~= nil)
      else func(self, table.unpack(node.arguments)) end
    end, {dry = true})
  end
  registerFace("face", face)
  registerFace("facec", commonFace)

  local getDebugOptions = self.face.getDebugOptions
  self.face.getDebugOptions = function(sprite, context)
    getDebugOptions(sprite, context)
    context:addMenuItem("Change", "Change this portrait to a different one", function()
      if Vantora.DebugSystem then Vantora.DebugSystem:setState("FACES", self) end
    end)
    return context
  end
end
