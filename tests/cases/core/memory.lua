-- What has ended leaves nothing behind.

-- Answers a function that tells whether something still keeps the object.
local function watch(object)
  local weak = setmetatable({object}, {__mode = "v"})
  return function()
    Cases.countObjects()
    return weak[1] ~= nil
  end
end

local function beginBattle(world_enemy)
  local encounter = Encounter()
  encounter:addEnemy(EnemyBattler("tolan"))
  Game:encounter(encounter, "ACTIONSELECT", world_enemy)
end

return {
  state = "game",
  {name = "loading a file or entering the game leaves no music handlers", run = function(t)
    local handlers = #Music.getAll()
    beginBattle()
    Game:load()
    Vantora.setState("Game")
    t.eq(#Music.getAll(), handlers)
  end},
  {name = "a hook doesn't keep the object that it is on, and is undone on one that lives", run = function(t)
    local function hookOne()
      local object = Object()
      Utils.hook(object, "update", function() return object end)
      return watch(object)
    end
    t.eq(hookOne()(), false)

    local stays = {say = load("return 'own'")}
    Utils.hook(stays, "say", function() return "hooked" end, true)
    t.eq(#Utils.__MOD_HOOKS, 1)
    Cases.countObjects()
    Utils.undoHooks()
    t.eq(stays.say(), "own")
  end},
  {name = "the enemies of the last battle don't keep it beyond their map", run = function(t)
    beginBattle(Game.world:spawnNPC("tolan", 100, 100))
    local isKept = watch(Game.battle)
    Game:load()
    t.ticks()
    t.eq(isKept(), false)
  end},
  {name = "a map that a script remembers keeps no pictures of its tiles", mod = "example", run = function(t)
    Game.world:loadMap("room1")
    t.ticks(2)
    local layer = Game.stage:getObjects(TileLayer)[1]
    Cases.countObjects()
    local before = Cases.textureKilobytes()
    layer:remove()
    t.ok(Cases.textureKilobytes() < before)
  end},
  {name = "a picture that isn't drawn leaves the device and comes back; one with settings stays", run = function(t)
    local function cornerOf(texture)  -- from beyond its right edge
      local canvas = Draw.pushCanvas(1, 1)
      local width, height = texture:getDimensions()
      Draw.setColor()
      Graphics.draw(texture, Assets.getQuad(width + width // 2, height // 2, 1, 1, width, height))
      Draw.popCanvas()
      return {canvas:getData():getPixel(0, 0)}
    end
    local function idle()
      Cases.setBlind(true)
      t.ticks(21 * t.rate)
      Cases.setBlind(false)
      Cases.countObjects()
      return Cases.textureKilobytes()
    end
    local plain, repeated = Assets.readTexture("icon.png"), Assets.readTexture("icon.png")
    repeated:setWrap("repeat")
    local before = idle()
    local seen = {cornerOf(plain), cornerOf(repeated)}
    t.ok(table.concat(seen[1]) ~= table.concat(seen[2]))
    t.ok(idle() <= before)
    t.eq({cornerOf(plain), cornerOf(repeated)}, seen)
  end},
  {name = "canvases that nobody keeps are collected, though they hardly fill the heap", run = function(t)
    Cases.countObjects()
    local before, most = Cases.textureKilobytes(), 0
    for _ = 1, 300 do  -- 350 MB
      Graphics.newCanvas()
      t.ticks()
      most = math.max(most, Cases.textureKilobytes() - before)
    end
    t.ok(most < 200 * 1024, most .. " KiB at most")
  end},
  {name = "what a mod loaded goes in the tick that leaves it", mod = "example", run = function(t)
    local picture = setmetatable({Assets.getTexture("bullets/smallbullet")}, {__mode = "v"})
    t.ok(picture[1])
    Vantora.returnToMenu()
    t.ticks(2)
    t.eq(picture[1], nil)
    t.reenterMod()
  end},
}
