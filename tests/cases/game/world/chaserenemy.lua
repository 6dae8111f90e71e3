local function chaser(x, y, properties) return Game.world:spawnObject(ChaserEnemy("pellam", x, y, properties)) end

local function marker(name, x, y) Game.world.map.markers[name] = {center_x = x, center_y = y} end

-- An enemy that the chasers above stand for.
local function registerEnemy()
  local Double, super = Class(EnemyBattler, "double")
  function Double:init()
    super.init(self)
    self.name = "Double"
    self:setActor("pellam")
  end
  Registry.registerEnemy("double", Double)
end

return {
  state = "game", blind = true,

  {name = "it sees the player only nearby, with nothing between, and if it may chase", run = function(t)
    table.insert(Game.world.map.enemy_collision, Hitbox(Game.world, 380, 200, 10, 80))
    local calm, far = chaser(200, 240), chaser(90, 240, {chase = true})
    local hidden, near = chaser(460, 240, {chase = true}), chaser(150, 240, {chase = true})
    t.ticks()
    t.eq({calm.alert_icon, far.alert_icon, hidden.alert_icon}, {})
    t.eq(t.waitFor(function() return near.chasing end), 19)
    t.ticks(2)
    t.eq({near.x, near.noclip, near.facing}, {168, false, "right"})
  end},

  {name = "each type of chase has its speed", run = function(t)
    Game.world.player.x = 5000
    local linear = chaser(0, 240, {chasing = true, chaseaccel = 2, chasemax = 12})
    local growing = chaser(0, 240, {chasing = true, chasetype = "multiplier", chaseaccel = 1.1})
    local fleeing, unknown = chaser(0, 240, {chasing = true, chasetype = "flee"}), chaser(0, 240, {chasing = true, chasetype = "own"})
    t.ticks(4)
    t.eq({linear.x, fleeing.x, unknown.x, unknown.chase_type}, {11 + 13 * 3, -36, 0, "own"})
    t.near(growing.chase_speed, 9 * 1.1 ^ 4, 1e-9)
    Game.world:startCutscene(function(cutscene) cutscene:wait(1) end)
    t.ticks(4)
    t.eq(fleeing.x, -36, "in a cutscene")
  end},

  {name = "it wanders from marker to marker, and stands still without any", run = function(t)
    marker("a", 60, 40)
    marker("b", 80, 40)
    local lost = chaser(40, 40, {pacetype = "randomwander"})
    for returns, want in pairs({[true] = {60, 40, 80, 40, 60}, [false] = {60, 80, 40, 60, 80}}) do
      local enemy = chaser(40, 40, {pacetype = "wander", marker1 = "a", marker2 = "b", pacereturn = returns, paceinterval = 3})
      for _, x in ipairs(want) do
        t.waitFor(function() return enemy.wandering end)
        t.waitFor(function() return not enemy.wandering end)
        t.near(enemy.x, x, 1e-6)
      end
    end
    t.eq({lost.x, lost.y}, {40, 40})
  end},

  {name = "it swings, circles closed paths, and turns at the ends of open ones", run = function(t)
    Game.world.map.paths.line = {shape = "line", points = {{x = 0, y = 40}, {x = 120, y = 40}}, length = 120, closed = false}
    Game.world.map.paths.ring = {shape = "ellipse", x = 100, y = 100, rx = 50, ry = 20, length = 120, closed = true}
    local swinging = chaser(100, 40, {pacetype = "horizontalswing", swinglength = 100, path = "missing"})
    local pacing, circling = chaser(0, 0, {path = "line"}), chaser(0, 0, {path = "ring", progress = 1.25})
    t.near(circling.y, 120, 1e-3)
    t.ticks(10)
    t.near(swinging.x, 100 + 50 * math.sin(10 / 24), 1e-6)
    t.near(pacing.x, 60, 1e-3)
    t.near(circling.y, 80, 1e-3)
    t.ticks(15)
    t.eq({pacing.reverse_progress, pacing.facing}, {true, "left"})
  end},

  {name = "an enemy that is fought once stays away, with a uid or without", run = function(t)
    local function enemy(id, properties)
      properties.actor = "pellam"
      return {id = id, name = "enemy", x = 40 * id, y = 40, properties = properties}
    end
    local objects = {enemy(1, {once = true}), enemy(2, {once = true, uid = "guard"}), enemy(3, {})}
    local cave = {id = "cave", layers = {{type = "objectgroup", name = "objects", objects = objects}}}
    Game.world:loadMap(cave)
    t.eq(#Game.world:getEvents("enemy"), 3)
    for _, fought in ipairs(Game.stage:getObjects(ChaserEnemy)) do fought:onEncounterEnd() end
    Game.world:loadMap(cave)
    t.eq(Game.world:getEvents("enemy"), {Game.world:getEvent(3)})
  end},

  {name = "a touch that finds no enemy starts nothing", run = function(t)
    local enemy = chaser(320, 240)
    t.ticks(30)
    t.eq({enemy.encountered, Game.lock_movement, Game.state}, {true, false, "OVERWORLD"})
  end},

  {name = "a touch as a scene with a fight begins waits for the scene's end", run = function(t)
    registerEnemy()
    local fights = 0
    Utils.hook(Game, "encounter", function(orig, ...)
      fights = fights + 1
      orig(...)
    end)
    local function win()
      t.waitFor(function() return Game.battle and Game.battle.state == "ACTIONSELECT" end, "battle " .. fights)
      Game.battle:setState("VICTORY")
      t.waitFor(function() return not Game.battle end, "its end", "confirm")
    end
    chaser(330, 240, {enemy = "double"})
    Game.world:spawnObject(Script(300, 200, {80, 80}, {cutscene = function(cutscene)
      local encounter = Encounter()
      encounter:addEnemy("double")
      cutscene:wait(0.5)
      cutscene:startEncounter(encounter)
      cutscene:wait(1)
    end}))
    win()
    t.ticks(20)
    t.eq({fights, Game.world:hasCutscene()}, {1, true})
    win()
    t.ticks()
    t.eq({fights, Game.lock_movement, Game.world.encountering_enemy}, {2, false, false})
  end},

  {name = "a fight waits for the menu that opens as the scene before it ends", run = function(t)
    registerEnemy()
    chaser(330, 240, {enemy = "double"})
    t.ticks()
    Game.world:startCutscene(function(cutscene) cutscene:wait(1) end)
    t.waitFor(function() return not Game.world:hasCutscene() end, "the scene's end")
    t.tap("menu", 5)
    t.eq({Game.world.state, Game.battle}, {"MENU"})
    t.tap("menu", 2)
    t.ok(Game.battle)
  end},

  {name = "a touch in a doorway is over in the next room", run = function(t)
    registerEnemy()
    chaser(330, 240, {enemy = "double"})
    t.ticks()
    t.eq(Game.lock_movement, true)
    Game.world:mapTransition("empty")
    t.waitFor(function() return Game.world.state == "GAMEPLAY" end, "the next room")
    t.eq({Game.lock_movement, Game.world.encountering_enemy}, {false, false})
    t.ticks(30)
    t.eq(Game.battle, nil)
  end},

  {name = "a touch sounds the horn, and the whole group shares the battle's outcome", run = function(t)
    registerEnemy()
    local touched = chaser(330, 240, {enemy = "double", group = "pack", once = true})
    local mate, stranger = chaser(50, 50, {group = "pack"}), chaser(90, 50)
    touched.unique_id = "boss"
    t.ticks()
    t.eq({Game.lock_movement, stranger:isActive(), touched.sprite.aura}, {true, false, false})
    t.near(t.waitFor(function() return Game.battle end), 20, 1)
    t.eq({touched.visible, mate.visible, stranger.visible, Game.lock_movement}, {false, false, true, false})

    t.waitFor(function() return Game.battle.state == "ACTIONSELECT" end)
    Game.battle.enemies[1]:freeze()
    Game.battle:setState("VICTORY")
    t.waitFor(function() return not Game.battle end, "the end of the battle", "confirm")
    t.ticks()
    t.eq({touched.parent, mate.parent, stranger.parent, Game:getFlag("boss:dont_load")}, {nil, nil, Game.world, true})

    local statues = Game.stage:getObjects(FrozenEnemy)
    t.eq({#statues, statues[1].x, statues[1].sprite.frozen, statues[1].solid}, {1, 330, true, false})
    Game.world.player:setFacing("right")
    t.waitFor(function() return Game.world:isTextboxOpen() end, "the statue's text", "confirm")
    t.ok(Game.world.cutscene.textbox:getText():find("frozen solid"))
  end},
}
