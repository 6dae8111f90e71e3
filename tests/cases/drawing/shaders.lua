-- The shaders that the engine brings along, and those of mods.

-- Draws a white bar of 8 x 1 pixels, clear at its right end, through a shader, and gives the pixels.
local function through(shader, inputs, color)
  local bar = Draw.pushCanvas(8, 1)
  Draw.setColor() Draw.rectangle("fill", 0, 0, 7, 1)
  Draw.popCanvas(true)
  local canvas = Draw.pushCanvas(8, 1)
  Draw.pushShader(shader, inputs)
  Draw.setColor(color or {1, 1, 1})
  Graphics.setBlendMode("replace", "premultiplied")
  Draw.draw(bar)
  Graphics.setBlendMode("alpha")
  Draw.popShader()
  Draw.popCanvas()
  Draw.unlockCanvas(bar)
  local data, pixels = canvas:getData(), {}
  for x = 0, 7 do pixels[x + 1] = {data:getPixel(x, 0)} end
  return pixels
end

return {
  {name = "a shader that names its reach runs only that far around what a canvas holds", run = function(t)
    local dot = Draw.pushCanvas(32, 1)
    Draw.setColor()
    Draw.rectangle("fill", 10, 0, 1, 1)
    Draw.popCanvas(true)
    for promise, want in pairs({[""] = {1, 1, 1}, ["#pragma reach 4\n"] = {1, 1, 0}, ["// #pragma reach 4\n"] = {1, 1, 1},
        [(" "):rep(100000) .. "\n"] = {1, 1, 1}, ["\t# pragma\treach 4 // pixels\r\n"] = {1, 1, 0}, ["#pragma reach four\n"] = {1, 1, 1}}) do
      local canvas = Draw.pushCanvas(32, 1)
      Draw.pushShader(Graphics.newShader(promise .. "vec4 pixel(vec2 uv, vec4 color) { return vec4(1.0); }"), {})
      Draw.drawCanvas(dot)
      Draw.popShader()
      Draw.popCanvas()
      local data, alphas = canvas:getData(), {}
      for i, x in ipairs({6, 14, 20}) do alphas[i] = select(4, data:getPixel(x, 0)) end
      t.eq(alphas, want, promise)
    end
    Draw.unlockCanvas(dot)
  end},

  {name = "a shader that comes last draws straight, and the same as through a canvas", run = function(t)
    local swap = Graphics.newShader("vec4 pixel(vec2 uv, vec4 color) { return texture(picture, uv).gbra * color; }")
    local function shown(priority, by_canvas)
      local box = Rectangle(0, 0, 4, 4)
      box:setColor(1, 0.5, 0, 0.75)
      local effect = box:addFX(ShaderFX(swap))
      box:addFX(RecolorFX(0.5, 1, 1, 1, priority))
      if by_canvas then function effect:draw(...) ShaderFX.draw(self, ...) end end
      local canvas = Draw.pushCanvas()
      Graphics.clear(0, 0.5, 0.5, 1)
      box:fullDraw()
      Draw.popCanvas()
      return {canvas:getData():getPixel(1, 1)}
    end
    for _, priority in ipairs({1, 0, -1}) do
      local straight, round = shown(priority), shown(priority, true)
      for part = 1, 4 do t.near(straight[part], round[part], 0.01, "priority " .. priority) end
    end
    t.ok(shown(1)[3] < shown(-1)[3], "the order counts")
  end},

  {name = "built-in shaders", run = function(t)
    local red, blue = {1, 0, 0, 1}, {0, 0, 1, 1}
    local colors = Draw.pushCanvas(2, 1)
    Draw.setColor(1, 0, 0) Graphics.points(0, 0) Draw.setColor(0, 0, 1) Graphics.points(1, 0)
    Draw.popCanvas(true)
    local middle = {0.5, 0, 0.5, 1}
    for _, case in ipairs({  -- shader, inputs, then places from 0 and what stands there
      {"White", {}, {{0, {1, 1, 1, 1}}, {7, {0, 0, 0, 0}}}, {1, 1, 1}},
      {"White", {whiteAmount = 0.5}, {{0, {1, 0.5, 0.5, 1}}}, {1, 0, 0}},
      {"AddColor", {inputcolor = {1, 0, 0}, amount = 1}, {{0, red}, {7, {1, 0, 0, 0}}}, {0, 1, 1}},
      {"GradientH", {from = {1, 0, 0}, to = {0, 0, 1}, scale = 0.5}, {{0, {0.875, 0, 0.125, 1}}, {4, {0.875, 0, 0.125, 1}}}},
      {"GradientV", {from = {1, 0, 0}, to = {0, 0, 1}, scale = 1}, {{0, middle}}},
      {"DynGradient", {colors = colors, colorSize = {2, 1}}, {{0, {0.9375, 0, 0.0625, 1}}, {6, {0.1875, 0, 0.8125, 1}}}},
      {"AngleGradient", {from = red, to = blue, amount = 1, angle = 0, bounds = {0, 0, 1, 1}}, {{0, {0.99, 0, 0.01, 1}}, {7, {0, 0, 0, 0}}}},
      {"AngleGradient", {from = red, to = blue, amount = 1, angle = math.pi, bounds = {0, 0, 1, 1}}, {{0, {0.01, 0, 0.99, 1}}}},
      {"AngleGradient", {amount = 0, bounds = {0, 0, 0, 0}}, {{0, {1, 1, 1, 1}}}, {1, 0, 0}},
      {"Mask", {}, {{0, {1, 1, 1, 1}}, {7, {0, 0, 0, 0}}}, {1, 0, 0, 0.1}},
    }) do
      local pixels = through(case[1], case[2], case[4])
      for _, place in ipairs(case[3]) do
        for i = 1, 4 do t.near(pixels[place[1] + 1][i], place[2][i], 0.015, case[1] + " at " + place[1] + ", part " + i) end
      end
    end
    Draw.unlockCanvas(colors)
  end},

  {name = "an error in a mod's shader tells the file and the line", run = function(t)
    local path = "tests/mods/broken_shader/assets/shaders/glow.glsl"
    t.fails(function() Assets.loadData({shader_paths = {glow = path}}) end, path + ":5: ")
    t.fails(function() Graphics.newShader("uniform float a;\nvec4 pixel(vec2 uv, vec4 color) { return b; }") end, "shaders.lua:")
  end},
}
