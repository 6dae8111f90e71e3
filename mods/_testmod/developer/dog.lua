-- What the dog button does: a battle menu of the mod's own, and a turn spent on barking.
local dog = {}

local CHOICES = {{"One", 1}, {"Two", 2}, {"Three", 3}, {"A hundred", 100}}

function dog.openMenu()
  local entries = {}
  for i, choice in ipairs(CHOICES) do entries[i] = {name = choice[1], amount = choice[2], description = "How many?"} end
  Game.battle.menu_items = entries
  Game.battle:setState("MENUSELECT", "DOG")
end

function dog.bark(amount)
  local battle = Game.battle
  if amount == 1 then
    Assets.playSound("pombark", 1)
    battle:pushAction("SKIP")
    return
  end

  battle:setState("NONE")
  battle.timer:script(function(wait)
    local delay = 0.5
    for _ = 1, amount do
      Assets.stopAndPlaySound("pombark", 1)
      wait(delay)
      delay = Utils.approach(delay, 2 / 30, 1 / 30)
    end
    battle:pushAction("SKIP")
  end)
end

return dog
