#include "utils/performance.hpp"

#include <numeric>

#include "platform/clock.hpp"

using script::Any;
using script::L;

namespace utils {
namespace {

struct Section {
  std::string name;
  double start;
};
std::vector<Section> sections;  // those that run, the outermost first

std::string text(double number) {
  char text[32];
  std::snprintf(text, sizeof text, "%.14g", number);
  return text;
}

void log(const std::string& line) {
  const Any console = script::Any::global("Vantora")["Console"];
  if (console)
    console["log"].call(console, line);
  else
    Any::global("print").call(line);
}

}  // namespace

void PerformanceTest::push() const { lua_rawgeti(L, LUA_REGISTRYINDEX, table_); }
bool PerformanceTest::take(int index) {
  if (!lua_isnil(L, index) && !lua_istable(L, index)) return false;
  reset();
  if (lua_istable(L, index)) {
    lua_pushvalue(L, index);
    table_ = luaL_ref(L, LUA_REGISTRYINDEX);
  }
  return true;
}
void PerformanceTest::reset() {
  luaL_unref(L, LUA_REGISTRYINDEX, table_);
  table_ = LUA_NOREF;
}

void pushPerformance_(std::string name) { sections.push_back({std::move(name), platform::clock::now()}); }

void popPerformance_() {
  const double end = platform::clock::now();
  if (sections.empty()) script::fail("popPerformance without a pushPerformance");
  const Section section = std::move(sections.back());
  sections.pop_back();
  if (!PERFORMANCE_TEST) return;
  const Any durations = Any::of(PERFORMANCE_TEST);
  if (!durations[section.name]) durations.set(section.name, Any::table());
  durations[section.name].append(end - section.start);
}

void printPerformance_() {
  if (!PERFORMANCE_TEST) script::fail("printPerformance outside a performance test");
  const std::string stage = "[" + Any::global("PERFORMANCE_TEST_STAGE").as<std::string>("") + "] ";
  const Any durations = Any::of(PERFORMANCE_TEST);
  durations.each([&](const Any& name, const Any& times) {
    if (name == Any::of("Total") || times.size() == 0) return;
    const auto seconds = times.as<std::vector<double>>({});
    const double sum = std::accumulate(seconds.begin(), seconds.end(), 0.0);
    log(stage + name.as<std::string>("") + " | " + std::to_string(times.size()) + " calls | " +
        text(sum / times.size()) + " | Total: " + text(sum));
  });
  if (const Any total = durations["Total"]) log(stage + "Total: " + text(total.get(1, 0.0)));
}

}  // namespace utils
