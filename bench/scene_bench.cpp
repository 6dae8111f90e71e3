// The tree of objects: what a tick of the main thread costs. "ticks" is the share of a tick at 30 a second.
#include <benchmark/benchmark.h>

#include "bench.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/objects/sprite.hpp"
#include "engine/objects/stage.hpp"

namespace {

using script::Any;

// With 2,000 sprites each level has 400. The first hangs on the stage, and from then on each
// parent gets exactly one child, which makes 400 chains of five. The small speed gives each sprite
// something to update. The tweens last so long that none ends during a run, and their objects
// aren't added to the stage, so its update has only the timer to serve.
constexpr const char* scene = R"lua(
  Assets.clear()
  -- `count` sprites of one picture, a fifth of them on each of five levels.
  function makeSprites(count, picture)
    stage = Stage(0, 0, 640, 480)
    local parents = {stage}
    for level = 1, 5 do
      local sprites = {}
      for i = 1, count // 5 do
        local sprite = Sprite(picture, i * 37 % 24, i * 61 % 24)
        sprite.physics.speed_x = 0.01
        sprites[i] = parents[i % #parents + 1]:addChild(sprite)
      end
      parents = sprites
    end
  end

  -- Objects on a stage, to be removed in one tick.
  function makeCrowd(count)
    stage = Stage()
    crowd = {}
    for i = 1, count do crowd[i] = stage:addChild(Object()) end
    stage:update()
  end
  function removeCrowd()
    for _, object in ipairs(crowd) do object:remove() end
    stage:update()
  end

  function makeTweens(count, field)
    stage = Stage()
    for i = 1, count do
      local object = Object()
      object.height_above_ground = 0
      stage.timer:tween(1e9, object, {[field] = 100})
    end
  end
)lua";

// Looked up anew on each call, because each scene replaces the global.
Stage& stage() { return *Any::global("stage").object<Stage>(); }

Texture* picture() {
  platform::Pixels pixels(16, 16);
  for (int y = 0; y < 16; y++)
    for (int x = 0; x < 16; x++) pixels.set(x, y, {x / 15.f, y / 15.f, 0.5f, 1});
  return wrap<Texture>(std::make_shared<const platform::Pixels>(std::move(pixels)));
}

// `bare`: the renderer alone draws as many pictures, to compare.
void sprites(benchmark::State& state, bool update, bool draw, bool bare = false) {
  platform::Window window("bench", {.vsync = false});
  platform::Graphics graphics(window);
  runScript(scene);
  Texture* texture = picture();
  // The global holds a reference from the script's side, so that the collections below leave the
  // texture alone although only a raw pointer is kept here. The same goes for "screen".
  Any::setGlobal("picture", Any(texture));
  Any::global("makeSprites").call(state.range(0), texture);
  Canvas* screen = Graphics->newCanvas();
  Any::setGlobal("screen", Any(screen));
  for (auto _ : state) {
    if (update) stage().update();
    if (draw) {
      Graphics->reset();
      Draw->pushCanvas(screen);
      Graphics->clear(0, 0, 0, 1);
      // Runs only for `bare`. The places span 0 to 119, about the area of the real tree, where
      // five levels of offsets up to 23 reach 115.
      for (int i = 0; bare && i < state.range(0); i++)
        graphics.draw(texture->get(), {1, 0, 0, 1, double(i * 37 % 120), double(i * 61 % 120)});
      if (!bare) stage().draw();
      Draw->popCanvas();
    }
    // Garbage and the driver's share of the frame stay off the clock, so what counts is the main
    // thread's updating and drawing.
    state.PauseTiming();
    script::collectAll();
    graphics.present();
    script::collect();
    state.ResumeTiming();
  }
  Draw->_clearStacks();
  countTicks(state);
}
BENCHMARK_CAPTURE(sprites, update, true, false)->Arg(2000)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(sprites, draw, false, true)->Arg(2000)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(sprites, drawBare, false, true, true)->Arg(2000)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(sprites, both, true, true)->Arg(2000)->Unit(benchmark::kMillisecond);

// Four times as many have to take four times as long.
void removals(benchmark::State& state) {
  runScript(scene);
  for (auto _ : state) {
    // Removing uses the crowd up, so each iteration needs a new one, made while the clock stands.
    // The former crowd is collected here too, and doesn't weigh on the removals.
    state.PauseTiming();
    script::collectAll();
    Any::global("makeCrowd").call(state.range(0));
    state.ResumeTiming();
    Any::global("removeCrowd").call();
  }
  countTicks(state);
}
// If each removal searched the whole list, 4,000 would take about 16 times as long as 1,000
// instead of 4.
BENCHMARK(removals)->Arg(1000)->Arg(4000)->Unit(benchmark::kMillisecond);

void tweens(benchmark::State& state, const char* field) {
  runScript(scene);
  Any::global("makeTweens").call(state.range(0), field);
  for (auto _ : state) stage().update();
  countTicks(state);
}
// The same tween on a field declared in C++ and on one that the script added to the object; the
// difference is the cost of reaching the latter.
BENCHMARK_CAPTURE(tweens, nativeField, "x")->Arg(500)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(tweens, scriptField, "height_above_ground")->Arg(500)->Unit(benchmark::kMillisecond);

}  // namespace
