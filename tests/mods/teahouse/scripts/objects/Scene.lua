-- A cutscene that talks and asks: Scene(stage, "file.name", ...)
local Scene, super = Class(Cutscene)

function Scene:init(stage, name, ...)
  self.stage = stage
  local script, arguments = self:parseFromGetter(Registry.getWorldCutscene, name, ...)
  super.init(self, script, Utils.unpack(arguments))
end

function Scene:getBox(class, actor, face)
  local box = self.stage:addChild(class(56, 344, 529, 103))
  box.layer = 50
  if actor then
    box:setActor(actor)
    box:setFace(face)
  end
  return box
end

-- cutscene:text("* It rains.") or cutscene:text("* Come in.", "keeper", "happy")
function Scene:text(text, actor, face)
  local box, done = self:getBox(Textbox, actor, face), false
  box:addReaction("hot", "(Hot! Hot!)", "right", "bottommid", "shock", "guest")
  box:setText(text, function()
    done = true
    box:remove()
    self:tryResume()
  end)
  self:wait(function() return done end)
end

-- local number = cutscene:choose({"Ginger", "Plum"})
function Scene:choose(labels)
  local box = self:getBox(Choicebox)
  for _, label in ipairs(labels) do box:addChoice(label) end
  return self:wait(function() return box.done, box.selected_choice end)
end

-- The same, below a question.
function Scene:ask(question, labels, actor, face)
  local box = self:getBox(TextChoicebox, actor, face)
  for _, label in ipairs(labels) do box:addChoice(label) end
  box:setText(question)
  return self:wait(function() return box.done, box.selected_choice end)
end

return Scene
