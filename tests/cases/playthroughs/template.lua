-- The mod template, played with keys under the id of a mod that holds only the marker.
local battles, builtin = dofile("tests/helpers/battles.lua"), dofile("tests/helpers/builtin.lua")
local walks = dofile("tests/helpers/walks.lua")

local function text(path) return assert(io.open(path)):read("a") end

local function meetDummy(t)
  Game.world:loadMap("room2", "entry")
  walks.along(t, {{400, 360}, {400, 240}})
  t.press("right")
  t.waitFor(function() return Game.battle end, "the dummy")
  t.release("right")
  battles.reach(t, "ACTIONSELECT")
  t.ticks(20)
  return Game.battle.enemies[1]
end

-- Reads on until the enemy has spoken.
local function reachWave(t)
  t.waitFor(function() return battles.isIn("DEFENDING") end, "the wave", "confirm")
end

return {
  mod = "templated", state = "game", blind = true,

  {name = "everything in the first room answers", run = function(t)
    t.picture("room1")
    walks.along(t, {{300, 225}, {186, 225}})
    t.eq(#walks.talk(t, "left", "glintrover"), 1)

    walks.along(t, {{420, 225}, {420, 150}})
    t.tap("up")
    local heard
    Utils.hook(Assets, "playSound", function(play, id, ...) heard = id return play(id, ...) end)
    t.tap("confirm")
    t.eq(heard, "squeak")

    walks.along(t, {{420, 300}, {300, 300}, {300, 815}, {225, 815}})
    t.eq(#walks.talk(t, "left", "guardian"), 2)
    walks.along(t, {{460, 815}, {460, 800}})
    walks.talk(t, "up", "chest")
    t.ok(Game.inventory:hasItem("ultimate_candy"))

    walks.along(t, {{540, 800}, {540, 785}, {700, 785}, {700, 668}})
    t.eq(#walks.talk(t, "up", "crack"), 3)
    t.ok(Game:getFlag("wall_hit"))
    t.ticks(45)
    t.picture("after_crack")
    t.ok(Game.world.followers[1].following and Game.world.camera.attached_x, "all is put back")
  end},

  {name = "without Marvi the wall is only cracked", run = function(t)
    Game:setPartyMembers("tolan", "carrow")
    Game.world:loadMap("room1", 700, 668)
    t.eq({#walks.talk(t, "up"), Game:getFlag("wall_hit")}, {1})
  end},

  {name = "the corridor leads to the second room and back", run = function(t)
    for _, step in ipairs({{"right", "room2", 40, 360}, {"left", "room1", 760, 240}}) do
      local from = Game.world.map
      t.press(step[1])
      t.waitFor(function() return Game.world.map ~= from end, step[2])
      t.release(step[1])
      t.eq({Game.world.map.id, Game.world.player.x, Game.world.player.y}, {step[2], step[3], step[4]})
      t.ticks(30)
      t.picture("arrived_" .. step[2])
    end
  end},

  {name = "a smile ends the fight, and the dummy is gone", run = function(t)
    local dummy = meetDummy(t)
    t.picture("dummy")
    battles.choose(t, "act", 1, "Smile")
    battles.choose(t, "spare", 1)
    battles.choose(t, "defend")
    t.waitFor(function() return not Game.battle end, "the end", "confirm")
    t.eq({dummy.done_state, #Game.stage:getObjects(ChaserEnemy)}, {"SPARED", 0})
    t.ok(Game.money >= 100)
  end},

  {name = "the other acts, and a spell for the tired", run = function(t)
    local dummy = meetDummy(t)
    battles.choose(t, "act", 1, "Tell Story")
    battles.choose(t, "magic", "M-Action", 1)
    t.waitFor(function() return dummy.health < 450 end, "the punch", "confirm")
    t.ticks(100)
    t.picture("punch")
    reachWave(t)
    t.eq({dummy.tired, dummy.health, dummy.mercy}, {true, 449, 50})

    battles.reach(t, "ACTIONSELECT")
    Game:setTension(16)
    battles.choose(t, "act", 1, 1)
    battles.choose(t, "defend")
    battles.choose(t, "magic", Registry.createSpell("pacify"):getName(), 1)
    t.ticks(70)
    t.picture("check")
    t.waitFor(function() return not Game.battle end, "the end", "confirm")
    t.eq(dummy.done_state, "PACIFIED")
  end},

  {name = "each wave does what it says", run = function(t)
    local dummy = meetDummy(t)
    for wave, check in Utils.orderedPairs({
      basic = function(bullets) t.eq({#bullets, bullets[1].physics.direction}, {6, math.pi}) end,
      aiming = function(bullets) t.ok(#bullets > 0 and Game.battle.soul.inv_timer > 0, "who stands still is hit") end,
      movingarena = function(bullets)
        local running = Game.battle.waves[1]
        t.near(Game.battle.arena.y - running.arena_start_y, 60 * math.sin(1.5 * running.siner), 0.01)
        t.eq({#bullets, bullets[1].parent == Game.battle.arena}, {2, true})
      end,
    }) do
      dummy.wave_override = wave
      battles.defend(t)
      reachWave(t)
      if wave == "basic" then Game.battle.soul.collidable = false end  -- a hit would take its bullet along
      t.ticks(65)
      t.picture(wave)
      check(Game.stage:getObjects(Bullet))
      battles.reach(t, "ACTIONSELECT")
    end
  end},

  {name = "the example has the template's scripts", mod = false, state = "none", run = function(t)
    for _, file in ipairs(Utils.getFilesRecursive("mod_template/scripts", ".lua")) do
      local own = file == "world/maps/room1"
      t.ok(own or text("mod_template/scripts/" .. file .. ".lua") == text("mods/example/scripts/" .. file .. ".lua"), file)
    end
  end},

  {name = "the content templates work as they are", run = function(t)
    for file, kind in pairs({
      ["actors/template"] = "Actor", ["items/template"] = "Item", ["items/food_template"] = "Item",
      ["party/template"] = "PartyMember", ["spells/template"] = "Spell",
    }) do
      local class = dofile("data_templates/" .. file .. ".lua")
      t.eq(Registry["get" .. kind](class.id), nil, "the engine doesn't load " .. file)
      Registry["register" .. kind](class.id, class)
    end
    Game:initPartyMembers()
    Game:setPartyMembers("test_character")
    local member = Game.party[1]
    member.has_act, member.has_spells, member.health, member.stats.health = false, true, 1, 500
    member.spells = {Registry.createSpell("test_spell")}
    Game.world:spawnNPC("test_actor", 100, 100)
    Game.inventory:addItem("test_food")
    Game.inventory:addItem("test_item")
    builtin.fight(t)
    Game:setTension(32)
    for turn, choice in ipairs({{"magic", "Test Spell", 1}, {"item", "Test Food", 1}, {"item", "Test Item"}}) do
      battles.choose(t, table.unpack(choice))
      builtin.endTurn(t, turn)
    end
    t.eq({member.health, Game:getTension(), Game.inventory:getItemCount("items")}, {101, 0, 0})
  end},
}
