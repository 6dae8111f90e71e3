-- Handing over makes new tools. Answers a function that takes them away again: later cases would meet both.
local function keepTools()
  local tools = {Console = Vantora.Console, DebugSystem = Vantora.DebugSystem}
  return function()
    for name, tool in pairs(tools) do
      if Vantora[name] ~= tool then Vantora[name]:remove() end
      Vantora[name] = tool
    end
  end
end

-- Plays the first state once more. Gives how many ticks it took, and in which of them loading began.
local function play(t, arguments, key_at)
  local loading, args = Vantora.States.Loading, Vantora.Args
  local restoreTools = keepTools()
  Vantora.Config.skipIntro, Vantora.Args = false, arguments
  Vantora.setState("Loading")
  local ticks, began = 0, nil
  while Vantora.getState() == loading and ticks < 600 do
    if ticks == key_at then loading:onKeyPressed("z") end
    t.ticks(1)
    ticks = ticks + 1
    began = began or loading.loading and ticks
  end
  Vantora.Config.skipIntro, Vantora.Args = true, args
  restoreTools()
  return ticks, began
end

return {
  mod = false,
  {name = "the intro loads the engine's assets and hands over to the menu", run = function(t)
    local ticks, began = play(t, {})
    t.near(began, 76, 5, "once the logo stands")
    t.ok(ticks > 360 and ticks < 600, "2 s of rest, or more if loading takes longer, and 7.7 s of burst: " .. ticks)
    t.ok(Vantora.getState() == MainMenu)
    t.ok(Assets.saved_data.data.texture["player/heart"], "what leaving a mod comes back to")
    t.ok(Vantora.Mods.getMod("cases"))
  end},

  {name = "a key skips the intro, and a program may wait for one", run = function(t)
    local ticks, began = play(t, {wait = {}}, 10)
    t.eq(began, 11)
    t.ok(ticks > 55 and ticks < 300, "after a fade: " .. ticks)
  end},

  {name = "the mod that the program is made for must be there", run = function(t)
    local restoreTools = keepTools()
    AUTO_MOD_START, TARGET_MOD = true, "nowhere"
    t.fails(function() Vantora.States.Loading:handOver() end, "Failed to load mod: nowhere")
    AUTO_MOD_START, TARGET_MOD = false, nil
    restoreTools()
  end},
}
