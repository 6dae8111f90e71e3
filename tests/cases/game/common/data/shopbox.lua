local content = dofile("tests/helpers/content.lua")

return {
  state = "game",
  {name = "the panel of a sale keeps out of the player's way", run = function(t)
    content.startBare()
    local player = Game.world.player
    Game.world.player = nil
    t.eq(Shopbox().x, 56, "nobody is there")
    for _, case in ipairs({{100, 376}, {320, 376}, {321, 56}}) do
      Game.world.player, player.x = player, case[1] + player.width  -- its left edge counts
      t.eq(Shopbox().x, case[2], "the player at " .. case[1])
    end
  end},

  {name = "it reads what the party has now", run = function(t)
    content.startBare()
    local box, said = Shopbox(), {}
    Utils.hook(Graphics, "print", function(_, text) table.insert(said, text) end)
    Game.money = 340
    Game.inventory:addItem("potion")
    box:draw()
    Game.money, Game.inventory = 12, LightInventory()
    box:draw()
    t.eq(said, {"$340", "HELD SPACE: 11", "STORAGE SPACE: 24", "$12", "HELD SPACE: 8", "STORAGE SPACE: 0"})
  end},
}
