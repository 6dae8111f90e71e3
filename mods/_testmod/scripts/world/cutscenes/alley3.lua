-- The flags that these clear are read by the toggles of the map alley3.
local function openForcefield(cutscene)
  cutscene:setSpeaker("glintrover")
  cutscene:text("* Who left this      [color:yellow]fence[color:reset] in my\n   [color:yellow]walkies[color:reset]")
  cutscene:wait(0.25)
  Game:setFlag("alley3_enable_forcefield", false)
  cutscene:shakeCamera(2)
  Assets.playSound("dtrans_flip")
  cutscene:wait(1)
  cutscene:text("* I have[wait:10]      buried it")
end

local function vanish(cutscene, event)
  Game.stage.timer:tween(1, event:addFX(AlphaFX(1)), {alpha = 0})
  Assets.playSound("mysterygo")
  cutscene:wait(2)
  Game:setFlag("alley3_enable_glintrover", false)
end

return {
  puzzle_fail = function(cutscene, event)
    cutscene:wait(0.5)
    cutscene:text("* .[wait:5].[wait:5].[wait:5].")
    cutscene:text("* (The button is not connected to anything.)")
  end,

  glintrover_disable = function(cutscene, event)
    if Game:getFlag("alley3_enable_forcefield") then openForcefield(cutscene) else vanish(cutscene, event) end
    cutscene:look("down")
  end,
}
