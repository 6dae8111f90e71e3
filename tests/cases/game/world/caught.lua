-- What becomes solid where somebody stands lets them out again, and still keeps everybody else out.
local rooms = dofile("tests/helpers/rooms.lua")
local object, layer, square = rooms.object, rooms.layer, rooms.square

-- Boxes, or the corners of polygons.
local function build(shapes)
  Game.world.map.collision = {}
  for i, shape in ipairs(shapes) do
    local is_box = type(shape[1]) == "number"
    Game.world.map.collision[i] = is_box and Hitbox(Game.world, table.unpack(shape)) or PolygonCollider(Game.world, shape)
  end
end

local ways = {left = {-1, 0}, right = {1, 0}, up = {0, -1}, down = {0, 1}}

-- Each builds a room and answers what closes round the player, who stands at (320, 240).
local traps = {
  ["a forcefield"] = function()
    rooms.enter({object("forcefield", 200, 215, {flag = "shut"}, {width = 240})})
    return function() Game:setFlag("shut", true) end
  end,
  ["a chest that a flag shows"] = function()
    local chest = object("chest", 300, 220)
    rooms.enter({chest}, {layer("controllers", {object("toggle", 0, 0, {flag = "shut", target = {id = chest.id}})})})
    return function() Game:setFlag("shut", true) end
  end,
  ["a wall that a flag shuts"] = function()
    local shape = object("", 300, 100, {}, {width = 30, height = 300})
    rooms.enter({}, {layer("collision", {shape}),
      layer("controllers", {object("toggle", 0, 0, {flag = "shut", target = {id = shape.id}})})})
    return function() Game:setFlag("shut", true) end
  end,
  ["a follower who stays behind"] = function()
    rooms.enter({})
    return function() Game.world.followers[1]:convertToNPC() end
  end,
  ["a passer-by"] = function()
    local person = rooms.enter({object("npc", 320, 120, {actor = "carrow"})})
    return function() person:walkTo(330, 250, 0.2) end
  end,
  ["a block that comes back"] = function()
    local block = rooms.enter({object("pushblock", 300, 215)})
    block:setPosition(500, 215)
    return function() block:reset() end
  end,
}

local function isCaught(player) return (Game.world:checkCollision(player.collider)) end

return {
  state = "game", blind = true,

  {name = "a step leads out of what has closed, but no deeper into it, nor into anything else", run = function(t)
    -- For each way, how far a square at (100, 100) gets of 60 pixels.
    for what, row in pairs({
      ["beside it"] = {{{121, 0, 100, 300}}, left = 60, right = 0, up = 60, down = 60},
      ["a little"] = {{{115, 0, 100, 300}}, left = 60, right = 0, up = 60, down = 60},
      ["wholly inside"] = {{{60, 90, 100, 60}}, left = 60, right = 60, up = 60, down = 0},
      ["a thin wall"] = {{{0, 117, 300, 4}}, left = 60, right = 60, up = 60, down = 0},
      ["a slope"] = {{{{100, 130}, {130, 100}, {300, 300}}}, left = 60, right = 0, up = 60, down = 0},
      ["between two"] = {{{115, 0, 100, 300}, {40, 0, 45, 300}}, left = 14, right = 0, up = 60, down = 60},
      ["a dead end"] = {{{90, 98, 40, 50}, {0, 0, 90, 300}, {130, 0, 90, 300}, {0, 0, 300, 95}}, left = 9, right = 9, up = 0, down = 60},
    }) do
      for way, vector in pairs(ways) do
        build(row[1])
        local character = square(100, 100)
        character:move(vector[1], vector[2], 60)
        t.eq({character.x, character.y}, {100 + vector[1] * row[way], 100 + vector[2] * row[way]}, what .. ", " .. way)
      end
    end
  end},

  {name = "nobody fidgets through a wall that has closed on them", run = function(t)
    for thickness = 1, 41, 8 do
      for depth = 1, (thickness + 20) // 2 - 1, 3 do
        build({{0, 120 - depth, 2000, thickness}})
        local character = square(1000, 100)
        if depth % 2 == 0 then Game.world:spawnNPC("carrow", 1000 + depth, 110) end
        for _ = 1, 60 do
          character:move(Utils.random(-1, 1), Utils.random(-0.5, 1), Utils.random(0.1, 12))
          t.ok(character.y < 100 + 1, thickness .. " thick, " .. depth .. " deep")
        end
      end
    end
  end},

  {name = "some key leads the player out of whatever has closed, at any pace, and it stays closed", run = function(t)
    for what, enter in pairs(traps) do
      for _, pace in ipairs({0.3, 4, 12}) do
        local close = enter()
        local player = Game.world.player
        t.ok(not isCaught(player), what)
        close()
        t.ticks(20)
        t.ok(isCaught(player), what)
        local out = 0
        for key in pairs(ways) do
          player:setPosition(320, 240)
          player.walk_speed = pace
          t.press(key)
          t.ticks(pace < 1 and 160 or 20)
          if not isCaught(player) then out = out + 1 end
          t.release(key)
          t.ticks()
        end
        t.ok(out > 0, what .. " at " .. pace)
        Game:setFlag("shut", nil)
      end
    end
  end},
}
