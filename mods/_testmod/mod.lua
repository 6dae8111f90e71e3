-- The events that the test mod answers. README.md lists its keys.
local developer_keys = modRequire("developer.keys")
local funky = modRequire("developer.funky")
local dog = modRequire("developer.dog")

function Mod:init()
  print("Loaded test mod!")

  Utils.hook(Registry.getSpell("ultimate_heal"), "onCast", function(onCast, spell, ...)
    onCast(spell, ...)
    for _, enemy in ipairs(Game.battle:getActiveEnemies()) do
      if enemy.id == "bugglebyte" then enemy.text_override = "Nice healing" end
    end
  end)

  MUSIC_VOLUMES.wirevale, MUSIC_PITCHES.wirevale = 0.8, 0.97
  MUSIC_VOLUMES.wirevale_alt, MUSIC_PITCHES.wirevale_alt = 0.8, 1.2

  self.dog_activated = false  -- whether every action box has the dog button
end

-- It answers nothing, so the engine enters the game.
function Mod:preInit() end

function Mod:postInit(new_file)
  if new_file then Game:setFlag("shadow_crystals", 1) end
  Game:setBorder("city")
  if new_file then
    Game.world:startCutscene("testing.this_is_a_test_mod")
    Game.inventory:addItem("light/mech_pencil")
  end
end

function Mod:load() Game.world:registerCall("Call Home", "cell.home") end

function Mod:onKeyPressed(key) return developer_keys.press(key) end

function Mod:registerDebugContext(context, object) funky.addToContext(context, object or Game.stage) end

function Mod:registerDebugOptions(debug_system) funky.addMenu(debug_system) end

-- --- items

local function lookThroughCrystal(cutscene)
  cutscene:text("* You held the crystal to your eye.")
  cutscene:text("* The street is still there.[wait:5]\n* Every wall has a thin red box drawn around it.")
  cutscene:text("* So have you.[wait:5] And beyond the glass,[wait:5] somebody is", {auto = true})
  Game.world.music:pause()
  cutscene:text("* ...taking NOTES?!")
  cutscene:look("down")
  cutscene:wait(2)
  Game.world.music:resume()
  cutscene:text("* You decide that you imagined it.")
end

function Mod:onShadowCrystal(item, light)
  if light or item:getFlag("seen_horrors") then return end
  item:setFlag("seen_horrors", true)
  Game.world:startCutscene(lookThroughCrystal)
  return true
end

function Mod:onJunkCheck(item, comment)
  if Game.inventory:getDarkInventory():hasItem("dumburger") then
    return "* It has a faint fragrance of utter stupidity."
  end
  return comment
end

-- --- the dog button

function Mod:getActionButtons(battler, buttons)
  if not self.dog_activated then return end
  table.insert(buttons, DogButton())
  return buttons
end

function Mod:onActionSelect(battler, button)
  if button.type ~= "dog" then return end
  dog.openMenu()
  return true
end

function Mod:onBattleMenuSelect(reason, item, can_select)
  if reason ~= "DOG" or not can_select then return end
  dog.bark(item.amount)
  return true
end
