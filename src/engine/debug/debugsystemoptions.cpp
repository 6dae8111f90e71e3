// The main debug menu, and the engine's switches below it.
#include "engine/core/vantora.hpp"
#include "engine/debug/debugsystem.hpp"
#include "engine/debug/hotswapper.hpp"
#include "engine/game/battle/battle.hpp"
#include "engine/game/game.hpp"
#include "engine/input/input.hpp"
#include "platform/window.hpp"
#include "utils/texts.hpp"

namespace {

constexpr double offered_frame_rates[] = {30, 60, 120, 144, 165, 240};
constexpr double offered_speeds[] = {0.05, 0.1, 0.2, 0.5, 1.5, 2, 5, 10};

bool isPlaying() { return Vantora->getState() == game(); }
// The game's own state counts only while the game is what the engine runs, so that is asked first.
bool isPlayingIn(GameState::State state) { return isPlaying() && game().state == state; }

// Both have to change together: the setting is what describeFrameRate reads back, and FRAMERATE is
// the value in use. A rate of 0 stands for unlimited.
void setFrameRate(double rate) {
  Vantora->field("Config").set("fps", rate);
  FRAMERATE = rate;
}

std::string describeFrameRate() {
  // A missing setting counts as 0 and reads "Unlimited", like the 0 that the Unlimited option
  // sets.
  const double rate = Vantora->setting("fps").as<double>(0);
  return "Set the target FPS. (" + (rate > 0 ? utils::numberText(rate) : "Unlimited") + ")";
}

void reloadFromMenu() {
  // Comes before the other checks, so a mod with this option restarts the whole engine, whether or
  // not shift is held.
  if (Vantora->getModOption("hardReset")) return Vantora->quit("restart");
  if (MOD_LOADING) return;  // by an earlier press
  // With a mod loaded it is reloaded, and shift chooses "save" over "temp". Without one there is
  // nothing to reload, and the engine goes to its menu.
  if (script::Any::global("Mod"))
    Vantora->quickReload(Input->shift() ? "save" : "temp");
  else
    Vantora->returnToMenu();
}

}  // namespace

// Makes the function of an option that opens a menu. Row 0 means the search field of a search
// menu; in an ordinary menu updateBounds would turn it into the last row, so those are entered
// with 1.
script::Function DebugSystem::entering(const std::string& menu, int row) {
  return closure([this](std::string menu, int row) { enterMenu(menu, row); }, menu, row);
}

// Rows of an ordinary menu show in the order they were registered, so this is called last to put
// Back at the bottom.
void DebugSystem::registerBack(const std::string& menu) {
  registerOption(menu, "Back", "Go back to the previous menu.", closure([this] { returnMenu(); }));
}

// --- the main menu

void DebugSystem::registerDefaults_() {
  // The refresh after the scan runs all registration again, with whatever code was swapped in, and
  // leads back to "main".
  const auto hotswap = [this] {
    Hotswapper->scan();
    refresh();
  };
  registerConfigOption("main", "Object Selection Pausing", "Pauses the game when the object selection menu is opened.",
                       "objectSelectionSlowdown");
  registerOption("main", "Engine Options", "Configure various noningame options.", entering("engine_options", 1));
  // The description is a function because the switch can change while the menu shows; a text would
  // keep the value from the time of registering.
  registerOption("main", "Fast Forward", closure([this] { return appendBool("Speed up the engine.", *FAST_FORWARD); }),
                 entering("fast_forward", 1));
  registerOption("main", "Debug Rendering",
                 closure([this] { return appendBool("Draw debug information.", *DEBUG_RENDER); }),
                 closure([] { DEBUG_RENDER = !DEBUG_RENDER; }));
  registerOption("main", "Hotswap", "Swap out code from the files. Might be unstable.", closure(hotswap));
  // Kept in a member because pressInMenu recognises the Reload row by comparing its function with
  // this one. The option has to get this very function, not another closure that does the same.
  reload_ = closure([] { reloadFromMenu(); });
  registerOption("main", "Reload", "Reload the mod. Hold shift to\nnot temporarily save.", *reload_);
  registerGameOptions();
}

// All of these are registered once, whatever the game is doing. The last argument of each decides
// on every listing whether it shows, so no refresh is needed when the game's state changes.
void DebugSystem::registerGameOptions() {
  using enum GameState::State;
  const Function in_game = closure([] { return isPlaying(); });
  const Function with_borders = closure([] { return isPlaying() && Vantora->setting("borders") == "dynamic"; });
  const Function in_overworld = closure([] { return isPlayingIn(OVERWORLD); });
  // Two states, in keeping with refresh, which lists "legend_select" for OVERWORLD and for LEGEND.
  const Function in_story = closure([] { return isPlayingIn(OVERWORLD) || isPlayingIn(LEGEND); });
  const Function in_battle = closure([] { return isPlayingIn(BATTLE); });
  const auto testSounds = [this] {
    fadeMusicOut();
    enterMenu("sound_test", 0);
  };
  // Uses the battle without a check, so it relies on in_battle to hide the option while no battle
  // runs.
  const auto endBattle = [this] {
    game().battle->setState(Battle::State::VICTORY);
    closeMenu();
  };
  const auto add = [this](const char* name, const Any& description, const Function& func, const Function& shown) {
    registerOption("main", name, description, func, shown);
  };

  add("Noclip", closure([this] { return appendBool("Toggle interaction with solids.", *NOCLIP); }),
      closure([] { NOCLIP = !NOCLIP; }), in_game);
  add("Give Item", "Give an item.", entering("give_item", 0), in_game);
  add("Portrait Viewer", "Enter the portrait viewer menu.", closure([this] { setState(State::FACES); }), in_game);
  add("Flag Editor", "Enter the flag editor menu.", closure([this] { setState(State::FLAGS); }), in_game);
  add("Sound Test", "Enter the sound test menu.", closure(testSounds), in_game);
  add("Change Party", "Enter the party change menu.", entering("change_party", 0), in_game);
  add("Border Test", "Enter the border test menu.", entering("border_menu", 0), with_borders);
  // From here on, the conditions have to agree with the lists of exclusive menus in refresh. If an
  // option showed in a state its menu isn't listed for, leaveMisplacedMenu would throw the user
  // back to "main".
  add("Select Map", "Switch to a new map.", entering("select_map", 0), in_overworld);
  add("Start Encounter", "Start an encounter.", entering("encounter_select", 0), in_overworld);
  add("Enter Shop", "Enter a shop.", entering("select_shop", 0), in_overworld);
  add("Play Cutscene", "Play a cutscene.", entering("cutscene_select", 0), in_overworld);
  add("Play Legend", "Play a legend cutscene.", entering("legend_select", 0), in_story);
  add("Start Wave", "Start a wave.", entering("wave_select", 0), in_battle);
  add("End Battle", "Instantly complete a battle.", closure(endBattle), in_battle);
}

// --- the engine's switches

void DebugSystem::registerEngineOptions() {
  const std::string menu = "engine_options";
  registerConfigOption(menu, "Show FPS", "Toggle the FPS display.", "showFPS");
  registerOption(menu, "Target FPS", closure([] { return describeFrameRate(); }), entering("engine_option_fps", 1));
  // Writing the setting doesn't reach the window by itself, so the callback passes the value on.
  // It runs after the flip and reads the new one.
  registerConfigOption(menu, "VSync", "Toggle Vsync.", "vSync",
                       closure([] { platform::Window::current().setVsync(bool(Vantora->setting("vSync"))); }));
  registerConfigOption(menu, "Frame Skip", "Toggle frame skipping.", "frameSkip");
  registerOption(menu, "Print Performance", "Show performance in the console.",
                 closure([] { Any::setGlobal("PERFORMANCE_TEST_STAGE", "UPDATE"); }));
  registerOption(menu, "Force GC", "Force a garbage collection.", closure([] { script::collectAll(); }));
  // Fails on purpose, to try out what the engine does with an error.
  registerOption(menu, "Force Crash", "Force a crash.", closure([] { script::fail("Debug crash!"); }));
  registerBack(menu);
}

void DebugSystem::registerFrameRates() {
  const std::string menu = "engine_option_fps";
  // The rate is bound as an argument of each closure, so one function serves all the rows.
  const auto choose = [](double rate) { setFrameRate(rate); };
  const auto askForRate = [this] {
    const auto take = [](std::string answer) {
      // An answer that holds no number changes nothing, and the old rate stays.
      if (const Any rate = numberIn(answer)) setFrameRate(rate.to<double>());
    };
    ask("Enter FPS", "Enter the target FPS youd like.", closure(take));
  };
  // The 0 is what describeFrameRate shows as "Unlimited".
  registerOption(menu, "Unlimited", "Set the target FPS to unlimited.", closure(choose, 0));
  for (const double rate : offered_frame_rates)
    registerOption(menu, rate, "Set the target FPS to " + utils::numberText(rate) + ".", closure(choose, rate));
  registerOption(menu, "Custom", "Set the target FPS to a custom value.", closure(askForRate));
  registerBack(menu);
}

void DebugSystem::registerSpeeds() {
  const std::string menu = "fast_forward";
  // The only row here that turns fast forward on or off. The rows below just set the speed, which
  // can be chosen while it is off.
  registerOption(menu, "[Toggle]", closure([this] { return appendBool("Speed up the engine.", *FAST_FORWARD); }),
                 closure([] { FAST_FORWARD = !FAST_FORWARD; }));
  for (const double speed : offered_speeds) {
    const std::string name = "x" + utils::numberText(speed);
    registerOption(menu, name, "Set the fast forward speed to " + name + " multiplier.",
                   closure([](double speed) { FAST_FORWARD_SPEED = speed; }, speed));
  }
  // After the loop, so that Back follows the speeds.
  registerBack(menu);
}
