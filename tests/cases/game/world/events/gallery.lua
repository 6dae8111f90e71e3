-- One long corridor with every kind of event, walked from end to end with keys, saved and loaded.
local rooms = dofile("tests/helpers/rooms.lua")
local object, layer, walk, talk = rooms.object, rooms.layer, rooms.walk, rooms.talk

local function build()
  local Guard, super = Class(EnemyBattler, "guard")
  function Guard:init()
    super.init(self)
    self.name, self.mercy = "Guard", 100
    self:setActor("pellam")
  end
  Registry.registerEnemy("guard", Guard)

  local bars = object("", 1400, 0, {}, {height = 480})
  local function area(kind, x, width, properties) return object(kind, x, 140, properties, {width = width, height = 160}) end
  rooms.register("gallery", {
    layer("objects_floor", {
      object("fountainfloor", 1900, 200, {}, {width = 500, height = 280}),
      object("darkfountain", 2140, 200),
      object("mirror", 640, 80, {opacity = 0.8}, {width = 160, height = 140}),
      area("magicglass", 940, 120),
      object("tilebutton", 1100, 282, {blocks = true, group = "gate", once = true, flag = "open"}),
      object("tilebutton", 1200, 220, {keepdown = true, group = "gate", once = true, flag = "open"}),
      object("slidearea", 1760, 260, {}, {width = 80, height = 100}),
    }),
    layer("objects", {
      object("interactable", 100, 242, {text = "* A plaque."}),
      object("sprite", 104, 250, {texture = "player/heart"}),
      object("npc", 180, 280, {actor = "carrow", text = "* Welcome.", turn = true}, {height = 0}),
      object("chest", 260, 242, {item = "royalpin"}),
      object("cybertrash", 340, 270, {money = 20}),
      object("savepoint", 420, 242, {text = "* It shines."}),
      object("warpdoor", 540, 200, {map1 = "empty"}),
      object("pushblock", 1100, 242, {lock = true}),
      object("forcefield", 1320, 120, {flag = "!open", visible = true}, {height = 220}),
      area("script", 1460, 20, {setflag = "scripted"}),
      area("setflag", 1500, 20, {flag = "passed", once = true}),
      area("quicksave", 1540, 20),
      area("hideparty", 1580, 100),
      area("cameratarget", 1580, 100, {x = 1700}),
      object("enemy", 2240, 280, {actor = "pellam", enemy = "guard", once = true}, {height = 0}),
      object("transition", 2380, 0, {map = "empty", x = 320, y = 240}, {height = 480}),
    }, {properties = {spawn = true}}),
    layer("objects_over", {area("outline", 700, 100), area("silhouette", 800, 100)}),
    layer("collision", {bars}),
    layer("controllers", {object("toggle", 0, 0, {flag = "!open", target = {id = bars.id}})}),
    layer("markers", {rooms.marker("spawn", 40, 240)}),
  }, {width = 60, backgroundcolor = {70, 60, 100}})
  Game.world:loadMap("gallery")
end

local function faceBelow(t, x)
  walk(t, "right", x)
  t.tap("down")
end

return {
  state = "game",
  blind = true,

  {name = "every kind is walked, and the puzzle stays solved through a save", run = function(t)
    build()
    for _, stop in ipairs({{120, 1}, {200, 1}, {280, 2}, {360, 3}, {440, 1}}) do
      faceBelow(t, stop[1])
      t.eq(#talk(t), stop[2], "pages at " .. stop[1])
      if Game.world.menu then Game.world:closeMenu() end
      walk(t, "up", 236)
    end
    t.picture("gallery_people")
    walk(t, "right", 820)
    t.picture("gallery_overlays")
    walk(t, "right", 1020)
    t.picture("gallery_glass")

    faceBelow(t, 1120)
    talk(t)
    t.ticks(8)
    t.eq(Game:getFlag("open"), false)
    t.picture("gallery_puzzle")
    walk(t, "right", 1640)
    t.eq({Game:getFlag("open"), Game:getFlag("scripted"), Game:getFlag("passed")}, {true, true, true})

    Vantora.saveGame(1, Game:save(1280, 240))
    Game.flags = {}
    Vantora.loadGame(1)
    t.ticks(2)
    t.eq({Game.world:getEvent("chest").sprite.frame, Game.money, Game.world:getEvent("setflag"), Game.world:getEvent("script")}, {2, 20})
    walk(t, "right", 1800)
    walk(t, "down", 380)
    t.waitFor(function() return Game.world.player.state == "WALK" end, "the foot of the slope")
    walk(t, "right", 1880)
    walk(t, "up", 280)
    Game.world.controller_parent:addChild(FountainShadowController())
    walk(t, "right", 2160)
    t.picture("gallery_fountain")
    t.press("right")
    t.waitFor(function() return Game.battle end, "the guard's battle")
    t.release("right")
    t.waitFor(function() return Game.battle.state == "ACTIONSELECT" end, "the first choice")
    for _, key in ipairs({"left", "left", "confirm", "confirm"}) do t.tap(key) end  -- spare
    t.waitFor(function() return not Game.battle end, "the guard is spared", "confirm")
    t.ticks(2)
    t.eq(Game.stage:getObjects(ChaserEnemy), {})
    t.press("right")
    t.waitFor(function() return Game.world.map.id == "empty" end, "the way out")
  end},
}
