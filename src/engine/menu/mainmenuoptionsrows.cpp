// Which settings the options offer, and how those change that are more than ON or OFF.
#include "engine/assets/assets.hpp"
#include "engine/core/vantora.hpp"
#include "engine/input/input.hpp"
#include "engine/menu/mainmenuoptions.hpp"
#include "engine/menu/mainmenustate.hpp"
#include "platform/presence.hpp"
#include "platform/window.hpp"
#include "utils/texts.hpp"

using namespace mainmenu;

namespace {

// At one frame per tick, going from 0 to 1 takes 50 frames.
constexpr double volume_speed = 0.02;  // in a frame
constexpr double frames_between_noises = 3;
constexpr double offered_frame_rates[] = {30, 60, 120, 144, 240};  // and between the ends 0: unlimited
constexpr double least_window_scale = 0.125;

double masterVolume() { return Vantora->getVolume().as<double>(1); }
double windowScale() { return Vantora->setting("windowScale").as<double>(1); }

// Finds the neighbouring rate in a ring where 0 lies between 240 and 30. Upwards, 60 gives 120,
// and 240 finds nothing higher and gives 0. Downwards, the last match wins: 120 gives 60, 30 gives
// 0, and 0 accepts every rate and so ends at 240.
double nextFrameRate(double rate, int step) {
  double next = 0;
  for (const double offered : offered_frame_rates) {
    if (step > 0 && offered > rate) return offered;
    if (step < 0 && (offered < rate || rate == 0)) next = offered;
  }
  return next;
}

// Below 1 the scale doubles or halves, above it goes by whole steps: 0.5, 1, 2, 3 upwards, and 2,
// 1, 0.5 downwards. The two comparisons differ at 1 itself, which leads up to 2 and down to 0.5.
double nextWindowScale(double scale, int step) {
  if (step > 0) return scale < 1 ? scale * 2 : scale + 1;
  return scale <= 1 ? scale / 2 : scale - 1;
}

script::Any shownFrameRate(double x, double y) {
  if (Vantora->setting("fps") != 0) return Vantora->setting("fps");
  // For 0 the sign is drawn here and an absent value returned, so that drawOption prints nothing
  // over it.
  drawWithShadow(Assets->getTexture("vantora/menu_infinity"), {x, y + 10});
  return {};
}

void switchPresence(bool on) {
  if (on)
    Vantora->startPresence();
  else if (DISCORD_RPC_AVAILABLE)
    platform::presence::stop();
}

}  // namespace

// --- registering

void MainMenuOptions::registerOptionsPage_(std::string id, std::string name) {
  // A second registration of an id changes nothing: the first name and the rows added since then
  // stay.
  if (options[id]) return;
  pages.add(id);
  options.set(id, Page().id(id).name(name).options({}));
}

void MainMenuOptions::registerOption_(Any page, std::string name, Function value, Function callback) {
  const Option option = Option().name(name).value(value).callback(callback);
  // A single id is wrapped into a list of one, so both forms of `page` take the same way. An id
  // without a page fails in pageOf.
  for (const Any& id : page.as(Array<Any>{page}))
    Array<Option>(pageOf(id.to<std::string>("the id of a page")).options()).add(option);
}

void MainMenuOptions::registerConfigOption_(Any page, std::string name, std::string setting, Function callback) {
  // The setting is read whenever the row is drawn, so a row that stands on two pages shows the
  // same on both.
  const auto show = [](std::string key) { return Vantora->setting(key.c_str()) ? "ON" : "OFF"; };
  const auto flip = [](std::string key, Function after) {
    const bool on = !Vantora->setting(key.c_str());
    // The new value is stored before the callback runs. Some callbacks, such as the one for
    // "Fullscreen", take no value and act on what is stored.
    Vantora->setSetting(key.c_str(), on);
    if (after) after(on);
  };
  registerOption(page, name, closure(show, setting), closure(flip, setting, callback));
}

script::Function MainMenuOptions::entering(State editing) {
  // The state is bound to the closure, which a row can then call without arguments.
  return closure([this](State next) { setState(next); }, editing);
}

void MainMenuOptions::initializeOptions_() {
  // Pages come first, since registerOption fails for a page that isn't there. The order of these
  // calls is the order of the pages.
  registerOptionsPage("general", "GENERAL");
  registerOptionsPage("graphics", "GRAPHICS");
  registerOptionsPage("engine", "ENGINE");
  registerGeneralOptions();
  // This adds rows to "general" as well, and they follow those registered just before.
  registerGraphicsOptions();
  registerEngineOptions();
}

void MainMenuOptions::registerGeneralOptions() {
  // The screen is pushed over this one, which therefore isn't left: the selected page and row are
  // still there on return.
  const auto openControls = [this](std::string device) { menu->pushState(Screen::CONTROLS, Rest{device}); };
  registerOption("general", "Master Volume", closure([] { return percentText(masterVolume()); }),
                 entering(State::VOLUME));
  registerOption("general", "Keyboard Controls", nullptr, closure(openControls, "keyboard"));
  registerOption("general", "Gamepad Controls", nullptr, closure(openControls, "gamepad"));
  registerConfigOption("general", "Auto-Run", "autoRun");
  registerConfigOption("general", "Discord RPC", "discordRPC", closure([](bool on) { switchPresence(on); }));
}

void MainMenuOptions::registerGraphicsOptions() {
  const Array<std::string> both{"general", "graphics"};
  registerConfigOption(both, "Fullscreen", "fullscreen", closure([] { Vantora->resetWindow(); }));
  registerOption(both, "Window Scale", closure([] { return utils::numberText(windowScale()) + "x"; }),
                 entering(State::WINDOWSCALE));
  registerOption(both, "Border", closure([] { return Vantora->getBorderName(); }), entering(State::BORDER));
  registerConfigOption(both, "Simplify VFX", "simplifyVFX");
  registerOption("graphics", "Target FPS", closure([](double x, double y) { return shownFrameRate(x, y); }),
                 entering(State::FPS));
  registerConfigOption("graphics", "VSync", "vSync",
                       closure([](bool on) { platform::Window::current().setVsync(on); }));
  registerConfigOption("graphics", "Frame Skip", "frameSkip");
}

void MainMenuOptions::registerEngineOptions() {
  const Function updateCursor = closure([] { Vantora->updateCursor(); });
  registerConfigOption("engine", "Skip Intro", "skipIntro");
  registerConfigOption("engine", "Display FPS", "showFPS");
  registerOption("engine", "Default Name", closure([] { return Vantora->setting("defaultName"); }),
                 closure([this] { menu->pushState(Screen::DEFAULTNAME); }));
  registerConfigOption("engine", "Skip Name Entry", "skipNameEntry");
  registerConfigOption("engine", "Debug Hotkeys", "debug");
  registerConfigOption("engine", "Verbose Loader", "verboseLoader");
  registerConfigOption("engine", "Use System Mouse", "systemCursor", updateCursor);
  registerConfigOption("engine", "Always Show Mouse", "alwaysShowCursor", updateCursor);
  registerConfigOption("engine", "Instant Quit", "instantQuit");
}

// --- editing a value

bool MainMenuOptions::endsEditing(const std::string& key) {
  // Confirm and cancel both end the editing and keep the value, since each change has already been
  // applied. True tells the caller that the key is used up.
  if (!Input->isConfirm(key) && !Input->isCancel(key)) return false;
  play("ui_select");
  setState(State::MENU);
  return true;
}

void MainMenuOptions::onKeyPressedVolume_(std::string key) {
  // Steps scaled by the frame time leave odd fractions; at the end 0.5137 becomes 0.51.
  if (endsEditing(key)) Vantora->setVolume(std::round(masterVolume() * 100) / 100);
}

void MainMenuOptions::updateVolume_() {
  // Both keys together cancel out, and an open overlay counts as no key at all.
  const int step = OVERLAY_OPEN ? 0 : Input->down("right") - Input->down("left");
  if (step == 0) {
    noise_timer = frames_between_noises;  // so that a hold begins with one
    return;
  }
  Vantora->setVolume(masterVolume() + step * volume_speed * DTMULT);
  if (noise_timer >= frames_between_noises) {
    // The remainder is kept, so the noises hold their pace when ticks are uneven: a timer of 3.5
    // goes on from 0.5. At one frame per tick, the noise comes on the first tick and then on every
    // third.
    noise_timer = std::fmod(noise_timer, frames_between_noises);
    play("noise");
  }
  noise_timer += DTMULT;
}

void MainMenuOptions::onKeyPressedBorder_(std::string key) {
  if (endsEditing(key)) return;
  const auto types = Vantora->getBorderTypes().to<Array<Array<Any>>>("the types of borders");
  // A stored border that is not among the types leaves this at 1, so the first type is taken as
  // the current one.
  int position = 1;
  for (int other = 1; other <= types.size(); ++other)
    if (types[other][1] == Vantora->setting("borders")) position = other;
  // This must be read before moveWithin changes the position.
  const bool was_off = types[position][1] == "off";
  if (!moveWithin(position, horizontalStep(key), types.size())) return;
  Vantora->setSetting("borders", types[position][1]);
  if (was_off || types[position][1] == "off") Vantora->resetWindow();  // it gains or loses its margin
}

void MainMenuOptions::onKeyPressedFPS_(std::string key) {
  if (endsEditing(key)) {
    // The rate is taken from the setting once more; if that holds no number, the current one
    // stays.
    FRAMERATE = Vantora->setting("fps").as<double>(FRAMERATE);
  } else if (const int step = horizontalStep(key)) {
    play("ui_move");
    FRAMERATE = nextFrameRate(FRAMERATE, step);
    Vantora->setSetting("fps", *FRAMERATE);
  }
}

// Each size is another window, and the last one ends the program: a held key stops at the first.
void MainMenuOptions::onKeyPressedWindowScale_(std::string key, bool is_repeat) {
  const int step = horizontalStep(key);
  // Repeats are turned away before endsEditing, which would act on the key.
  if (is_repeat || endsEditing(key) || step == 0) return;
  play("ui_move");
  // Going down from 1 passes 0.5, 0.25 and 0.125, and the next press ends here. The setting goes
  // back to 1 first, so that it doesn't keep the tiny scale.
  if (step < 0 && windowScale() <= least_window_scale) {  // the window has shrunk to nothing
    Vantora->setSetting("windowScale", 1);
    return Vantora->quit();
  }
  // Both settings are stored before resetWindow, which is given neither of them.
  Vantora->setSetting("fullscreen", false);
  Vantora->setSetting("windowScale", nextWindowScale(windowScale(), step));
  Vantora->resetWindow();
}
