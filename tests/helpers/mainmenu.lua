-- A player at the main menu, with a folder of mods that the case makes up.
local hands = dofile("tests/helpers/menus.lua")
local menu = {tap = hands.tap, printed = hands.printed}

local function removeFolder(folder)
  for _, path in ipairs(Utils.reverse(Utils.findFiles(folder))) do Cases.putFile(folder .. "/" .. path) end
  Cases.putFile(folder)
end

-- Until the case ends. Without a mod, a hook would stay.
local hooked = {}
function menu.hook(holder, name, replacement)
  table.insert(hooked, 1, {holder, name, holder[name]})
  Utils.hook(holder, name, replacement)
end

-- The loader works in real time, however many ticks pass meanwhile.
function menu.await(t, condition, what)
  local began = os.time()
  while not condition() do
    t.ok(os.time() - began < 30, what)
    t.ticks()
  end
end

function menu.awaitList(t) menu.await(t, function() return not MainMenu.mod_list.loading_mods end, "the list") end
function menu.awaitGame(t) menu.await(t, function() return Vantora.getState() == Game end, "the game") end

-- A mod "m_NAME": the inside of its manifest, or a table with that and further files by path.
function menu.install(name, mod)
  mod = type(mod) == "table" and mod or {mod}
  local folder = "mods/m_" .. name .. "/"
  Cases.putFile(folder .. "mod.json", '{"map": "room", ' .. mod[1] .. "}")
  Cases.putFile(folder .. "scripts/world/maps/room.lua", "return Class(Map)")
  for path, bytes in pairs(mod) do
    if path ~= 1 then Cases.putFile(folder .. path, bytes) end
  end
end

-- Enters the menu, which sees those mods alone whose ids begin with "m_".
function menu.enter(t, mods)
  for name, mod in pairs(mods or {}) do menu.install(name, mod) end
  menu.hook(Vantora.Mods, "loadData", function(loadData, found, failed)
    for id in pairs(found) do
      if not id:find("^m_") then found[id] = nil end
    end
    loadData(found, failed)
  end)
  Vantora.Mods.clear()
  Vantora.loadAssets("", "mods", "", function() Vantora.setState("MainMenu") end)
  menu.await(t, function() return Vantora.getState() == MainMenu end, "the menu")
  t.ticks()
end

function menu.picture(t, name)
  t.ticks(15)
  t.picture(name)
end

function menu.logged(t, text) return table.concat(t.log(), "\n"):find(text, 1, true) ~= nil end

-- A function that answers the sounds since it was last asked.
function menu.listen()
  local note, heard = hands.record()
  menu.hook(Assets, "stopAndPlaySound", function(_, id) note(id) end)
  return heard
end

-- The cases of a file; each leaves the player's folder and settings as they were.
function menu.cases(cases)
  cases.mod, cases.blind, cases.minutes = false, true, 30
  for _, case in ipairs(cases) do
    local run = case.run
    function case.run(t)
      local settings, rate = Utils.copy(Vantora.Config, true), FRAMERATE
      local fine, problem = pcall(run, t)
      while hooked[1] do
        local holder, name, before = table.unpack(table.remove(hooked, 1))
        holder[name] = before
      end
      Vantora.setState({})
      Vantora.forgetRequests()
      Vantora.Config, FRAMERATE, TARGET_MOD = settings, rate, nil
      Vantora.saveConfig()
      for _, root in ipairs({"mods", "saves"}) do
        for _, path in ipairs(Utils.findFiles(root)) do
          if path:find("^m_[^/]*$") then removeFolder(root .. "/" .. path) end
        end
      end
      Cases.putFile("keybinds.json")
      Vantora.Mods.clear()
      Input.loadBinds()
      if not fine then error(problem, 0) end
    end
  end
  return cases
end

return menu
