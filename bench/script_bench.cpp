// What the bridge costs. Compare: native, scripted and plain objects move and update their children alike.
#include <benchmark/benchmark.h>

#include <algorithm>
#include <cmath>

#include "bench.hpp"

namespace {

// The native side of the comparison. Plain in makeTrees repeats its fields, its checks and its
// move step by step, so a change to one has to be made in the other as well.
class Mover : public script::Instance {
  SCRIPT_MEMBERS(Mover)

 public:
  FIELD(double, x) = 0;
  FIELD(double, y) = 0;
  FIELD(double, speed) = 0;
  FIELD(double, direction) = 0;
  FIELD(bool, active) = true;
  FIELD(script::Ref<Mover>, parent){this};
  FIELD(script::List<Mover>, children){this};

  METHOD(init) void init_(double at_x = 0) { x = at_x; }
  // Sets both directions of the link; update_ passes over a child whose parent isn't this object.
  METHOD(addChild) virtual void addChild_(Mover& child) { child.parent = this, children.add(&child); }
  METHOD(update) virtual void update_();
  METHOD(move) virtual void move_(double dx, double dy, double scale = 1) { x += dx * scale, y += dy * scale; }
};
// The root's speed stays 0, so it only passes the update on. Its children have speed 1 and
// direction 0: each update adds cos(0) * 1 = 1 to x and nothing to y.
void Mover::update_() {
  if (speed != 0) move(std::cos(direction), std::sin(direction), speed);
  children.each([this](Mover* child) {
    if (child->active && child->parent == this) child->update();
  });
}
SCRIPT_CLASS(Mover) {}

// Called by each update benchmark, but the trees are built only once, since the Lua state outlives
// the benchmark and `plain` is set by then. Each tree is a root with 10,000 direct children. In
// the two with subclasses, x grows by 1 an update at first and by 2 from the eleventh on, as time
// has then passed 10.
void makeTrees() {
  runScript(R"lua(
    if plain then return end
    local count = 10000
    local function tree(make, add)
      local root = make(0)
      for i = 1, count do
        local object = make(i)
        object.speed = 1
        add(root, object)
      end
      return root
    end
    local function addChild(root, object) root:addChild(object) end
    natives = tree(Mover, addChild)

    local Bullet, super = Class(Mover)
    function Bullet:update()
      self.time = (self.time or 0) + 1
      if self.time > 10 then self.x = self.x + 1 end
      super.update(self)
    end
    scripted = tree(Bullet, addChild)

    local Plain = {}
    Plain.__index = Plain
    function Plain:move(dx, dy, scale) self.x = self.x + dx * scale self.y = self.y + dy * scale end
    function Plain:update()
      if self.speed ~= 0 then self:move(math.cos(self.direction), math.sin(self.direction), self.speed) end
      for _, child in ipairs(self.children) do
        if child.active and child.parent == self then child:update() end
      end
    end
    local function new(class)
      return function(x)
        return setmetatable({x = x, y = 0, speed = 0, direction = 0, active = true, children = {}}, class)
      end
    end
    local function add(root, object) object.parent = root table.insert(root.children, object) end
    plain = tree(new(Plain), add)

    local Sub = setmetatable({}, {__index = Plain})
    Sub.__index = Sub
    function Sub:update()
      self.time = (self.time or 0) + 1
      if self.time > 10 then self.x = self.x + 1 end
      Plain.update(self)
    end
    plain_sub = tree(new(Sub), add)
  )lua");
}

// 100,000 objects in cycles, taken in slices between ticks.
void collect(benchmark::State& state) {
  // Opens the scripting environment if nothing has yet, before the collector is used.
  runScript("");
  double worst = 0, total = 0;
  int ticks = 0;
  for (auto _ : state) {
    script::collectAll();
    // Counted after a full collection, so that objects of other benchmarks, such as the trees,
    // aren't taken for leftovers.
    const int before = script::alive();
    // The first 1,000 ticks make 50 pairs each, 100,000 objects in all, whose members point at
    // each other. Later ticks make only small tables, so scripts still allocate while the
    // collector catches up. The loop ends after 2,000 ticks at the earliest, and only once all but
    // 1,000 of the objects are gone.
    for (int tick = 0; tick < 2000 || script::alive() > before + 1000; ++tick) {
      if (tick < 1000)
        runScript("for i = 1, 50 do local a, b = Mover(), Mover() a.parent, b.parent, b.mate = b, a, a end");
      else
        runScript("local t = {} for i = 1, 100 do t[i] = {} end");
      // Only the collector's slice is timed, not the script that makes the garbage.
      const double spent = secondsOf(script::collect);
      worst = std::max(worst, spent), total += spent, ++ticks;
    }
  }
  // Seconds times 30 is the share of a tick, times 100 a percentage: a mean of 0.0001 s gives 0.3.
  // The sums run over all iterations.
  state.counters["mean_of_tick_%"] = total / ticks * 30 * 100;
  state.counters["worst_of_tick_%"] = worst * 30 * 100;
}
// A fixed number, as one iteration is already thousands of ticks.
BENCHMARK(collect)->Unit(benchmark::kMillisecond)->Iterations(2);

void update(benchmark::State& state, const char* tree) {
  makeTrees();
  // The method is fetched once and called with the root as self, so all four trees are entered the
  // same way and differ only in what happens within.
  const script::Any root = script::Any::global(tree), method = root["update"];
  for (auto _ : state) method.call(root);
}
BENCHMARK_CAPTURE(update, native, "natives")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(update, plain_script, "plain")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(update, scripted_subclass, "scripted")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(update, plain_script_subclass, "plain_sub")->Unit(benchmark::kMillisecond);

}  // namespace
