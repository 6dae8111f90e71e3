-- A developer's hands on the debug system.
local debugging = {}

-- Cases whose `run` gets the debug system too, with fresh menus. The engine's switches are put back afterwards.
function debugging.cases(cases)
  for _, case in ipairs(cases) do
    local run = case.run
    function case.run(t)
      local tools, settings = Vantora.DebugSystem, Utils.copy(Vantora.Config)
      tools:refresh()
      tools.current_selecting = 1
      local fine, problem = pcall(run, t, tools)
      Utils.merge(Vantora.Config, settings)
      FRAMERATE, FAST_FORWARD, FAST_FORWARD_SPEED, DEBUG_RENDER, NOCLIP = settings.fps, false, 5, false, false
      if not fine then error(problem, 0) end
    end
  end
  return cases
end

function debugging.names(options)
  local names = {}
  for i, option in ipairs(options or Vantora.DebugSystem:getValidOptions()) do names[i] = option.name end
  return names
end

-- Confirms these options one after the other, from the menu that shows. A closed menu is opened.
function debugging.choose(t, ...)
  local tools = Vantora.DebugSystem
  if not tools:isMenuOpen() then tools:openMenu() end
  for _, name in ipairs({...}) do
    if TextInput.active then t.tap("down") end
    tools.current_selecting = Utils.getIndex(debugging.names(), name) or error("the menu has no " .. name, 2)
    t.tap("confirm")
  end
end

-- Clicks that row of the open context menu.
function debugging.clickItem(t, name)
  local menu = Vantora.DebugSystem.context
  local row = Utils.getIndex(debugging.names(menu.items), name) or error("the context menu has no " .. name, 2)
  t.click(menu.x + 20, menu.y + 14 + row * menu.font:getHeight())
end

-- Types into the field that is being edited, and presses Return.
function debugging.answer(t, text)
  t.ticks(3)
  TextInput.selectAll()
  t.type(text)
  t.ticks()
  t.tap("return")
end

-- A picture of the overlay once it is in place.
function debugging.picture(t, name)
  if not os.getenv("CASES_PICTURES") then return end
  t.ticks(20)
  t.picture(name)
end

return debugging
