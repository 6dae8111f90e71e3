// Draw effects: objects of 60 x 100 pixels that stand on the screen, drawn through none and through several effects.
// The engine's effects go through the part of the canvas that holds the object; "own", a mod's shader that may draw
// anywhere, through all of it; "near" is the same with `#pragma reach`. Times are by the clock on the
// wall; "ticks" is their share of a tick at 30 a second.
#include <benchmark/benchmark.h>

#include <memory>

#include "bench.hpp"
#include "engine/core/vantora.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/objects/object.hpp"
#include "platform/gl.hpp"

namespace {

constexpr const char* scene = R"lua(
  local effects = {
    none = function() end,
    fade = function(object) object:addFX(AlphaFX(0.5)) end,
    outline = function(object) object:addFX(OutlineFX({1, 0, 0})) end,
    shadow = function(object) object:addFX(ShadowFX()) end,
    both = function(object) object:addFX(OutlineFX({1, 0, 0})) object:addFX(ShadowFX()) end,
    mask = function(object) object:addFX(MaskFX(shape)) end,
    own = function(object) object:addFX(ShaderFX(copy)) end,
    near = function(object) object:addFX(ShaderFX(copy_near)) end,
  }
  local Box = Class(Object)
  function Box:draw()
    Draw.rectangle("fill", 0, 0, self.width, self.height)
    Object.draw(self)
  end
  function makeScene(effect, count)
    local source = "vec4 pixel(vec2 uv, vec4 color) { return texture(picture, uv); }"
    copy, copy_near = Graphics.newShader(source), Graphics.newShader("#pragma reach 8\n" .. source)
    root = Object(0, 0, 640, 480)
    shape = Box(20, 20, 400, 300)
    root:addChild(shape)
    shape.visible = false
    for i = 1, count do effects[effect](root:addChild(Box(i * 137 % 580, i * 71 % 380, 60, 100))) end
  end
)lua";

void drawEffects(benchmark::State& state, const std::string& effect) {
  platform::Window window("bench", {.vsync = false});
  platform::Graphics graphics(window);
  runScript(scene);
  Vantora->openShaders();
  runScript(("makeScene('" + effect + "', " + std::to_string(state.range(0)) + ")").c_str());
  auto& draw = *Draw;
  Canvas* screen = Graphics->newCanvas();
  script::Any::setGlobal("screen", script::Any(screen));
  for (auto _ : state) {
    Graphics->reset();
    draw.pushCanvas(screen);
    Graphics->clear(0, 0, 0, 1);
    script::Any::global("root").object<Object>()->fullDraw();
    draw.popCanvas();
    draw.drawCanvas(screen);
    draw._clearUnusedCanvases();
    graphics.present();
    glFinish();
    script::collect();
  }
  draw._clearStacks();
  countTicks(state);
}
BENCHMARK_CAPTURE(drawEffects, none, "none")->Arg(10)->Arg(50)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK_CAPTURE(drawEffects, fade, "fade")->Arg(10)->Arg(50)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK_CAPTURE(drawEffects, outline, "outline")->Arg(10)->Arg(50)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK_CAPTURE(drawEffects, shadow, "shadow")->Arg(10)->Arg(50)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK_CAPTURE(drawEffects, both, "both")->Arg(10)->Arg(50)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK_CAPTURE(drawEffects, mask, "mask")->Arg(10)->Arg(50)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK_CAPTURE(drawEffects, own, "own")->Arg(10)->Arg(50)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK_CAPTURE(drawEffects, near, "near")->Arg(10)->Arg(50)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
