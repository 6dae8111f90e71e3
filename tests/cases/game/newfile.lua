-- The built-in items that a new file has, where they do something.
local function read(t) t.waitFor(function() return not Game.world:hasCutscene() end, "the text's end", "confirm") end

return {
  state = "light",
  blind = true,
  {name = "the phone rings for eight seconds, and the music waits", state = "game", run = function(t)
    local music = Game.world.music
    music:play("battle")
    Game.inventory:getItemByID("cell_phone"):onWorldUse(Game.party)
    t.ticks(100)
    t.ok(not music:isPlaying())
    t.near(t.waitFor(function() return music:isPlaying() end, "the music", "confirm"), 140, 4)
    read(t)
  end},

  {name = "with the ball of junk all dark items go but the key items and the storage", run = function(t)
    local dark = Game.inventory:getDarkInventory()
    local ball = Game.inventory:getItemByID("light/ball_of_junk")
    for _, storage in ipairs({"items", "items", "armors", "key_items", "storage"}) do dark:addItemTo(storage, "royalpin") end
    for _, row in ipairs({{"right", 5, true}, {"left", 2, false}}) do
      t.eq(ball:onToss(), false)
      t.waitFor(function() return Game.world.cutscene.choicebox end, "the question", "confirm")
      t.tap(row[1])
      read(t)
      local count = 0
      for _ in pairs(dark.stored_items) do count = count + 1 end
      t.eq({count, (Game.inventory:hasItem(ball))}, {row[2], row[3]})
    end
  end},

  {name = "a bandage gives its armours back, and stays with one that finds no room", run = function(t)
    local dark, bandage = Game.dark_inventory, Game.party[3]:getArmor(1)
    for _ = 1, 47 do dark:addItem("royalpin") end
    t.eq({bandage:onWorldUse(Game.party), dark:getItem("armors", 48).id}, {false, "amber_card"})
    read(t)
    dark:removeItemFrom("armors", 1)
    t.eq({bandage:onWorldUse(Game.party), dark:getItem("armors", 1).id}, {true, "white_ribbon"})
  end},
}
