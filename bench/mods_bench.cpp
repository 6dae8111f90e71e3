// Loading a mod, and speaking to it. Compare: the loader thread, and decoding the same files one after the other; the
// registry, and running the same scripts by themselves; an event that nobody handles, and ten native calls.
#include <benchmark/benchmark.h>

#include <filesystem>
#include <fstream>

#include "bench.hpp"
#include "engine/assets/loader.hpp"
#include "engine/core/constants.hpp"
#include "engine/game/game.hpp"
#include "platform/files.hpp"
#include "platform/pixels.hpp"
#include "platform/random.hpp"
#include "platform/sound.hpp"
#include "platform/thread.hpp"

namespace fs = std::filesystem;

namespace {

constexpr int pictures = 1500, sounds = 100, scripts = 1000;

constexpr const char* definition = R"lua(
local item, super = Class()
function item:init()
  self.name, self.type, self.price = "Apple", "item", 40
  self.description = "Red on one side, green on the other."
  self.reactions = {tolan = "Crisp!", marvi = {pellam = "One for me?", marvi = "No."}}
end
function item:getPrice() return self.price // (self.sold and 2 or 1) end
function item:onWorldUse(target)
  target:heal(20)
  return true
end
return item
)lua";

// The header holds zero bytes, so its length of 40 is passed along; without it the string would
// end at the first of them. The size of the data follows in the machine's byte order, two bytes a
// sample: 20,000 samples give 40,000. The fixed seed makes all files of one length alike.
std::string noise(int samples) {  // a wav of one channel
  std::string file("RIFF\0\0\0\0WAVEfmt \x10\0\0\0\1\0\1\0\x44\xac\0\0\x88\x58\1\0\2\0\x10\0data", 40);
  const uint32_t size = samples * 2;
  file.append(reinterpret_cast<const char*>(&size), 4);
  platform::Random random(1);
  for (int i = 0; i < samples; ++i) {
    const int16_t sample = static_cast<int16_t>(random.whole(-9000, 9000));
    file.append(reinterpret_cast<const char*>(&sample), 2);
  }
  return file;
}

// The seed is the picture's index, so the pictures differ from each other but are the same in each
// run. The scattered pixels keep the PNG from shrinking to almost nothing, which would leave
// little to decode.
std::string picture(int seed) {
  platform::Pixels pixels(48, 64);
  platform::Random random(seed);
  for (int i = 0; i < 800; ++i)
    pixels.set(int(random.whole(0, 47)), int(random.whole(0, 63)), {float(random.real()), 0.5f, 0.2f, 1});
  return pixels.png();
}

// A mod's folder full of files, for as long as the program runs.
const std::vector<std::string>& files() {
  // Built on the first call and destroyed when the program exits, also through the std::exit in
  // runScript, so the folder is removed after a failing script too.
  static struct Folder {
    // A random number in the name keeps two runs at once from sharing, and deleting, one folder.
    fs::path place =
        fs::temp_directory_path() / ("vantora-bench-" + std::to_string(platform::Random().whole(0, 1 << 30)));
    std::optional<platform::files::Roots> roots;
    std::vector<std::string> names;
    Folder() {
      // The stream is a temporary, closed at the end of its statement, so each file is complete
      // before the next step. The name that is kept is relative to the game folder, as
      // platform::files::read takes it.
      const auto add = [&](const std::string& name, const std::string& bytes) {
        fs::create_directories((place / "game" / name).parent_path());
        std::ofstream(place / "game" / name, std::ios::binary) << bytes;
        names.push_back(name);
      };
      for (int i = 0; i < pictures; ++i) add("assets/sprites/p" + std::to_string(i) + ".png", picture(i));
      for (int i = 0; i < sounds; ++i) add("assets/sounds/s" + std::to_string(i) + ".wav", noise(20000));
      roots.emplace(place / "game", place / "save");
    }
    ~Folder() {
      // The roots are given up before the folder that they point at is deleted.
      roots.reset();
      fs::remove_all(place);
    }
  } folder;
  return folder.names;
}

// The registry's own definitions lie in the same folder.
const std::vector<std::string>& scriptFiles() {
  static const std::vector<std::string> places = [] {
    // Comes first because it sets up the roots under which the definitions are written below.
    files();
    // The Lua state is shared by all benchmarks: this replaces the GameState that GameRule leaves
    // behind if it ran before.
    runScript("Game = {}");
    resetConstants();
    std::vector<std::string> places;
    for (int i = 0; i < scripts; ++i) {
      const std::string name = "data/items/i" + std::to_string(i) + ".lua";
      platform::files::write(name, definition);
      // luaL_dofile opens files by itself and knows nothing of the roots, so it needs the real
      // path.
      places.push_back(platform::files::real(name));
    }
    return places;
  }();
  return places;
}

void LoadOneAfterTheOther(benchmark::State& state) {
  // Makes the folder before the clock starts; otherwise the first iteration would pay for writing
  // all the files.
  files();
  for (auto _ : state) {
    for (const std::string& name : files()) {
      const std::string bytes = platform::files::read(name);
      if (name.ends_with("png"))
        benchmark::DoNotOptimize(platform::Pixels::decode(bytes, name));
      else
        benchmark::DoNotOptimize(platform::decodeSound(bytes));
    }
  }
}

void LoadByTheLoader(benchmark::State& state) {
  files();
  // Made outside the loop, so that starting the thread isn't measured. One worker answers all the
  // requests.
  platform::Worker worker(runLoader);
  for (auto _ : state) {
    platform::Plain request;
    // One answer is taken for each request before the next is sent, so none is left over for the
    // next iteration. The wait looks about every 200 microseconds, and the time can be too long by
    // about that much.
    platform::channel("load_in").push(request.set("loader", "all"));
    while (!platform::channel("load_out").pop()) std::this_thread::sleep_for(std::chrono::microseconds(200));
  }
}

void ScriptsByThemselves(benchmark::State& state) {
  scriptFiles();
  for (auto _ : state) {
    for (const std::string& place : scriptFiles()) {
      if (luaL_dofile(script::L, place.c_str())) state.SkipWithError(lua_tostring(script::L, -1));
      // Drops the class that the script returned, or the message of an error. Otherwise the Lua
      // stack would grow by a thousand values an iteration.
      lua_settop(script::L, 0);
    }
    // The classes of this round are garbage by now. Collecting them off the clock keeps their cost
    // out of this iteration and out of the next.
    state.PauseTiming();
    script::collectAll();
    state.ResumeTiming();
  }
}

void ScriptsInTheRegistry(benchmark::State& state) {
  scriptFiles();
  for (auto _ : state) {
    runScript("Registry.initialize()");
    state.PauseTiming();
    script::collectAll();
    state.ResumeTiming();
  }
}

class Bell : public script::Instance {
  SCRIPT_MEMBERS(Bell)

 public:
  static constexpr bool service = true;
  // Does nothing, so that what is measured is the way from Lua into C++ and back.
  METHOD(ring) void ring_() {}
};
SCRIPT_CLASS(Bell) {}

void TenNativeCalls(benchmark::State& state) {
  // Ten times as many calls as EventForNobody has events, so the times of the two can be compared
  // directly: one event against ten calls. Each iteration also compiles its short chunk once.
  for (auto _ : state) runScript("for _ = 1, 10000 do Bell.ring() end");
}
void EventForNobody(benchmark::State& state) {
  // Both libraries are there but empty, so an event has places to look in and finds no handler.
  runScript("Mod = {info = {lib_order = {'a', 'b'}}, libs = {a = {}, b = {}}}");
  for (auto _ : state) runScript("for _ = 1, 1000 do Vantora.callEvent('preUpdate', 1) end");
  // Later benchmarks run in the same Lua state and would otherwise find this mod.
  runScript("Mod = nil");
}

// What the battle's panel asks for in each frame, under a mod with two libraries that has no handler for either.
constexpr const char* mod_without_handlers = R"lua(
Mod = {info = {lib_order = {"a", "b"}, config = {vantora = {partyActions = true}}}, libs = {a = {}, b = {}}}
local rules = {oldUIPositions = false}
for i = 1, 24 do rules["someOtherRule" .. i] = true end
Vantora.ChapterConfigs = {rules}
)lua";

void PaletteColor(benchmark::State& state) {
  runScript(mod_without_handlers);
  resetConstants();
  for (auto _ : state) benchmark::DoNotOptimize(palette("action_strip"));
  runScript("Mod = nil");
}
void GameRule(benchmark::State& state) {
  runScript(mod_without_handlers);
  runScript("Game = GameState()");
  // The rule is present with the value false, among 24 others.
  for (auto _ : state) benchmark::DoNotOptimize(bool(game().getConfig("oldUIPositions")));
  runScript("Mod = nil");
}

BENCHMARK(PaletteColor);
BENCHMARK(GameRule);
BENCHMARK(ScriptsByThemselves)->Unit(benchmark::kMillisecond);
BENCHMARK(ScriptsInTheRegistry)->Unit(benchmark::kMillisecond);
BENCHMARK(TenNativeCalls)->Unit(benchmark::kMicrosecond);
BENCHMARK(EventForNobody)->Unit(benchmark::kMicrosecond);
BENCHMARK(LoadOneAfterTheOther)->Unit(benchmark::kMillisecond)->UseRealTime();
// Real time, because the work is done on the worker's thread, which the CPU time of the main
// thread leaves out.
BENCHMARK(LoadByTheLoader)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
