-- A small game, played with keys alone: through the rooms, a talk, the other world, a save, and back to it.
local function walkUntil(t, key, condition, what)
  t.press(key)
  t.waitFor(condition, what)
  t.release(key)
  t.ticks(10)
end

local function walkInto(t, key, room)
  walkUntil(t, key, function() return Game.world.map.id == room end, room)
end

-- Walks up to whoever stands to the right, and speaks.
local function speak(t)
  walkUntil(t, "right", function() return Game.world.player.last_collided_x end, "somebody in the way")
  t.tap("confirm")
  t.ok(Game.world:isTextboxOpen())
  t.ticks(30)
end

local function line()
  local actors = {Game.world.player.actor.id}
  for _, follower in ipairs(Game.world.followers) do table.insert(actors, follower.actor.id) end
  return table.concat(actors, " ")
end

local function everything()
  local record = Game:save()
  record.playtime = nil
  return Utils.copy(record, true)
end

return {
  {name = "a party walks, talks, changes worlds, saves, and comes back to it", mod = "errand", state = "game", blind = true, run = function(t)
    t.tap("right", 60)
    t.picture("errand_hall")
    t.ok(Game.world.followers[2].x < Game.world.followers[1].x and Game.world.followers[1].x < Game.world.player.x)
    walkInto(t, "right", "pantry")
    speak(t)
    t.picture("errand_pantry")
    t.waitFor(function() return not Game.world:hasCutscene() end, "the talk's end", "confirm")
    t.eq(line(), "tolan marvi pellam carrow")

    walkInto(t, "right", "porch")
    t.eq({line(), Game:isLight(), Game.inventory:getItem("items", 1).id}, {"tolan_lw marvi_lw pellam carrow", true, "light/ball_of_junk"})
    speak(t)
    t.waitFor(function() return Game.world.menu end, "the save menu", "confirm")
    t.tap("confirm")
    t.picture("errand_porch")
    t.tap("confirm")
    t.eq({Vantora.getSaveFile().room_name, Game.world.state}, {"Porch", "GAMEPLAY"})
    local saved = everything()

    walkInto(t, "left", "pantry")
    walkInto(t, "left", "hall")
    t.tap("l")
    t.eq({everything(), line()}, {saved, "tolan_lw marvi_lw pellam carrow"})
    t.eq({Game.world.player:getPosition()}, {Game.world.map:getMarker("middle")})

    walkInto(t, "left", "pantry")
    t.tap("left", 40)
    t.picture("errand_back")
    t.eq({line(), Game.money, Game.party[1]:getWeapon().id, #Game.stage:getObjects(NPC)}, {"tolan marvi pellam carrow", 5, "wood_blade", 0})
    t.eq({Game.inventory:getItem("key_items", 1).id, Game.inventory:getItem("armors", 1).id, t.log()}, {"cell_phone", "royalpin", {}})
  end},
}
