-- Hooks that forget their `return`. What the engine can do without, it does without.
local battles = dofile("tests/helpers/battles.lua")

local function forget(class, name)
  Utils.hook(class, name, function(before, ...) before(...) end)
end

-- Each row: whose method, its name, and what the engine then still does.
local function rowsOf(t, rows)
  for _, row in ipairs(rows) do
    local class, name, stillWorks = table.unpack(row)
    forget(class, name)
    local fine, problem = pcall(stillWorks)
    t.ok(fine, name .. ": " .. tostring(problem))
  end
end

return {
  {name = "in a battle", mod = "sparring", state = "battle", encounter = "straw", blind = true, run = function(t)
    local battle = Game.battle
    local enemy = battle.enemies[1]
    rowsOf(t, {
      {Game, "giveTension", function()
        Game:setTension(0)
        battle:pushAction("DEFEND", nil, {tp = -16})
        t.eq(Game:getTension(), 16)
      end},
      {Game, "removeTension", function()
        battle:previousParty()
        t.eq(Game:getTension(), 0)
      end},
      {Battle, "addMenuItem", function()
        battles.choose(t, "act")
        t.tap("confirm")
        t.eq({battle.state, #battle.menu_items > 0}, {"MENUSELECT", true})
      end},
      {EnemyBattler, "getXAction", function() t.ok(enemy:onAct(nil, "检查")) end},
    })
    forget(Game, "getMaxTension")
    t.fails(function() Game:giveTension(1) end, "getMaxTension must answer a number, not nil")
  end},

  {name = "in a room", state = "game", run = function(t)
    local world = Game.world
    rowsOf(t, {
      {Follower, "moveToTarget", function()
        world.player.x = world.player.x + 100
        t.ticks()
        world:attachFollowers()
        world:attachFollowersImmediate()
      end},
      {DarkInventory, "tryGiveItem", function()
        local tools = Vantora.DebugSystem
        tools:enterMenu("give_item")
        tools:getValidOptions()[1].func()
      end},
    })
  end},

  {name = "while a line is typed", run = function(t)
    forget(TextInput, "checkSelecting")
    TextInput.attachInput({"ab"}, {})
    t.ticks(3)
    t.tap("right")
    t.tap("home")
    t.eq(TextInput.cursor_x, 0)
  end},
}
