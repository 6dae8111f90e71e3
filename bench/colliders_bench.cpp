// Collisions in a tick. "ticks" is the share of a tick at 30 a second.
#include <benchmark/benchmark.h>

#include "bench.hpp"
#include "engine/colliders/collider.hpp"

namespace {

using script::Any;

// Places follow from the index alone, so each run has the same hits: object 17 stands at 17 * 37 %
// 600 = 29, 17 * 61 % 440 = 157. The copies for plainHits are bare tables with three levels of
// parents, so that place() walks as far as in the real tree without touching an engine object.
constexpr const char* scene = R"lua(
  stage = Stage()
  local function fill(parent, count, size)
    local objects = {}
    for i = 1, count do
      local object = parent:addChild(Object(i * 37 % 600, i * 61 % 440, size, size))
      object:setHitbox(0, 0, size, size)
      objects[i] = object
    end
    return objects
  end
  bullets = fill(stage:addChild(Object(10, 10)), 500, 8)  -- in a space of their own, as in an arena
  walls = fill(stage, 300, 12)

  -- The least that a script could do itself: upright rectangles, added up from parent to parent.
  local function place(object)
    local x, y = 0, 0
    while object do
      x, y = x + object.x, y + object.y
      object = object.parent
    end
    return x, y
  end
  local function touch(a, b)
    local ax, ay = place(a)
    local bx, by = place(b)
    return ax + a.width >= bx and ax <= bx + b.width and ay + a.height >= by and ay <= by + b.height
  end
  local function plain(objects)
    local copies = {}
    for i, object in ipairs(objects) do
      copies[i] = {x = object.x, y = object.y, width = object.width, height = object.height,
        parent = {x = object.parent.x, y = object.parent.y, parent = {x = 0, y = 0}}}
    end
    return copies
  end
  plain_bullets, plain_walls = plain(bullets), plain(walls)
  function plainHits()
    local hits = 0
    for _, bullet in ipairs(plain_bullets) do
      for _, wall in ipairs(plain_walls) do
        if touch(bullet, wall) then hits = hits + 1 end
      end
    end
    return hits
  end
  function scriptHits()
    local hits = 0
    Object.startCache()
    for _, bullet in ipairs(bullets) do
      for _, wall in ipairs(walls) do
        if bullet:collidesWith(wall) then hits = hits + 1 end
      end
    end
    Object.endCache()
    return hits
  end
)lua";

// The pointers own nothing. The scene's global tables and stage hold the objects, so running the
// scene again while such a vector is in use would pull them away.
std::vector<Object*> all(const char* name) {
  std::vector<Object*> objects;
  Any::global(name).each([&](const Any&, const Any& object) { objects.push_back(object.object<Object>()); });
  return objects;
}

// Tests every pair and never stops at a first hit, so the work doesn't depend on the outcome: 500
// bullets and 300 walls make 150,000 tests a call.
int hits(const std::vector<Object*>& some, const std::vector<Object*>& others) {
  int count = 0;
  for (Object* one : some)
    for (Object* other : others) count += one->collidesWith(*other);
  return count;
}

// 500 bullets against 300 walls. "speed" is how many times as fast that is as the script alone.
void bulletsOnWalls(benchmark::State& state, bool asked_by_script) {
  runScript(scene);
  const auto bullets = all("bullets"), walls = all("walls");
  const Any by_script = Any::global("scriptHits"), alone = Any::global("plainHits");
  double spent = 0, spent_alone = 0;
  for (auto _ : state) {
    // Both ways are timed in the same iteration, so a slower spell of the machine touches both.
    // Only this one is reported as the iteration's time; the other goes into "speed" alone.
    const double now = secondsOf([&] {
      // Lives until the lambda ends, so that opening and closing the cache count as part of the
      // cost. When the script asks, scriptHits opens its own startCache and endCache pair within
      // this one.
      const Object::Cache cache;
      state.counters["hits"] = asked_by_script ? by_script.call<double>() : hits(bullets, walls);
    });
    state.SetIterationTime(now);
    spent += now, spent_alone += secondsOf([&] { alone.call(); });
  }
  // Sums over all iterations, not a mean of ratios: 12 ms alone against 3 ms here gives 4.
  state.counters["speed"] = spent_alone / spent;
}
// Manual time is needed here: by its own clock the library would also count the run of plainHits.
BENCHMARK_CAPTURE(bulletsOnWalls, byEngine, false)->UseManualTime()->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(bulletsOnWalls, byScript, true)->UseManualTime()->Unit(benchmark::kMillisecond);

// Argument 1: with the cache of transforms.
void bulletsOnSoul(benchmark::State& state) {
  runScript(scene);
  const auto bullets = all("bullets"), soul = std::vector{all("walls")[0]};
  for (auto _ : state) {
    // Moved while no cache is open, so no uncache is needed here, unlike in walkerOnWalls. The
    // moves add up: after 1,000 iterations the wall stands 10 further right.
    soul[0]->x += 0.01;
    if (state.range(0)) Object::startCache();
    benchmark::DoNotOptimize(hits(bullets, soul));
    if (state.range(0)) Object::endCache();
  }
  countTicks(state);
}
BENCHMARK(bulletsOnSoul)->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

// A character tries one place after another.
void walkerOnWalls(benchmark::State& state) {
  runScript(scene);
  const auto walker = std::vector{all("bullets")[0]}, walls = all("walls");
  for (auto _ : state) {
    if (state.range(0)) Object::startCache();
    // One iteration is all eight steps, 8 * 300 = 2,400 tests, and "ticks" is the share of them
    // together.
    for (int step = 0; step < 8; ++step) {
      walker[0]->x += 0.01;
      // The cache stays open across the steps, so the walker's entry has to go after each move, or
      // the tests could use its former place. The call is made without a cache too, so both
      // variants carry it.
      walker[0]->uncache();
      benchmark::DoNotOptimize(hits(walker, walls));
    }
    if (state.range(0)) Object::endCache();
  }
  countTicks(state);
}
BENCHMARK(walkerOnWalls)->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

}  // namespace
