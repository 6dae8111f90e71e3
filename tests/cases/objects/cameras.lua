-- Cameras: what they follow, and how an object's contents are seen through them. A view is 100 x 100.

local function scene(width, height)
  local stage = Stage()
  local world = stage:addChild(Object(0, 0, width or 1000, height or 1000))
  local hero = world:addChild(Object(200, 300, 20, 20))
  world.camera = Camera(world, 0, 0, 100, 100)
  world.camera.target = hero
  return world.camera, hero, world, stage
end

local function after(camera, ticks)
  for _ = 1, ticks or 1 do camera:update() end
  return {math.floor(camera.x * 100 + 0.5) / 100, math.floor(camera.y * 100 + 0.5) / 100}
end

return {
  { name = "a camera follows its target within the bounds", run = function(t)
    local camera, hero, world, stage = scene()
    t.eq(after(camera), {210, 310}, "the middle of the target")
    stage:update() t.eq(camera.x, 210)
    hero:setPosition(0, 990)
    t.eq(after(camera), {50, 950})
    camera:setZoom(2) t.eq(after(camera), {25, 975})
    camera:setBounds(100, 100, 20, 20) t.eq(after(camera), {125, 125}, "bounds smaller than the view: their corner")
    camera:setBounds() camera:setZoom()
    camera:setAttached(true, false)
    hero:setPosition(500, 500) t.eq(after(camera), {510, 125})
    hero:remove() t.eq(after(camera), {510, 125})
    camera.target_getter = function() return world end
    t.eq(after(camera), {500, 125})
    camera:setAttached(false) t.eq(camera.state, "STATIC")
    local free = Camera(nil, -500, 0, 100, 100, false)
    t.eq(after(free), {-500, 0})
  end },

  { name = "pans travel, arrive and call back", run = function(t)
    local camera, calls = scene(), 0
    local function count() calls = calls + 1 end
    after(camera)
    t.ok(camera:panTo(310, nil, 0.1, "linear", count))
    t.eq(after(camera), {243.33, 310}) t.eq(camera.state, "PAN")
    t.eq(after(camera, 2), {310, 310})
    t.eq({calls, camera.state, camera.pan_target}, {1, "STATIC", nil})
    t.ok(camera:panToSpeed(313, 314, 4, count))
    t.eq(after(camera), {312.4, 313.2}) t.eq(after(camera), {313, 314}) t.eq(calls, 2)
    camera:setAttached(true)
    t.ok(not camera:panToSpeed(313, 314, 4, count)) t.eq({calls, camera.state}, {3, "ATTACHED"})
    t.ok(not camera:panTo(5000, 314, 0, "linear", count))
    t.eq({camera.x, calls, camera.state}, {950, 4, "STATIC"}, "at once, and within the bounds")
    t.fails(function() camera:panTo(1, 2) end, "needs a time")
  end },

  { name = "modifiers blend in and out", run = function(t)
    local camera, hero = scene()
    after(camera)
    camera:setModifier("y", 320, 4)
    hero.x = 300
    t.eq(after(camera), {310, 314}, "the other axis follows at once") t.eq(after(camera, 2), {310, 320})
    t.eq(camera.mods.y.state, "ACTIVE")
    camera:setModifier("ox", 30, true) t.eq(after(camera), {340, 320})
    camera:setModifier("y", nil, 8) t.eq(after(camera), {340, 312}) t.eq(after(camera), {340, 310})
    t.eq(camera.mods.y.state, "INACTIVE")
    camera:setModifier("bounds", {0, 0, 200, 200}, "instant") t.eq(after(camera), {150, 150})
    camera:resetModifiers(true) t.eq(after(camera), {310, 310})
    camera:setModifier("x", 400, 0.25, "time")
    t.eq(after(camera, 7)[1], 394) t.eq(after(camera)[1], 400)
  end },

  { name = "what an object shows through its camera", run = function(t)
    local camera, hero, world = scene()
    local function seen(object) local x, y = object:localToScreenPos() return {x, y} end
    after(camera) t.eq(seen(hero), {40, 40})
    camera:setZoom(2) after(camera) t.eq(seen(hero), {30, 30})
    camera:setZoom() after(camera)
    camera:shake(4) t.eq(seen(hero), {36, 36})
    after(camera) t.eq(seen(hero), {43, 43})
    after(camera, 3) t.eq({seen(hero), camera.shake_x}, {{40, 40}, 0})
    local sky = world:addChild(Object(10, 10))
    for _, case in ipairs({{0, 10}, {0.5, -70}, {1, -150}}) do
      sky:setParallax(case[1])
      t.eq(seen(sky)[1], case[2], "parallax " .. case[1])
    end
    sky:setParallax(0.5) sky:setParallaxOrigin(210, 310) t.eq(seen(sky), {-150, -250})
  end },
}
