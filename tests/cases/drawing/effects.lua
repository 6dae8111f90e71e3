-- Draw effects, by the pixels that they leave on the screen and by the canvases that they take.

-- A white box on a stage, with what `draw` would put on the screen.
local function box(x, y, width, height)
  local stage = Stage(0, 0, 640, 480)
  local object = Object(x or 10, y or 10, width or 10, height or 10)
  object.draw = function(self)
    Draw.rectangle("fill", 0, 0, self.width, self.height)
    Object.draw(self)
  end
  stage:addChild(object)
  return object, stage
end

local function shown(stage, background)
  local canvas = Draw.pushCanvas()
  Graphics.clear(background or {0, 0, 0, 1})
  stage:fullDraw()
  Draw.popCanvas()
  return canvas:getData()
end

-- Which kind of picture stands along a row: letters for colours.
local names = {["0,0,0"] = ".", ["1,1,1"] = "w", ["1,0,0"] = "r", ["0,1,0"] = "g", ["0,0,1"] = "b"}
local function row(data, y, from, to)
  local text = ""
  for x = from, to do
    local r, g, b = data:getPixel(x, y)
    text = text + (names[("%.2g,%.2g,%.2g"):format(r, g, b)] or "?")
  end
  return text
end

local function counted(draw)  -- how many canvases it takes
  local count = 0
  Utils.hook(Draw, "pushCanvas", function(orig, ...) count = count + 1 return orig(...) end)
  draw()
  return count
end

return {
  {name = "effects in their neutral state cost nothing", run = function(t)
    local object, stage = box()
    local off = AlphaFX(0.5)
    off.active = false
    for _, fx in ipairs({AlphaFX(), RecolorFX(), ColorMaskFX({1, 0, 0}, 0), ShadowFX(0), OutlineFX({1, 0, 0}, {amount = 0}),
      BattleOutlineFX(), off}) do object:addFX(fx) end
    t.eq({object:shouldProcessDrawFX()}, {false, false, false})
    t.eq(counted(function() shown(stage) end), 1)
  end},

  {name = "their order: by themselves first, then by priority, then as they were added", run = function(t)
    local object, stage = box()
    local log = {}
    local function fx(name, priority, transformed)
      local effect = FXBase(priority)
      effect.transformed = transformed or false
      effect.draw = function(self, texture, owner)
        table.insert(log, name)
        t.ok(owner == object)
        FXBase.draw(self, texture, owner)
      end
      return object:addFX(effect, name)
    end
    fx("a", 0) fx("b", 5) fx("c", 0) fx("d", 5, true) fx("e", 9, true) fx("f")
    t.eq(row(shown(stage), 12, 8, 21), "..wwwwwwwwww..")
    t.eq(log, {"e", "d", "b", "a", "c", "f"})
    t.eq(object:getFX(FXBase).id, "e")
    t.eq(object:getFX("c").id, "c")
    t.eq({object:getFX("x"), object:getFX(nil), object:removeFX(nil)}, {})
    local stray = fx("g")
    Object():addFX(stray)
    t.ok(object:removeFX(stray) == stray and stray.parent ~= nil)
    t.eq(#object.draw_fx, 6)
    local copy = object:clone()
    t.ok(copy.draw_fx[1] ~= object.draw_fx[1] and copy.draw_fx[1].parent == copy)
  end},

  {name = "what each of them draws", run = function(t)
    local shape = Object(12, 0, 3, 480)
    shape.draw = function() Draw.rectangle("fill", 0, 0, 3, 480) end
    shape.visible = false
    local half = {from = {1, 0, 0}, to = {0, 0, 1}}
    local inverted = MaskFX(function() return shape end)
    inverted.inverted = true
    local empty = MaskFX(function() end)
    for _, case in ipairs({  -- row 12 from 8 to 21; the box goes from 10 to 19
      {"none", nil, "..wwwwwwwwww.."},
      {"outline", OutlineFX({1, 0, 0}), ".rwwwwwwwwwwr."},
      {"cutout", OutlineFX({1, 0, 0}, {cutout = true, thickness = 2}), "rr..........rr"},
      {"recolor", RecolorFX(0, 1, 0), "..gggggggggg.."},
      {"color mask", ColorMaskFX({0, 0, 1}), "..bbbbbbbbbb.."},
      {"scissor", ScissorFX(2, 0, 3, 5), "....www......."},
      {"mask", MaskFX(shape), "....www......."},
      {"inverted", inverted, "..ww...wwwww.."},
      {"empty mask", empty, ".............."},
      {"gradient", GradientFX(half.from, half.to, 1, 0, {0, 0, 1, 1}), "..bbbbbbbbbb.."},
      {"shadow", ShadowFX(1, {1, 0, 0, 1}), ".............."},
    }) do
      local object, stage = box()
      stage:addChild(shape)
      if case[2] then object:addFX(case[2]) end
      t.eq(row(shown(stage), 12, 8, 21), case[3], case[1])
      if case[1] == "shadow" then t.eq(row(shown(stage), 11, 8, 21), "..rrrrrrrrrr..") end
    end
    t.eq(half.from[4], 1)
    local object, stage = box()
    object:addFX(AlphaFX(0.5))
    t.near(shown(stage):getPixel(12, 12), 0.5, 0.01)
    object:removeFX(AlphaFX)
    object:addFX(ShadowFX(0.5))
    t.near(shown(stage, {1, 1, 1}):getPixel(12, 22), 0.5, 0.01, "its reflection")
  end},

  {name = "objects that mask each other show what they share", run = function(t)
    local left, stage = box()
    local holder = stage:addChild(Object())
    local right = holder:addChild(Rectangle(14, 10, 10, 10))
    left:setParent(holder)
    left:addFX(MaskFX(right))
    right:addFX(MaskFX(left))
    t.eq(row(shown(stage), 12, 8, 25), "......wwwwww......")
    left:removeFX(MaskFX)
    left:addFX(MaskFX(holder))
    t.eq(row(shown(stage), 12, 8, 25), "..wwwwwwwwww......", "the one that holds it")
  end},

  {name = "effects by themselves are moved and turned with the object, and heed no scissor of its parent", run = function(t)
    local object, stage = box(100, 50)
    object:setOrigin(0.5, 0.5)
    object.rotation = math.pi / 2
    local own = Graphics.newShader([[
      vec4 pixel(vec2 uv, vec4 color) {
        vec4 shown = texture(picture, uv);
        return vec4(uv.x < 0.5 ? 1.0 : 0.0, uv.x < 0.5 ? 0.0 : 1.0, 0.0, 1.0) * shown.a;
      }]])
    object:addFX(ShaderFX(own, {}, 1))
    t.ok(object.draw_fx[1].transformed == true)
    local data = shown(stage)
    t.eq({row(data, 47, 93, 106), row(data, 52, 93, 106)}, {"..rrrrrrrrrr..", "..gggggggggg.."})
    object.rotation = 0
    t.eq(row(shown(stage), 50, 93, 106), "..rrrrrggggg..")
    stage:setCutout(0, 0, 640 - 98, 0)
    t.eq(row(shown(stage), 50, 93, 106), "..rrr.........")
    object.draw_fx = {ShaderFX(own)}
    t.eq(row(shown(stage), 50, 93, 106), "..rrr.........")
  end},

  {name = "a stencil test limits what comes out of a canvas or of effects, not what goes into them", run = function(t)
    local tint = Vantora.Shaders["AddColor"]
    local green = {inputcolor = {0, 1, 0}, amount = 1}
    for _, case in ipairs({  -- only what lies left of 15 shows; the second box, from 22 to 25, doesn't
      {"outline", {OutlineFX({1, 0, 0})}, ".rwwwww..........."},
      {"cutout", {OutlineFX({1, 0, 0}, {cutout = true})}, ".r................"},
      {"mask", {MaskFX()}, "..wwwww..........."},
      {"shader", {ShaderFX(tint, green)}, "..ggggg..........."},
      {"by itself", {ShaderFX(tint, green, true)}, "..ggggg..........."},
      {"by itself and outlined", {ShaderFX(tint, green, true), OutlineFX({1, 0, 0})}, ".rggggg..........."},
      {"a canvas", {}, "..wwwww...........", function()
        local canvas = Draw.pushCanvas(10, 10)
        Draw.rectangle("fill", 0, 0, 10, 10)
        Draw.popCanvas()
        Draw.drawCanvas(canvas)
      end},
    }) do
      local object, stage = box()
      object.draw = case[4] or object.draw
      stage:addChild(Rectangle(22, 10, 4, 10))  -- drawn later: the test must still hold
      for _, fx in ipairs(case[2]) do object:addFX(fx) end
      stage.draw = function(self)
        Graphics.stencil(function() Graphics.rectangle("fill", 0, 0, 15, 480) end)
        Graphics.setStencilTest("greater", 0)
        Object.draw(self)
        Graphics.setStencilTest()
      end
      t.eq(row(shown(stage), 12, 8, 25), case[3], case[1])
    end
  end},

  {name = "a transparent picture still reaches a mod's own shader", run = function(t)
    local object, stage = box()
    local fill = Graphics.newShader("vec4 pixel(vec2 uv, vec4 color) { return vec4(0.0, 0.0, 1.0, 1.0); }")
    object:addFX(ShaderFX(fill))
    t.eq(row(shown(stage), 400, 630, 639), "bbbbbbbbbb")
    object:addFX(OutlineFX({1, 0, 0}))
    t.eq(row(shown(stage), 400, 630, 639), "bbbbbbbbbb")
  end},

  {name = "an object inside another's effects has its own", run = function(t)
    local object, stage = box()
    local child = box(4, 0, 2, 2)
    object:addChild(child)
    child:addFX(RecolorFX(1, 0, 0))
    object:addFX(OutlineFX({0, 1, 0}))
    local before = counted(function() shown(stage) end)
    t.eq(row(shown(stage), 11, 8, 21), ".gwwwwrrwwwwg.")
    t.ok(before > 0)
  end},
}
