-- Extends a built-in spell: its caster refuses twice in each save file.
local FrostPyre, super = Class("frostpyre", true)

local PATIENCE = 1  -- seconds that the player has for an answer

local refusals = {
  function(cutscene)
    cutscene:text("* Fr...[wait:5] Frost-what?", "sad_side")
    cutscene:text("* That isn't in any book of mine.", "down")
  end,

  function(cutscene)
    cutscene:text("* You must have me mixed up with somebody.", "down")
    cutscene:text("* I really can't think what you mean.", "upset_down")

    local answered = cutscene:choicer({"Proceed", "Whoops wait\nyou're right\nmy bad"}, {wait = false})
    local waited = 0
    cutscene:wait(function()
      waited = waited + DT
      return answered() or waited >= PATIENCE
    end)
    cutscene:closeText()
    cutscene:text("* " .. Game.party[1]:getName() .. ",[wait:5] dear.[wait:5] Hush.", "smile")
  end,
}

function FrostPyre:onSelect(user, target)
  local refuse = refusals[Game:addFlag("frostpyre_attempts", 1)]
  if not refuse then return end

  Game.battle:startCutscene(function(cutscene)
    cutscene:setSpeaker(user.actor)
    refuse(cutscene)
    -- In the place of the battle's own ending, which would go on to the next member.
    cutscene:after(function() Game.battle:setState("ACTIONSELECT") end, true)
  end)
  return false
end

return FrostPyre
