// What scripts call thousands of times a tick, against the same functions written in a script. "speed" is how many
// times as fast the engine's is.
#include <benchmark/benchmark.h>

#include "bench.hpp"

namespace {

using script::Any;

// Eight benchmarks run this text, so the first line returns at once when Plain is there already.
// Each entry of calls gets the library as an argument, so the same closure and the same loop drive
// both sides and only the functions differ. play() makes 1000 calls with i from 1 to 1000, which
// takes clamp through its three cases: 1 to 9 give 10, up to 500 pass through, the rest give 500.
// Plain.copy notes a table in seen before it copies the fields, so a table that holds itself ends
// there.
constexpr const char* library = R"lua(
  if Plain then return end
  Plain = {}
  local abs, atan, floor, max, min = math.abs, math.atan, math.floor, math.max, math.min
  function Plain.clamp(value, low, high) return max(low, min(high, value)) end
  function Plain.approach(value, target, amount)
    if target < value then return max(target, value - amount) end
    if target > value then return min(target, value + amount) end
    return target
  end
  function Plain.lerp(a, b, t, beyond)
    if type(a) == "table" and type(b) == "table" then
      local mixed = {}
      for i, item in ipairs(a) do mixed[i] = Plain.lerp(item, b[i] or item, t, beyond) end
      return mixed
    end
    if not beyond then t = Plain.clamp(t, 0, 1) end
    return a + (b - a) * t
  end
  function Plain.random(a, b, step)
    if not a then return math.random() end
    if not b then return math.random() * a end
    local value = math.random() * (b - a) + a
    return step and floor((value + step / 2) / step) * step or value
  end
  function Plain.angle(x1, y1, x2, y2)
    if isClass(x1) and isClass(y1) then
      if x1.parent == y1.parent then return Plain.angle(x1.x, x1.y, y1.x, y1.y) end
      x1, y1, x2, y2 = x1:getScreenPos(), y1:getScreenPos()
    end
    return atan(y2 - y1, x2 - x1)
  end
  function Plain.copy(value, deep, seen)
    if type(value) ~= "table" then return value end
    seen = seen or {}
    if seen[value] then return seen[value] end
    local copy = {}
    seen[value] = copy
    for key, field in pairs(value) do
      if deep and type(field) == "table" then
        if not isClass(field) or field.canDeepCopy and field:canDeepCopy() then field = Plain.copy(field, true, seen) end
      end
      copy[key] = field
    end
    return setmetatable(copy, getmetatable(value))
  end

  local record = {name = "x", 1, 2, 3, 4, 5, color = {1, 1, 1, 1}, place = {x = 1, y = 2}}
  local from, to = {1, 0, 0.5, 1}, {0, 1, 1, 1}
  calls = {
    clamp = function(library, i) return library.clamp(i, 10, 500) end,
    approach = function(library, i) return library.approach(i, 500, 2) end,
    lerp = function(library, i) return library.lerp(i, 500, 0.25) end,
    lerp_lists = function(library) return library.lerp(from, to, 0.25) end,
    random = function(library, i) return library.random(3, 500) end,
    angle = function(library, i) return library.angle(i, 3, 500, 20) end,
    copy = function(library) return library.copy(record) end,
    deep_copy = function(library) return library.copy(record, true) end,
  }
  function play(call, library)
    for i = 1, 1000 do call(library, i) end
  end
)lua";

// The name picks the entry of calls. Engine and script are timed in turn within each iteration, so
// a change in the machine's pace hits both alike.
void speed(benchmark::State& state, const char* name) {
  runScript(library);
  const Any play = Any::global("play"), call = Any::global("calls")[name];
  const auto time = [&](const Any& functions) { return secondsOf([&] { play.call(call, functions); }); };
  const Any engine = Any::global("Utils"), plain = Any::global("Plain");
  double by_engine = 0, by_script = 0;
  for (auto _ : state) {
    const double spent = time(engine);
    // With UseManualTime this is the time that gets reported, so the script's side shows up only
    // in the counter.
    state.SetIterationTime(spent);
    by_engine += spent, by_script += time(plain);
    // Comes after both times are taken, so its cost is in neither.
    script::collect();
  }
  // Sums are divided, not single rounds: 300 µs by script against 100 µs by engine gives 3.
  state.counters["speed"] = by_script / by_engine;
}
// A reported time covers the 1000 calls of play(), so 50 µs mean 50 ns a call.
BENCHMARK_CAPTURE(speed, clamp, "clamp")->UseManualTime()->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(speed, approach, "approach")->UseManualTime()->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(speed, lerp, "lerp")->UseManualTime()->Unit(benchmark::kMicrosecond);
// Four numbers a call, mixed into a new list: {0.75, 0.25, 0.625, 1}.
BENCHMARK_CAPTURE(speed, lerp_lists, "lerp_lists")->UseManualTime()->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(speed, random, "random")->UseManualTime()->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(speed, angle, "angle")->UseManualTime()->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(speed, copy, "copy")->UseManualTime()->Unit(benchmark::kMicrosecond);
// Unlike "copy", which leaves color and place shared with the record, this copies both nested
// tables too.
BENCHMARK_CAPTURE(speed, deep_copy, "deep_copy")->UseManualTime()->Unit(benchmark::kMicrosecond);

}  // namespace
