-- The small objects that scenes are made of.

-- A fader's opacity after each tick, in hundredths.
local function fade(fader, ticks)
  local seen = {}
  for _ = 1, ticks do
    fader:update()
    table.insert(seen, math.floor(fader.alpha * 100 + 0.5))
  end
  return seen
end

return {
  { name = "fades cover and uncover the screen, and keep their colour meanwhile", run = function(t)
    local fader, calls, white = Fader(), {}, {1, 1, 1}
    local function call(name) return function() table.insert(calls, name) end end
    fader:fadeOut(call("out"), {speed = 0.1, color = white})
    t.eq(fade(fader, 4), {33, 67, 100, 100}) t.eq(calls, {"out"})
    t.eq(fader.fade_color, white, "also while it rests")
    fader:fadeIn(call("in"))
    t.eq(fade(fader, 1), {67}) t.eq(fader.fade_color, white)
    fader:fadeOut({speed = 0.1}) t.eq(fade(fader, 1), {100})
    t.eq({calls, fader.fade_color}, {{"out"}, {0, 0, 0}}, "the fade that was cut short doesn't call")
    fader.alpha = 0
    local options = {speed = 0.1, alpha = 0.5}
    fader:transition(call("middle"), call("end"), options)
    t.eq(fade(fader, 4), {83, 67, 33, 0}, "turns round within a tick")
    t.eq(calls, {"out", "middle", "end"})
    fader:transition(function() error("broken") end, nil, options)
    t.fails(function() fade(fader, 4) end, "broken")
    t.eq(fade(fader, 3), {67, 33, 0}, "what fails in the dark doesn't leave it dark")
  end },

  { name = "an after-image stays where its object was on the screen, below it", run = function(t)
    local stage, parent = Stage(), Object(100, 0)
    stage:addChild(parent)
    local box = Rectangle(20, 30, 4, 4)
    box.layer, box.scale_x = 5, 2
    parent:addChild(box)
    local image = parent:addChild(AfterImage(box, 1, 0.1))
    t.near(image.layer, 4.999, 1e-9)
    t.ok(AfterImage(parent).layer == 0 and stage:addChild(AfterImage(box)).layer < 0)
    box.visible, box.x, parent.x = false, 0, 300
    local canvas = Draw.pushCanvas()
    stage:draw()
    Draw.popCanvas()
    local data = canvas:getData()
    t.eq({data:getPixel(120, 30)}, {1, 1, 1, 1}) t.eq({data:getPixel(127, 33)}, {1, 1, 1, 1})
    t.eq({data:getPixel(128, 33)}, {0, 0, 0, 0})
    local copy = image:clone()
    for _ = 1, 11 do stage:update() end
    t.ok(image.parent == nil and image.canvas == nil and copy.canvas:getWidth() == 640)
    for _ = 1, 20 do  -- a trail: the memory of those that are gone is used again
      stage:addChild(AfterImage(box, 0.2, 0.1))
      stage:update()
      Draw.pushCanvas(Draw.pushCanvas(20, 20))
      Draw.popCanvas()
      t.eq(Draw.popCanvas(), nil)
      Draw._clearUnusedCanvases()
    end
  end },

  { name = "anchors, callbacks and clones", run = function(t)
    local stage = Stage()
    local parent, log = stage:addChild(Object(0, 0, 100, 40)), {}
    local anchor, child = parent:addChild(Anchor(0.5, 1)), Object(1, 1)
    anchor:addChild(child)
    anchor.x = 77
    t.eq({child:localToScreenPos()}, {51, 41})
    t.fails(function() Anchor(1, 1):localToScreenPos() end, "no Object here")

    local callback = Callback({update = function() table.insert(log, "never") end, update_after = function(self)
      table.insert(log, self.x) end})
    callback:setUpdate(function() table.insert(log, "before") end, true)
    callback.physics.speed_x = 3
    callback:update() t.eq(log, {"before", 3})

    parent.scale_x = 2
    local clone = stage:addChild(FakeClone(parent, 200, 0))
    t.eq({clone:localToScreenPos(1, 0)}, {202, 0})
    for _, copy_transform in ipairs({true, false}) do
      local first, second = FakeClone(parent, 0, 0, copy_transform), FakeClone(parent, 0, 0, copy_transform)
      for _, shown in ipairs({first, second}) do
        first.ref, second.ref = shown, first
        stage:addChild(first)
        t.fails(function() first:fullDraw() end, "FakeClones that show themselves")
        t.fails(function() first:getDebugRectangle() end, "FakeClones that show themselves")
        first:remove()
      end
    end
    parent.visible = false
    stage:update() t.ok(not clone.visible)
    parent:remove()
    stage:update() t.ok(clone.parent == nil)
  end },

  { name = "a number that rises fades and is gone, as its clone is", run = function(t)
    local stage = Stage()
    local text = stage:addChild(HPText("+40", 10, 100))
    local copy = stage:addChild(text:clone())
    text:remove()
    for _ = 1, 8 do stage:update() end
    t.eq({copy.y, copy.alpha}, {60, 1})
    for _ = 1, 10 do stage:update() end
    t.eq({copy.parent, copy.alpha}, {nil, 0})
  end },

  { name = "a heart eases towards its target", run = function(t)
    local soul, places = EasingSoul(0, 0, 10, 0), {}
    for _ = 1, 4 do
      soul:update()
      table.insert(places, soul.x)
    end
    t.eq(places, {5, 7.5, 8.75, 10})
    t.fails(function() soul:moveSoul() end, "Soul moved manually while not in manual movement mode")
    soul.use_parent = true
    soul:setTarget(20, 0)
    soul:update() t.eq(soul.x, 10)
    soul:moveSoul() t.eq(soul.x, 15)
  end },
}
