/*
 * There are two ways in: run plays the game in its window until the loop ends, and runCases plays
 * case files offscreen on a simulated clock. Both make a Machine, then Scripts, then call boot,
 * and only then use a Loop. C++ takes these down in reverse, so the Loop's script values go before
 * the Lua state closes, and that before the window and the sound. boot gathers arguments,
 * configuration, pictures and states on Vantora and starts the Loading state. A problem in boot
 * ends the program with exit code 1 either way.
 */
#include "engine/app/program.hpp"

#include <algorithm>
#include <cstdlib>
#include <filesystem>

#include "engine/app/loop.hpp"
#include "engine/app/overlay.hpp"
#include "engine/assets/assets.hpp"
#include "engine/core/constants.hpp"
#include "engine/core/jsonfiles.hpp"
#include "engine/core/report.hpp"
#include "engine/core/vantora.hpp"
#include "engine/debug/hotswapper.hpp"
#include "engine/drawing/graphics.hpp"
#include "engine/input/input.hpp"
#include "engine/mods/methodnames.hpp"
#include "engine/mods/registry.hpp"
#include "engine/objects/stage.hpp"
#include "platform/audio.hpp"
#include "platform/clock.hpp"
#include "platform/files.hpp"
#include "platform/interruptions.hpp"
#include "platform/memory.hpp"
#include "platform/pads.hpp"
#include "platform/presence.hpp"
#include "platform/system.hpp"
#include "script/trace.hpp"
#include "utils/gitfinder.hpp"

namespace files = platform::files;
namespace fs = std::filesystem;
using script::Any;

namespace {

// The folder that holds assets, configs and mods: the program's own, or the one around it.
fs::path gameFolder() {
  const fs::path program = platform::system::programFolder();
  // The first folder that has both wins, so a copy beside the program goes before the current
  // folder.
  for (const fs::path& folder : {program, program.parent_path(), fs::current_path()})
    if (fs::exists(folder / "VERSION") && fs::exists(folder / "assets")) return folder;
  throw std::runtime_error("the folder \"assets\" and the file \"VERSION\" must lie beside the program or above it");
}

// Everything that a running engine holds of the machine, opened and closed in order.
struct Machine {
  explicit Machine(const fs::path& save, platform::Audio::Device device) : roots(gameFolder(), save), audio(device) {}
  // Members open in this order whatever the constructor lists: a missing game folder throws before
  // a window appears, and graphics finds its window ready.
  files::Roots roots;
  platform::Window window{"Vantora", {}};
  platform::Graphics graphics{window};
  platform::Audio audio;
  platform::events::Source events;
};

struct Scripts {
  Scripts() : state(luaL_newstate()) {
    luaL_openlibs(state);
    script::open(state);
    openReport();
    methodnames::watch();
    resetConstants();
  }
  ~Scripts() {
    methodnames::forget();
    lua_close(state);
  }
  lua_State* state;
};

// --mod abc --wait gives {mod = {"abc"}, wait = {}}.
Any parseArguments(int argc, char** argv) {
  const Any options = Any::table();
  Any values;
  for (int i = 1; i < argc; ++i) {
    const std::string argument = argv[i];
    if (argument.starts_with("--")) {
      values = Any::table();
      // The table is stored while empty and filled by the words that follow. Words before the
      // first option are dropped, and an option given twice keeps its last list: --mod a --mod b
      // gives {"b"}.
      options.set(argument.substr(2), values);
    } else if (values)
      values.append(argument);
  }
  return options;
}

void customise(const Customisation& customisation) {
  TARGET_MOD = customisation.target_mod;
  AUTO_MOD_START = customisation.auto_mod_start;
  DOCUMENTATION_PAGE = customisation.documentation_page;
  ENGINE_REPOSITORY = customisation.engine_repository;
  DISCORD_RPC_ID = customisation.presence_id;
}

// An option on the command line may choose the mod, unless the program is made for one.
void chooseMod(const Any& arguments) {
  if (*TARGET_MOD) return;
  if (arguments["auto-mod-start"]) AUTO_MOD_START = true;
  // Only the first word counts: --mod a b chooses a.
  if (const Any mod = arguments["mod"]) TARGET_MOD = mod[1].as<std::string>();
}

// The order matters: settings come from Config, so it is loaded before the window, the frame rate
// and the volume are set, and the states must stand in States before setState names one.
void boot(int argc, char** argv, Machine& machine) {
  const Any self = Any::of(Vantora);
  Hotswapper->start();
  self.set("Args", parseArguments(argc, argv));
  self.set("Version", Any::global("Version").call<Any>(files::read("VERSION")));
  self.set("Config", Vantora->loadConfig());
  Vantora->openWorkers();
  Vantora->resetGame();
  Input->loadBinds();

  machine.window.setIcon(platform::Pixels::read("icon.png"));
  self.set("icon", wrap<PictureData>(std::make_shared<const platform::Pixels>(machine.window.icon())));
  self.set("game_default_name", machine.window.title());
  Vantora->resetWindow();
  if (files::exists("gamecontrollerdb.txt")) platform::pads::addMappings(files::read("gamecontrollerdb.txt"));
  FRAMERATE = Vantora->setting("fps").as<double>(30);
  Vantora->setVolume(Vantora->setting("masterVolume").as<double>(0.6));
  Vantora->hideCursor();
  const bool rare = platform::Random().whole(1, 1000) == 1;
  Any::setGlobal("MOUSE_SPRITE", Assets->readTexture(std::string("assets/sprites/vantora/") +
                                                     (rare ? "glintrover" : "mouse") + ".png"));
  // A folder that can't be written is only warned about: the game can still be played.
  tryOrWarn("nothing can be saved", [] {
    files::createFolder("mods");
    files::createFolder("saves");
  });

  Vantora->openShaders();
  Registry->initialize();
  const Any chapters = Any::table();
  for (const char* file : {"configs/chapter1.json", "configs/chapter2.json"}) chapters.append(readJsonFile(file));
  self.set("ChapterConfigs", chapters);
  Overlay->readPictures();
  self.set("Stage", script::make<Stage>());
  Any::setGlobal("SCREEN_CANVAS", Graphics->newCanvas(*SCREEN_WIDTH, *SCREEN_HEIGHT));
  callState(Any::global("MobileControls"), "load");

  chooseMod(Vantora->field("Args"));
  // "Loading" calls the global LoadingState and files the result under the short name that
  // setState takes.
  for (const std::string name : {"Loading", "MainMenu", "Testing"})
    self["States"].set(name, Any::global((name + "State").c_str()).call<Any>());
  Any::setGlobal("MainMenu", self["States"]["MainMenu"]);
  Vantora->setState("Loading", script::Rest{});
  DISCORD_RPC_AVAILABLE = platform::presence::available();
  Vantora->startPresence();
}

constexpr const char* cases_help = R"(Plays case files in the engine, without a window or a sound device.

  cases [--only WORDS] FILE_OR_FOLDER...

  --only WORDS            only the cases that have these words in their name
  CASES_PICTURES=FOLDER   keeps there what t.picture(name) shows
  CASES_SEED=2            draws other random numbers
  CASES_RATE=60           ticks a second, for cases that name no rate
  CASES_PATIENCE=5        lets each case take so many times longer: for a debugger or a slow machine)";

// What the command line of `cases` asks for.
struct CaseChoice {
  std::vector<std::string> files;
  std::string only;  // words that a case's name must have

  explicit CaseChoice(const std::vector<std::string>& arguments) {
    for (size_t i = 0; i < arguments.size(); ++i) {
      // The word after --only is taken whatever it looks like; as the last argument, --only is
      // refused like an unknown option.
      if (arguments[i] == "--only" && i + 1 < arguments.size())
        only = arguments[++i];
      else if (arguments[i].starts_with("--"))
        throw std::runtime_error("unknown option " + arguments[i] + "; cases --help shows those that there are");
      else
        add(arguments[i]);
    }
    if (files.empty()) throw std::runtime_error("name the case files to play; cases --help tells more");
  }

 private:
  void add(const fs::path& place) {
    if (!fs::is_directory(place)) return files.push_back(place.string());
    // Only what this folder adds is sorted, as the iterator gives no fixed order. Naming b.lua and
    // then a folder with c.lua and a.lua lists b, a, c, so the order on the command line holds.
    const auto named = static_cast<std::ptrdiff_t>(files.size());
    for (const fs::path& inside : fs::recursive_directory_iterator(place))
      if (inside.extension() == ".lua") files.push_back(inside.string());
    std::sort(files.begin() + named, files.end());
  }
};

template <class Body>
int reportingProblems(Body&& body, void (*report)(const std::string&)) {
  try {
    return body();
  } catch (const std::exception& error) {
    report(std::string("Vantora can't start: ") + error.what());
    return 1;
  }
}

}  // namespace

int run(int argc, char** argv, const Customisation& customisation) {
  platform::memory::arrange();
  return reportingProblems(
      [&] {
        // Outside the block, so that window, sound and Lua state are closed before a restart
        // begins the program anew.
        std::optional<Loop::End> end;
        {
          Machine machine(files::saveFolder("vantora"), platform::Audio::heard);
          Scripts scripts;
          const platform::Interruptions interruptions(script::stopWhereItRuns);
          customise(customisation);
          // A script's error is turned into text while the Lua state is there; thrown on as an
          // exception, it reaches the report after everything is closed.
          if (const auto problem = problemOf([&] { boot(argc, argv, machine); })) throw std::runtime_error(*problem);
          Loop loop;
          while (!end) end = loop.pass();
        }
        if (end->restart) platform::system::restart(argv);
        return end->code;
      },
      [](const std::string& text) {
        say(text);
        platform::system::tell("Vantora", text);
      });
}

int runCases(int argc, char** argv) {
  const std::vector<std::string> arguments(argv + 1, argv + argc);
  if (arguments == std::vector<std::string>{"--help"}) {
    say(cases_help);
    return 0;
  }
  platform::memory::arrange();
  return reportingProblems(
      [&] {
        const CaseChoice choice(arguments);
        setenv("SDL_VIDEODRIVER", "offscreen", 0);
        // A folder of its own for each run keeps the saves of other runs out. The cleaner is made
        // before the Machine, so it removes the folder after that has closed.
        const fs::path save =
            fs::temp_directory_path() / ("vantora-cases-" + std::to_string(platform::Random().whole(0, 1 << 30)));
        struct Cleaner {
          fs::path folder;
          ~Cleaner() { fs::remove_all(folder); }
        } cleaner{save};
        platform::clock::simulate();  // sounds and videos follow the ticks, however fast these run
        Machine machine(save, platform::Audio::unheard);
        Scripts scripts;
        const platform::Interruptions interruptions(script::stopWhereItRuns);
        int code = 1;
        const bool fine = script::guard(
            [&] {
              // Both files must lie there before boot, which reads the configuration and starts
              // the state that looks for mods.
              files::write("settings.json", R"({"skipIntro": true})");
              files::write("mods/cases/mod.json", R"({"id": "cases"})");
              // Only the program's name: the options of cases aren't the engine's, and Vantora's
              // Args stays an empty table.
              char* no_arguments[] = {argv[0]};
              boot(1, no_arguments, machine);
              Loop loop;
              const Any runner = script::runEmbedded("src/engine/debug/cases.lua");
              runner["start"].call(choice.files, choice.only);
              // The runner answers the seconds of the next tick; whatever isn't a number ends the
              // loop.
              while (const std::optional<double> step = runner["step"].call<Any>().as<double>()) {
                platform::clock::sleep(*step);
                // tick rather than pass: an error is told to the runner, which is then asked for
                // the next step, instead of opening the error screen.
                script::guard([&] { loop.tick(*step); }, [&](const Any& error) { runner["fail"].call(error); });
                if (platform::Interruptions::happened()) {
                  say("Stopped before the cases were done.");
                  code = platform::Interruptions::exit_code;
                  // Leaves the guarded body only, which counts as success, so the exit code set
                  // above is returned.
                  return;
                }
                script::collect();
              }
              code = runner["report"].call<int>();
            },
            [](const Any& error) { say("Error: " + messageOf(error) + "\n" + script::traceback(script::L, 1)); });
        return fine ? code : 1;
      },
      say);
}
