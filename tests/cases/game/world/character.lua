local function wall(x, y, width, height)
  table.insert(Game.world.map.collision, Hitbox(Game.world, x, y, width, height))
end

local square = dofile("tests/helpers/rooms.lua").square

local function place(object) return {object.x, object.y} end

return {
  state = "game", blind = true,

  {name = "a move stops at walls, and slips round corners by one or three pixels", run = function(t)
    -- The square's right side is at 120, and it spans y from 100 to 120.
    for what, case in pairs({
      ["free"] = {wall = {500, 0, 10, 10}, move = {2.5, 0}, ends = {102.5, 100}, moved = true},
      ["first step"] = {wall = {120.5, 0, 10, 300}, move = {3, 0}, ends = {100, 100}, moved = false, blocked = true},
      ["third step"] = {wall = {122.5, 0, 10, 300}, move = {5, 0}, ends = {102, 100}, moved = true, blocked = true},
      ["along it"] = {wall = {120.5, 0, 10, 300}, move = {2, 2}, ends = {100, 102}, moved = true, blocked = true},
      ["small corner"] = {wall = {120.5, 0, 10, 100.5}, move = {1, 0}, ends = {101, 101}, moved = true},
      ["corner above"] = {wall = {120.5, 0, 10, 101.5}, move = {1, 0}, ends = {101, 103}, moved = true},
      ["corner below"] = {wall = {120.5, 118, 10, 50}, move = {1, 0}, ends = {101, 97}, moved = true},
      ["deep corner"] = {wall = {120.5, 0, 10, 104}, move = {1, 0}, ends = {100, 100}, moved = false, blocked = true},
      ["never against the way"] = {wall = {120.5, 0, 10, 102}, move = {1, -1}, ends = {100, 99}, moved = true, blocked = true},
    }) do
      Game.world.map.collision = {}
      wall(table.unpack(case.wall))
      local character = square(100, 100)
      t.eq(character:move(table.unpack(case.move)), case.moved, what)
      t.eq(place(character), case.ends, what)
      t.eq({character.last_collided_x, character.last_collided_y}, {case.blocked or false, false}, what)
    end
  end},

  {name = "a bump tells the solid object who it was, and nothing else", run = function(t)
    local crate, heard = Game.world:spawnObject(Event(121.5, 80, {40, 80}))
    crate.solid = true
    function crate:onCollide(...) heard = table.pack(...) end
    local character = square(100, 100)
    t.eq({character:moveX(5)}, {true, crate})
    t.eq(heard, {character, n = 1})
    t.fails(function() character:move(math.huge, 0) end, "that far")
    character.noclip = true
    character:move(50, 0)
    t.eq({character.x, character.last_collided_x}, {151, false})
  end},

  {name = "it faces where it goes, and keeps either facing of a diagonal", run = function(t)
    local character = Game.world:spawnObject(Character("tolan", 100, 100))
    for _, case in ipairs({{"down", 1, 1, "down"}, {"up", 1, 1, "right"}, {"right", -3, 5, "down"}}) do
      character:setFacing(case[1])
      character:move(case[2], case[3])
      t.eq(character.facing, case[4])
    end
    character:move(5, 0, 1, true)
    t.eq(character.facing, "down")
    character.sprite.directional = false
    character:move(-3, 5)
    t.eq(character.facing, "left")
    character:faceTowards({x = character.x + 9, y = character.y - 9})
    t.eq(character.facing, "right")
  end},

  {name = "a walk passes through walls, turns at its end, and then calls back", run = function(t)
    wall(130, 0, 20, 300)
    local character, arrivals = square(100, 100), {}
    local function after(who) table.insert(arrivals, who.facing) end
    t.eq(character:walkTo(200, 100, 0.5, "up", false, nil, after), true)
    t.ticks(8)
    t.eq({character.facing, character.sprite.walking, character.noclip}, {"right", true, false})
    t.ticks(9)
    t.near(character.x, 200, 1e-9)
    t.eq(character:walkToSpeed(character.x, 100, 4, "left", false, after), false)
    t.eq(arrivals, {"up", "left"})

    character:walkToSpeed("nowhere", 20, "up", true)
    t.ticks(3)
    t.eq(character.facing, "up")
    t.ticks(10)
    t.near(character.y, 240, 1e-9, "the middle of the map")
    character:walkPath({{320, 200}, {280, 200}}, {speed = 10, facing = "down"})
    t.ticks(7)
    t.eq(character.facing, "left")
    t.ticks(2)
    t.eq(character.facing, "down")
  end},

  {name = "a jump rises, lands exactly, and crouches before and after if it has sprites", run = function(t)
    local character = square(100, 200)
    character:jumpTo(200, 200, 10, 1)
    t.ticks(15)
    t.near(character.x, 150, 1e-6)
    t.near(character.y, 130, 1e-6)
    t.eq(t.waitFor(function() return not character.jumping end), 15)
    t.eq(place(character), {200, 200})

    character:jumpTo(100, 200, 5, 0.5, "walk/left", "walk/up")
    t.ticks(4)
    t.eq({character.x, character.sprite.sprite}, {200, "walk/up"})
    t.ticks()
    t.eq(character.sprite.sprite, "walk/left")
    t.eq(t.waitFor(function() return not character.jumping end), 14 + 4)
    t.eq(character.sprite.sprite, "walk")
  end},

  {name = "a spin turns a quarter in so many frames, either way", run = function(t)
    local character = square(100, 100)
    for speed, facings in pairs({[6] = "left up right down", [-4] = "right up left down"}) do
      character:spin(speed)
      for facing in facings:gmatch("%a+") do
        t.ticks(math.abs(speed))
        t.eq(character.facing, facing)
      end
    end
  end},

  {name = "only a character from a map keeps flags", run = function(t)
    local character = square(100, 100)
    character:setFlag("seen", true)
    t.eq(character:getFlag("seen", "never"), "never")
    character.object_id = 12
    character:setFlag("seen", 1)
    character.unique_id = "guard"
    character:setFlag("seen", 2)
    t.eq({Game:getFlag("#empty#12:seen"), Game:getFlag("guard:seen")}, {1, 2})
  end},

  {name = "its flags stay with its own map when its cutscene goes on in another", run = function(t)
    local rooms = dofile("tests/helpers/rooms.lua")
    local guard = rooms.enter({rooms.object("npc", 100, 100, {actor = "carrow"}, {id = 12})})
    Game.world:loadMap("empty")
    guard:setFlag("dont_load", true)
    t.eq(Game.flags, {["#room#12:dont_load"] = true})
  end},

  {name = "a conversion hands on actor, member, place, layer and facing", run = function(t)
    local world = Game.world
    local character = world.followers[1]
    local actor = character.actor
    character:setPosition(50, 60)
    character:setFacing("left")
    character.layer = 7
    for _, step in ipairs({{"Character", Character}, {"NPC", NPC}, {"Enemy", ChaserEnemy}, {"Follower", Follower},
        {"Player", Player}}) do
      local old = character
      character = old["convertTo" .. step[1]](old)
      t.ticks()
      t.ok(character:includes(step[2]) and not old.parent, step[1])
      t.eq({character.actor, character.party, character.layer, character.facing, character.x}, {actor, "marvi", 7, "left", 50})
    end
    t.eq({world.player, #world.followers}, {character, 1})
  end},

  {name = "worn items, the map and the mod hear of a character's life", run = function(t)
    local player, worn, steps = Game.world.player, nil, {}
    Game.party[1]:getWeapon().onWorldUpdate = function(_, character) worn = character end
    function Game.world.map:onFootstep(character) steps.map = steps.map or character == player end
    function Mod:onFootstep(character) steps.mod = steps.mod or character == player end
    t.tap("left", 30)
    t.eq({worn, steps}, {player, {map = true, mod = true}})
    t.eq(player:statusMessage("damage", 5).layer, WORLD_LAYERS.below_ui)
    t.eq(player:recruitMessage("recruit").parent, Game.world)
  end},
}
