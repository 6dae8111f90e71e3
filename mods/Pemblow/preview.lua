-- What the list of mods shows behind Pemblow's entry: nothing, unless the engine was started with "--mod pemblow".
local preview = {hide_background = true}

function preview:init(mod, button)
  if not Vantora.Args.mod or Vantora.Args.mod[1] ~= "pemblow" then return end
  -- The mod isn't running, so modRequire can't find its scripts.
  local ChapterSelect = Vantora.Mods.getAndLoadMod(mod.id).script_chunks["menu_scripts/chapterselect"]()
  self.chapter_select = ChapterSelect()
end

function preview:update()
  if self.chapter_select then self.chapter_select:fullUpdate() end
end

function preview:draw()
  if self.chapter_select then self.chapter_select:fullDraw() end
end

function preview:drawOverlay() end

return preview
