-- Like the engine's "script", but it fires once in every visit of its map, whatever `once` says.
local LongScript, super = Class(Script)

function LongScript:init(data) super.init(self, data.x, data.y, {data.width, data.height, data.polygon}, data.properties) end

function LongScript:onEnter(character)
  if not character.is_player or (self.cutscene and self.world:hasCutscene()) then return end
  self.once = false  -- so that nothing is saved
  super.onEnter(self, character)
  self:remove()
  return true
end

return LongScript
