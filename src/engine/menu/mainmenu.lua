-- The state "MainMenu": the mods that were found, to start one.
MainMenu = {}
Vantora.States.MainMenu = MainMenu

function MainMenu:enter()
  self.mods = Vantora.Mods.getMods()
  table.sort(self.mods, function(a, b) return Vantora.Mods.getName(a.id) < Vantora.Mods.getName(b.id) end)
  self.selected = Utils.clamp(self.selected or 1, 1, math.max(#self.mods, 1))
  Vantora.showBorder(0.5)
  Vantora.setPresence({
    state = "In the menu", details = "Main menu", largeImageKey = "logo",
    largeImageText = "Vantora v" .. tostring(Vantora.Version), startTimestamp = os.time(), instance = 1,
  })
end

function MainMenu:onKeyPressed(key)
  if #self.mods == 0 or MOD_LOADING then return end
  local step = Input.is("down", key) and 1 or Input.is("up", key) and -1
  if step then
    self.selected = (self.selected - 1 + step) % #self.mods + 1
    Assets.playSound("ui_move")
  elseif Input.is("confirm", key) then
    Assets.playSound("ui_select")
    Vantora.startMod(self.mods[self.selected].id)
  end
end

local function drawNothingFound()
  Draw.setColor(0.5, 0.5, 0.5)
  Draw.printAlign("No mods yet.\nPut one into the folder \"mods\".", 320, 260, "center")
end

function MainMenu:draw()
  Draw.setColor(1, 1, 1)
  local logo = Assets.getTexture("vantora/title_logo")
  Draw.draw(logo, 320 - logo:getWidth(), 40, 0, 2, 2)
  Graphics.setFont(Assets.getFont("main"))
  if #self.mods == 0 then return drawNothingFound() end

  local first = Utils.clamp(self.selected - 3, 1, math.max(#self.mods - 6, 1))
  for row = 0, math.min(6, #self.mods - first) do
    local y, chosen = 200 + row * 36, first + row == self.selected
    Draw.setColor(chosen and {1, 1, 0} or {1, 1, 1})
    Graphics.print(Vantora.Mods.getName(self.mods[first + row].id), 160, y)
    Draw.setColor(1, 0, 0)
    if chosen then Draw.draw(Assets.getTexture("player/heart_menu"), 128, y + 7, 0, 2, 2) end
  end
end
