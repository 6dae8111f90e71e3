-- "Funky mode": the shader "wave" on anything, from the debug system's menus.
local funky = {}

local ID, DESCRIPTION = "funky_mode", "Toggle Funky Mode....."

local function toggle(target, time_offset, transformed)
  if target:getFX(ID) then return target:removeFX(ID) end
  local inputs = {
    wave_sine = function() return (Vantora.getTime() + time_offset) * 100 end,
    wave_mag = 4,
    wave_height = 4,
    texsize = {SCREEN_WIDTH, SCREEN_HEIGHT},
  }
  target:addFX(ShaderFX("wave", inputs, transformed), ID)
end

function funky.addToContext(context, target)
  context:addMenuItem("Funkify", DESCRIPTION, function() toggle(target, Utils.random(100), true) end)
end

local function player() return Game.world and Game.world.player end

function funky.addMenu(debug_system)
  debug_system:registerOption("main", "Funky", "Enter the  Funky  Menu.", function() debug_system:enterMenu("funky_menu", 1) end)

  debug_system:registerMenu("funky_menu", "Funky Menu")
  debug_system:registerOption("funky_menu", "Hi", "nice to meet u", function() print("hi") end)
  debug_system:registerOption("funky_menu", "Bye", "bye", function() print("bye") end)
  debug_system:registerOption("funky_menu", "Quit", "quit", function() print("quit") end)

  local function describe() return debug_system:appendBool(DESCRIPTION, player() ~= nil and player():getFX(ID) ~= nil) end
  debug_system:registerOption("funky_menu", "Funker", describe, function()
    if player() then toggle(player(), 0, false) end
  end)
end

return funky
