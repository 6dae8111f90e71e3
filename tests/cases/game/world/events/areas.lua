local rooms = dofile("tests/helpers/rooms.lua")
local object, layer = rooms.object, rooms.layer

return {
  state = "game",
  blind = true,

  {name = "a camera target holds the axes that it locks, and lets go", run = function(t)
    rooms.load("room", {
      layer("objects", {object("cameratarget", 640, 400, {lockx = false, y = 700, time = 0.2}, {height = 200})}),
      layer("markers", {rooms.marker("spawn", 600, 500)}),
    }, {width = 40, height = 40})
    local camera = Game.world.camera
    t.ticks()
    local free = camera.y
    rooms.walk(t, "right", 660)
    t.ticks(8)
    t.eq({camera.x, camera.y}, {660, 700})
    rooms.walk(t, "right", 720)
    t.ticks(8)
    t.eq(camera.y, free)
  end},

  {name = "hidden followers come back, also after a quick change of mind", run = function(t)
    rooms.enter({object("hideparty", 360, 200, {alpha = 0.25}, {width = 200})})
    local follower = Game.world.followers[1]
    local effects = #follower.draw_fx
    rooms.walk(t, "right", 400)
    rooms.walk(t, "left", 336)
    rooms.walk(t, "right", 348)
    t.ticks(15)
    t.eq({#follower.draw_fx, follower:getFX(AlphaFX).alpha}, {effects + 1, 0.25})
    rooms.walk(t, "left", 320)
    t.ticks(15)
    t.eq(#follower.draw_fx, effects)
  end},

  {name = "a slope carries the player to its foot or to a wall, and can't be climbed", run = function(t)
    local function slide(walls)
      local slope = rooms.enter({object("slidearea", 280, 250, {lock = true}, {width = 80, height = 120})}, {layer("collision", walls)})
      local player = Game.world.player
      t.tap("down", 4)
      t.eq({player.state, player.current_slide_area}, {"SLIDE", slope})
      t.waitFor(function() return player.state == "WALK" end, "the end of the slide")
      return player
    end
    t.ok(slide({object("", 300, 340)}).y <= 340)
    local player = slide({})
    t.tap("up", 30)
    t.ok(player.y > 370 and player.state == "WALK")
  end},

  {name = "a slide stands still behind the menu, and still finds the door at its foot", run = function(t)
    rooms.enter({object("slidearea", 280, 250, {}, {width = 80, height = 200}), object("transition", 280, 440, {map = "empty"}, {height = 10})})
    local player = Game.world.player
    t.tap("down", 4)
    t.tap("menu")
    local before = {player.y, Game.world.followers[2].y}
    t.ticks(30)
    t.eq({player.state, player.slide_sound:isPlaying(), player.y, Game.world.followers[2].y}, {"SLIDE", false, table.unpack(before)})
    t.tap("menu")
    t.ticks()
    t.ok(player.slide_sound:isPlaying())
    t.waitFor(function() return Game.world.map.id == "empty" end, "the door")
  end},

  {name = "glass shows under feet, and fades behind them", run = function(t)
    local glass = rooms.enter({object("magicglass", 360, 210, {}, {width = 100, height = 60})})
    Game.world:detachFollowers()
    rooms.walk(t, "right", 376)
    t.eq(glass.tile_alphas, {1, 0})
    rooms.walk(t, "right", 480)
    t.ticks(30)
    t.near(glass.tile_alphas[2], 0.01, 0.01)
  end},

  {name = "flag areas hear only the player, quick-save areas anybody", run = function(t)
    local saver = object("quicksave", 0, 0, {marker = "spawn"})
    rooms.enter({object("setflag", 0, 0, {flag = "never"}), saver, object("npc", 0, 0, {actor = "marvi"}),
      object("setflag", 300, 220, {flag = "never", mapflag = "been", value = false, once = true})})
    Game.quick_save = nil
    t.ticks(2)
    t.eq({Game:getFlag("never"), Game:getFlag("#room:been"), Game.quick_save.spawn_marker}, {nil, false, "spawn"})
    Game.world:loadMap("room")
    t.eq(#Game.world:getEvents("setflag"), 1)
  end},

  {name = "forcefields and toggles follow their flags", run = function(t)
    local wall, sign = object("", 0, 0), object("interactable", 0, 0)
    local field, shown = rooms.enter({object("forcefield", 220, 290, {flag = "!off"}, {width = 200}), sign}, {
      layer("collision", {wall}),
      layer("controllers", {object("toggle", 0, 0, {flag = "off", value = 2, target1 = {id = wall.id}, target2 = {id = sign.id}, target3 = {id = -1}})}),
    })
    local hitbox = Game.world.map:getHitbox(wall.id)
    t.eq({shown.visible, hitbox.collidable, field.dir, field.start_x, field.end_x}, {false, false, "right", 20, 180})
    t.ticks()
    t.eq(field.alpha, 0.5)
    t.tap("down", 30)
    t.ok(Game.world.player.y <= 290)
    t.eq(rooms.talk(t), {"* (It appears to be some kind of forcefield.)"})
    Game.world.map:setFlag("off", 2)
    rooms.walk(t, "down", 360)
    t.eq({field.visible, shown.visible, shown.active, hitbox.collidable}, {false, true, true, true})
    t.fails(function() ToggleController({}) end, 'needs the property "flag"')
  end},

  {name = "the fountain turns white and comes to rest, and lights its room", run = function(t)
    local floor, fountain, shadowless = rooms.enter({object("fountainfloor", 0, 200), object("darkfountain", 320, 200),
      object("npc", 0, 0, {actor = "marvi"})}, {layer("controllers", {object("fountainshadow", 0, 0)})})
    shadowless.no_shadow = true
    t.ticks(3)
    t.eq({floor.fountain, shadowless:getFX("shadow")}, {fountain})
    t.eq({Game.world.player:getFX("shadow"):getHighlight()}, {fountain:getColor()})
    fountain.adjust = 1
    t.ticks(60)
    t.near(fountain.color[3], 1, 0.03)
    fountain.adjust = 2
    t.ticks(51)
    local siner, scroll = fountain.siner, fountain.hscroll
    t.ticks(2)
    t.near(fountain.siner, siner, 1e-9)
    t.near(fountain.hscroll, scroll + 2, 1e-9)
  end},

  {name = "mirrors, outlines and silhouettes show a character again", blind = false, run = function(t)
    -- The rows from the first to the last in which it shows at all, and the colour at its first pixel.
    local function painted(kind, properties, y)
      local overlay = rooms.enter({object(kind, 280, y, properties, {width = 80, height = 160})})
      Game.world:updateChildList()  -- the party of the last map has left
      for _, follower in ipairs(Game.world.followers) do follower.x = 0 end
      local canvas = Draw.pushCanvas(80, 160)
      overlay:draw()
      Draw.popCanvas()
      local pixels, top, bottom, color = canvas:getData()
      for row = 0, 159 do
        for column = 0, 79 do
          if select(4, pixels:getPixel(column, row)) > 0 then
            top, bottom, color = top or y + row, y + row, color or {pixels:getPixel(column, row)}
          end
        end
      end
      return top, bottom, color
    end
    local top, bottom, shade = painted("silhouette", {}, 120)
    t.eq(shade[1], 0)
    t.near(shade[4], 0.5, 0.01)
    local band_top, band_bottom, band = painted("outline", {}, 120)
    t.eq({band_top, band_bottom}, {top - 2, bottom + 2})
    t.near(band[3], select(3, Game.world.player.actor:getColor()), 0.01)

    local drawn = {}
    Utils.hook(Player, "draw", function(original, player)
      table.insert(drawn, player.sprite.texture_path:match("walk/%a+"))
      original(player)
    end)
    t.eq(select(2, painted("mirror", {offset = 4}, 50)), bottom - 2 * 30 + 8)
    Game.world.player:draw()
    t.eq(drawn, {"walk/up", "walk/down"})
  end},
}
