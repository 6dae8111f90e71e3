-- Draw's stacks, and what its functions leave on a canvas.
local common = dofile("tests/helpers/common.lua")

local function near(t, got, want, what)
  for i = 1, 4 do t.near(got[i], want[i], 0.01, what + ", part " + i) end
end
local function pixel(canvas, x, y) return {canvas:getData():getPixel(x, y)} end

-- Where the drawn part of a canvas begins and how large it is.
local function extent(canvas)
  local data = canvas:getData()
  local left, top, right, bottom = math.huge, math.huge, -1, -1
  for y = 0, data:getHeight() - 1 do
    for x = 0, data:getWidth() - 1 do
      if select(4, data:getPixel(x, y)) > 0 then
        left, top, right, bottom = math.min(left, x), math.min(top, y), math.max(right, x), math.max(bottom, y)
      end
    end
  end
  return right < 0 and {} or {left, top, right - left + 1, bottom - top + 1}
end

return {
  {name = "colours: what is missing is 1", run = function(t)
    for _, case in ipairs({
      {{}, {1, 1, 1, 1}}, {{0.5}, {0.5, 1, 1, 1}}, {{0, 0, 0}, {0, 0, 0, 1}}, {{{1, 0, 0}}, {1, 0, 0, 1}},
      {{{1, 0, 0, 0.5}, 0.5}, {1, 0, 0, 0.25}}, {{{}}, {1, 1, 1, 1}}, {{{0, 0, 0}, 0.5}, {0, 0, 0, 0.5}},
    }) do
      Draw.setColor(table.unpack(case[1]))
      t.eq({Graphics.getColor()}, case[2])
    end
    t.fails(function() Draw.setColor("red") end, "numbers from 0 to 1")
  end},

  {name = "a script that draws a picture which isn't there is told so, once", run = function(t)
    local explosion = Explosion(0, 0)
    explosion.frames = {}
    local function warnings()
      return Utils.filter(t.log(), function(line) return line:find("Draw.draw gets nil", 1, true) end)
    end
    Explosion.draw(explosion)
    t.eq(warnings(), {}, "the engine draws nothing")
    for _ = 1, 3 do Draw.draw(Assets.getTexture("player/hart"), 20, 20) end
    t.eq(#warnings(), 1)
    t.ok(warnings()[1]:find("services.lua:%d+: "))
  end},

  {name = "canvases come from a pool, and back once they are unlocked", run = function(t)
    local outer = Draw.pushCanvas(320, 240)
    local inner = Draw.pushCanvas(320, 240)
    t.ok(outer ~= inner)
    t.eq({inner:getDimensions()}, {320, 240})
    t.ok(Draw.popCanvas() == outer, "the target before")
    t.ok(Draw.pushCanvas(320, 240) == inner)
    Draw.popCanvas(true)
    local third = Draw.pushCanvas(320, 240)
    t.ok(third ~= inner and third ~= outer, "one that was kept is nobody else's")
    Draw.popCanvas()
    Draw.unlockCanvas(inner)
    Draw.unlockCanvas(nil)
    Draw.pushCanvasLocks()
    t.ok(Draw.pushCanvas(320, 240) == inner)
    Draw.popCanvas(true)
    Draw.popCanvasLocks()
    t.ok(Draw.pushCanvas(320, 240) == inner, "locks are taken back")
    Draw.popCanvas()
    Draw.popCanvas()
    t.ticks(2)
    Draw.pushCanvas(320, 240)
    t.ok(Graphics.getCanvas() ~= inner and Graphics.getCanvas() ~= outer, "unused ones are gone after a frame")
    Draw.popCanvas()
    t.eq({Draw.pushCanvas({}):getDimensions()}, {640, 480})
    Draw.popCanvas()
    t.fails(Draw.popCanvasLocks, "pushCanvasLocks")
    t.fails(function() Draw.pushCanvas(Graphics.newQuad(0, 0, 1, 1, 1, 1)) end, "a canvas is needed")
  end},

  {name = "a pooled canvas is cleared, a given one keeps its picture, and the transform is put aside", run = function(t)
    Graphics.push()
    Graphics.translate(3, 0)
    local function dot(...)
      local canvas = Draw.pushCanvas(...)
      Draw.setColor() Draw.rectangle("fill", 0, 0, 1, 1)
      Draw.popCanvas()
      return extent(canvas)
    end
    t.eq(dot(8, 8), {0, 0, 1, 1})
    t.eq(dot(8, 8, {keep_transform = true}), {3, 0, 1, 1})
    t.eq(dot(8, 8, {clear = false}), {0, 0, 4, 1})
    local own = Graphics.newCanvas(8, 8)
    t.eq(dot(own), {0, 0, 1, 1})
    t.eq(dot(own, {keep_transform = true}), {0, 0, 4, 1})
    t.eq(dot(own, {clear = true}), {0, 0, 1, 1})
    Draw.pushScissor()
    Draw.scissor(100, 100, 5, 5)
    Draw.pushCanvas(own, {clear = true}) Draw.popCanvas()
    Draw.popScissor()
    t.eq(extent(own), {}, "a scissor doesn't keep a canvas from being cleared")
    t.eq({Graphics.transformPoint(0, 0)}, {3, 0})
    Graphics.pop()
  end},

  {name = "scissors narrow each other, in the current coordinates", run = function(t)
    Graphics.push()
    Draw.pushScissor()
    Draw.scissorPoints(nil, 100)
    t.eq({Graphics.getScissor()}, {0, 100, 640, 380})
    Draw.pushScissor()
    Graphics.translate(600, 50) Graphics.scale(2)
    Draw.scissor(0, 0, 100, 50)
    t.eq({Graphics.getScissor()}, {600, 100, 40, 50}, "clamped to the screen, with the one before")
    t.eq({Draw.getScissor()}, {0, 25, 20, 25})
    Draw.popScissor()
    t.eq({Graphics.getScissor()}, {0, 100, 640, 380})
    Draw.popScissor()
    t.eq({Graphics.getScissor()}, {})
    Graphics.pop()
    t.fails(Draw.popScissor, "pushScissor")
  end},

  {name = "shaders by name, with inputs that may be functions", run = function(t)
    local canvas = Draw.pushCanvas(2, 2)
    local shader = Draw.pushShader("AddColor", {inputcolor = {1, 0, 0}, amount = function() return 0.5 end})
    t.ok(shader == Vantora.Shaders.AddColor and Graphics.getShader() == shader)
    Draw.setColor() Draw.rectangle("fill", 0, 0, 2, 2)
    Draw.popShader()
    t.eq(Graphics.getShader(), nil)
    Draw.popShader()
    Draw.popCanvas()
    near(t, pixel(canvas, 0, 0), {1, 0.5, 0.5, 1}, "half way to red")
    t.fails(function() Draw.pushShader("AddColour", {}) end, 'no built-in shader "AddColour"')
    t.fails(function() Draw.pushShader("Mask") end, "inputs")
    t.eq(Graphics.getShader(), nil)
  end},

  {name = "the transform stack", run = function(t)
    Graphics.push()
    local T = Transform(1, 2)
    Graphics.replaceTransform(T)
    Graphics.translate(5, 5)
    t.eq({T:transformPoint(0, 0)}, {6, 7}, "it is the transform itself")
    Graphics.push("all")
    Draw.setColor(1, 0, 0)
    Graphics.rotate(1) Graphics.scale(2)
    Graphics.pop()
    t.eq({Graphics.getColor()}, {1, 0, 0, 1}, "only the transform is saved")
    t.eq({T:transformPoint(1, 0)}, {7, 7}, "a saved one isn't touched")
    Graphics.getTransformRef():scale(2)
    t.eq({Graphics.transformPoint(1, 1)}, {8, 9})
    t.eq({Graphics.inverseTransformPoint(8, 9)}, {1, 1})
    local copy = Graphics.getTransform():translate(100, 0)
    t.eq({Graphics.transformPoint(1, 1)}, {8, 9})
    Graphics.push() Graphics.push()
    Draw.pushScissor()
    Graphics.setScissor(1, 1, 1, 1)
    Graphics.reset()
    t.eq({Graphics.transformPoint(1, 1)}, {1, 1})
    t.eq({Graphics.getScissor()}, {})
    t.fails(Graphics.pop, "push")
    t.fails(Draw.popScissor, "pushScissor")
  end},

  {name = "tiles cover the screen, also a turned one", run = function(t)
    local tile = Draw.pushCanvas(64, 64)
    Draw.setColor() Draw.rectangle("fill", 0, 0, 64, 64)
    Draw.popCanvas(true)
    local count = 0
    Utils.hook(Draw, "draw", function(orig, ...) count = count + 1 return orig(...) end)
    local canvas = Draw.pushCanvas()
    for _, case in ipairs({{{false, false}, 0, 0}, {{true, true}, 80, 640}, {{true, false}, 10, 640}, {{false, true}, 8, 64},
      {{true, true, 10, 10}, 11 * 9, 640}, {{true, true, 300, 200, 0.5}, nil, 640}}) do
      count = 0
      Graphics.clear()
      Draw.drawWrapped(tile, table.unpack(case[1]))
      t.eq(count, case[2] or count)
      t.eq(extent(canvas)[3] or 0, case[3])
      if case[1][5] then
        local data = canvas:getData()
        for _, corner in ipairs({{0, 0}, {639, 0}, {0, 479}, {639, 479}}) do t.eq(select(4, data:getPixel(corner[1], corner[2])), 1) end
      end
    end
    Draw.popCanvas()
    Draw.unlockCanvas(tile)
  end},

  {name = "parts, stripes and a captured object", run = function(t)
    local canvas = Draw.pushCanvas(40, 40)
    Draw.setColor()
    Draw.rectangle("fill", 10, 10, 10, 10) Draw.rectangle("dotted", 0, 0, 40, 40)
    Draw.popCanvas(true)
    local target = Draw.pushCanvas(80, 80)
    Draw.drawCanvasPart(canvas, 5, 5, 15, 15, 10, 10, 0, 2)
    Draw.popCanvas()
    t.eq(extent(target), {5, 5, 10, 10})
    target = Draw.pushCanvas(80, 80)
    Draw.rectangle("stripes", 20, 20, 30, 30)
    Draw.popCanvas()
    t.eq(extent(target), {20, 20, 30, 30})
    t.eq({select(4, target:getData():getPixel(23, 24)), select(4, target:getData():getPixel(27, 24))}, {1, 0})

    local object = Object(100, 100, 6, 4)
    object.draw = function() Draw.rectangle("fill", 0, 0, 6, 4) end
    local captured = Draw.captureObject(object, nil, false, 2, 3)
    t.eq({captured:getDimensions()}, {10, 10})
    t.eq(extent(captured), {2, 3, 6, 4})
    t.fails(function() Draw.captureObject(object, "all") end, "No draw mode: all")
    Draw.unlockCanvas(captured) Draw.unlockCanvas(canvas)
  end},

  {name = "text with shadows, outlines and alignments", run = function(t)
    common.load(t, "", "fonts", "")
    local font = Assets.getFont("main", 16)
    Graphics.setFont(font)
    local printed = {}
    for _, name in ipairs({"print", "printf"}) do
      Utils.hook(Graphics, name, function(orig, text, x, y, ...)
        table.insert(printed, {text, x, y, {Graphics.getColor()}})
        return orig(text, x, y, ...)
      end)
    end
    local width = font:getWidth("ab")
    Draw.setColor()
    Draw.printAlign("ab\n\nab", 0, 0)
    Draw.printAlign("ab", 100, 0, "right", 0, 2)
    Draw.printAlign(12, 100, 0, {align = "center", line_offset = 3})
    local white, black = {1, 1, 1, 1}, {0, 0, 0, 1}
    t.eq(printed, {{"ab", 0, 0, white}, {"ab", 0, font:getHeight(), white}, {"ab", 100 - 2 * width, 0, white},
      {"12", 100 - font:getWidth("12") / 2, 0, white}})
    printed = {}
    Draw.setColor(1, 1, 1, 0.5)
    Draw.printShadow("ab", 10, 20)
    t.eq(printed, {{"ab", 12, 22, black}, {"ab", 10, 20, {1, 1, 1, 0.5}}})
    t.eq({Graphics.getColor()}, {1, 1, 1, 0.5})
    printed = {}
    Graphics.printfOutline("ab", 10, 20, 2)
    t.eq({#printed, printed[1], printed[25]}, {25, {"ab", 8, 18, black}, {"ab", 10, 20, {1, 1, 1, 0.5}}})
  end},
}
