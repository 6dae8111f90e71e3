/*
 * Collects the seconds that each section took in a Lua table, held by a registry reference that is
 * LUA_NOREF while no test runs. pushPerformance_ and popPerformance_ pair up through a stack, so
 * the section opened last ends first. Its time goes through record, as do those of Timed, and
 * printPerformance_ reads the same table for counts, means and sums.
 */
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
  // luaL_unref ignores LUA_NOREF, so this also works when no table was held.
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
void PerformanceTest::record(const char* section, double seconds) const {
  // lua_checkstack answers false where luaL_checkstack would raise an error, which the destructor
  // of Timed must not do. The four places are the table, the list, and a key and value.
  if (!*this || !lua_checkstack(L, 4)) return;
  push();
  lua_pushstring(L, section);
  if (lua_rawget(L, -2) != LUA_TTABLE) {
    lua_pop(L, 1);
    lua_newtable(L);
    lua_pushstring(L, section);
    // One of the two goes into the table, the other stays for the new time.
    lua_pushvalue(L, -2);
    lua_rawset(L, -4);
  }
  script::pushValue(seconds);
  lua_rawseti(L, -2, lua_Integer(lua_rawlen(L, -2)) + 1);
  lua_pop(L, 2);
}

void pushPerformance_(std::string name) { sections.push_back({std::move(name), platform::clock::now()}); }

void popPerformance_() {
  // Read first, so that the bookkeeping below isn't timed.
  const double end = platform::clock::now();
  if (sections.empty()) script::fail("popPerformance without a pushPerformance");
  const Section section = std::move(sections.back());
  sections.pop_back();
  PERFORMANCE_TEST.record(section.name.c_str(), end - section.start);
}

void printPerformance_() {
  if (!PERFORMANCE_TEST) script::fail("printPerformance outside a performance test");
  const std::string stage = "[" + Any::global("PERFORMANCE_TEST_STAGE").as<std::string>("") + "] ";
  const Any durations = Any::of(PERFORMANCE_TEST);
  durations.each([&](const Any& name, const Any& times) {
    // "Total" waits for the last line, and an empty list would divide by zero.
    if (name == Any::of("Total") || times.size() == 0) return;
    const auto seconds = times.as<std::vector<double>>({});
    const double sum = std::accumulate(seconds.begin(), seconds.end(), 0.0);
    log(stage + name.as<std::string>("") + " | " + std::to_string(times.size()) + " calls | " +
        text(sum / times.size()) + " | Total: " + text(sum));
  });
  if (const Any total = durations["Total"]) log(stage + "Total: " + text(total.get(1, 0.0)));
}

}  // namespace utils
