// Who sees a key or a turn of the wheel, and the keys that work everywhere.
//
// Input has recorded the key when it arrives here. Whoever acts on a press clears it (Input.clear), and those who come
// later leave it alone.
#include <fmt/format.h>

#include <ctime>

#include "engine/assets/assets.hpp"
#include "engine/core/report.hpp"
#include "engine/core/vantora.hpp"
#include "engine/debug/hotswapper.hpp"
#include "engine/drawing/graphics.hpp"
#include "engine/input/input.hpp"
#include "engine/input/textinput.hpp"
#include "platform/files.hpp"
#include "platform/system.hpp"
#include "utils/texts.hpp"

using script::Any;

namespace {

Any engineConsole() { return Vantora->field("Console"); }
bool consoleIsClosed() { return !engineConsole() || !engineConsole()["is_open"]; }

// --- keys that work everywhere

void toggleFastForward() { FAST_FORWARD = !FAST_FORWARD; }

void toggleFullscreen() {
  Vantora->field("Config").set("fullscreen", !Vantora->setting("fullscreen"));
  Vantora->resetWindow();
}

void hotswap() {
  say("Hotswapping files...");
  say("NOTE: Might be unstable. If anything goes wrong, it's not our fault :P");
  Hotswapper->scan();
}

void reloadMod() {
  const bool alt = Input->alt(), shift = Input->shift();
  if ((alt && shift) || Vantora->getModOption("hardReset")) return Vantora->quit("restart");
  if (MOD_LOADING) return;  // by an earlier press
  if (Any::global("Mod"))
    Vantora->quickReload(alt ? "none" : shift ? "save" : "temp");
  else
    Vantora->returnToMenu();
}

struct Hotkey {
  const char* key;  // none: the action "fast_forward"
  void (*run)();
  bool (*when)() = nullptr;
};
// The first that fits a press takes it.
constexpr Hotkey hotkeys[] = {
    {"f2", toggleFastForward},
    {nullptr, toggleFastForward, consoleIsClosed},
    {"f3", [] { Vantora->openDocumentation(); }},
    {"f4", toggleFullscreen},
    {"f6", [] { DEBUG_RENDER = !DEBUG_RENDER; }},
    {"f8", hotswap},
    {"f9", [] { Vantora->takeScreenshot(); }},
    {"r", reloadMod, [] { return Input->ctrl() && consoleIsClosed(); }},
};

void runHotkey(const std::string& key) {
  for (const Hotkey& hotkey : hotkeys) {
    const bool fits = hotkey.key ? key == hotkey.key : Input->is("fast_forward", key);
    if (fits && (!hotkey.when || hotkey.when())) return hotkey.run();
  }
}

// Ctrl+Shift+Alt+T, for whoever bound the keys so that nothing works any more.
void restoreBindings() {
  Input->resetBinds();
  Input->saveBinds();
  Assets->playSound("impact");
  callState(Vantora->getState(), "onBindsRestored");
}

// Alt+Return. Return alone confirms, so nobody else may see it, nor that it is held.
void toggleFullscreenWithReturn() {
  Input->clear("return", true);
  toggleFullscreen();
}

// --- the developer tools

template <class... A>
Any tellDebugSystem(const char* name, const A&... arguments) {
  return callState(Vantora->field("DebugSystem"), name, arguments...);
}

bool closeDebugMenu() {
  if (!tellDebugSystem("isMenuOpen")) return false;
  Assets->playSound("ui_move");
  tellDebugSystem("closeMenu");
  return true;
}

void runDeveloperKey(const std::string& key) {
  if (Vantora->field("DebugSystem") && Input->is("debug_menu", key)) {
    Input->clear("debug_menu");
    closeDebugMenu();
  } else if (Input->is("console", key) && !closeDebugMenu() && engineConsole() && consoleIsClosed()) {
    Input->clear("console");
    script::invoke(engineConsole(), "open");
  }
}

// To whoever types, a letter is a letter: a player may have bound it to fast-forward.
bool isTyped(const std::string& key) {
  const bool writes = utils::length(utils::valid(key)) == 1 || key == "space";
  return TextInput->active && writes && !Input->ctrl() && !Input->alt() && !Input->gui();
}

template <class... A>
void tellState(const char* name, const A&... arguments) {
  if (!TextInput->active && !OVERLAY_OPEN) callState(Vantora->getState(), name, arguments...);
}

}  // namespace

// --- the way of a key

void Vantora::onKeyPressed_(std::string key, bool is_repeat) {
  if (key == "t" && !is_repeat && Input->ctrl() && Input->shift() && Input->alt()) return restoreBindings();
  if (key == "return" && !is_repeat && Input->alt()) return toggleFullscreenWithReturn();
  const bool is_button = Input::isButton(key);
  if (!TextInput->active && !(is_button && Input->gamepad_locked)) {
    if (!is_button) Input->active_gamepad.reset();
    tellState("onKeyPressed", key, is_repeat);
  }
  if (!TextInput->active && Input->shouldProcess(key)) runDeveloperKey(key);
  const bool is_typed = isTyped(key);
  if (!is_typed) tellDebugSystem("onKeyPressed", key, is_repeat);
  if (is_repeat) return;
  if (!is_typed && Input->shouldProcess(key)) runHotkey(key);
  TextInput->onKeyPressed(key);
}

void Vantora::onKeyReleased_(std::string key) {
  TextInput->onKeyReleased(key);
  tellDebugSystem("onKeyReleased", key);
  tellState("onKeyReleased", key);
}

void Vantora::onWheelMoved_(double x, double y) {
  tellDebugSystem("onWheelMoved", x, y);
  tellState("onWheelMoved", x, y);
}

// A mod may set OVERLAY_OPEN for a window of its own, which is a part of the game and reads the keys there.
bool Vantora::developersHoldKeys() {
  if (!OVERLAY_OPEN) return false;
  const Any tools = field("DebugSystem");
  return !consoleIsClosed() || (tools && !(tools["state"] == "IDLE"));
}

// --- what the keys need of the machine

// A page on the web, if the program names one, or the pages that came with the engine.
void Vantora::openDocumentation_() {
  const bool on_web = !(*DOCUMENTATION_PAGE).empty();
  const std::string place = on_web ? *DOCUMENTATION_PAGE : platform::files::real("docs").string();
  const bool shown = on_web ? platform::system::openAddress(place) : platform::system::openFolder(place);
  if (!shown) warn("Nothing can show the documentation: " + place);
}

void Vantora::takeScreenshot_() {
  screenshot_ = fmt::format("screenshots/{}-{:.14g}.png", std::time(nullptr), *RUNTIME);
  platform::system::vibrate(0.1);
  Assets->playSound("camera_flash");
  SCREENSHOT_DISPLAY = 0;
  TAKING_SCREENSHOT = true;
}

// A white frame that narrows after a screenshot. The picture itself is without it.
void Vantora::drawScreenshotFlash() {
  const double thickness = TAKING_SCREENSHOT ? 0 : 20 * (1 - SCREENSHOT_DISPLAY);
  TAKING_SCREENSHOT = false;
  if (thickness <= 0) return;
  platform::Graphics& graphics = renderer();
  const double scale = getGameScale(), width = graphics.width() / scale, height = graphics.height() / scale;
  graphics.setColor({});
  for (const platform::Rect& side : {platform::Rect{0, 0, thickness, height},
                                     {width - thickness, 0, thickness, height},
                                     {0, 0, width, thickness},
                                     {0, height - thickness, width, thickness}})
    graphics.rectangle(platform::Shape::fill, side);
}

void Vantora::keepScreenshot() {
  if (screenshot_.empty()) return;
  const std::string file = std::exchange(screenshot_, {});
  tryOrWarn("the screenshot is lost", [&] { platform::files::write(file, renderer().read().png()); });
}
