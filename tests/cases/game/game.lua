local party = dofile("tests/party.lua")

return {
  {name = "the soul has the colour of who carries it, unless the mod says otherwise", run = function(t)
    t.eq({Game:getSoulColor()}, {1, 0, 0, 1})
    for id, priority in pairs({kind = 1, brave = 2, shy = -1}) do
      party.member(id, {soul_priority = priority, soul_color = {0, priority / 2, 0}})
    end
    local function member(id) return Registry.createPartyMember(id) end
    Game.party = {member("shy")}
    t.eq({Game:getSoulColor()}, {1, 0, 0, 1}, "nobody carries it")
    Game.party = {member("shy"), member("kind"), member("brave"), member("brave")}
    t.ok(Game:getSoulPartyMember() == Game.party[3])
    t.eq({Game:getSoulColor()}, {0, 1, 0, 1})
    Mod.getSoulColor = function() return 0, 0, 1 end
    t.eq({Game:getSoulColor()}, {0, 0, 1, 1})
  end},

  {name = "flags are saved with the game, and entering it begins anew", run = function(t)
    Vantora.setState("Game")
    Game:setFlag("lamp", false)
    t.eq({Game:getFlag("lamp", true), Game:getFlag("oil", 3), Game:addFlag("coins"), Game:addFlag("coins", 4)}, {false, 3, 1, 5})
    Vantora.saveGame(2)
    local heart, gone = Game.stage:addChild(Object())
    function heart:onRemoveFromStage() gone = true end
    local music = Game:getActiveMusic()
    Vantora.setState("Game")
    t.ok(gone and Game:getActiveMusic() ~= music)
    t.eq(Game:getFlag("coins"), nil)
    Vantora.setState("Game", 2)
    t.eq({Game:getFlag("coins"), Game:getFlag("lamp", true), Game.save_id}, {5, false, 2})
    Vantora.setState({})
    t.eq(Game.stage, nil)
  end},
}
