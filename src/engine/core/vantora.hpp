// The engine itself, as one table of functions: settings, states, mods, saves, the window, the worker threads.
// Its functions are spread over files by subject.
#pragma once

#include <memory>

#include "engine/core/state.hpp"
#include "platform/random.hpp"
#include "platform/thread.hpp"
#include "script/script.hpp"

class ErrorScreen;

class Vantora : public script::Instance {
  SCRIPT_MEMBERS(Vantora)

 public:
  static constexpr bool service = true;

  // States and frame services (vantora.cpp)
  METHOD(setState) void setState_(script::Any state, script::Rest arguments);
  METHOD(getState) script::Any getState_() { return state_; }
  METHOD(getTime) double getTime_() { return RUNTIME; }
  METHOD(setPresence) void setPresence_(script::Any record);
  METHOD(getPresence) script::Any getPresence_() { return script::Any::global("DISCORD_RPC_PRESENCE"); }
  METHOD(setVolume) void setVolume_(double volume);
  void previewVolume(double volume);  // the same without writing the settings
  METHOD(getVolume) script::Any getVolume_();
  METHOD(updateCursor) void updateCursor_();
  METHOD(hideCursor) void hideCursor_();
  METHOD(showCursor) void showCursor_();

  // The window, the game's picture in it and the border around that (app/screen.cpp)
  METHOD(resetWindow) void resetWindow_();
  METHOD(isConsole) bool isConsole_();
  METHOD(bordersEnabled) bool bordersEnabled_();
  METHOD(getBorderTypes) script::Any getBorderTypes_();  // {id, name, border} each
  METHOD(getBorderData) script::Any getBorderData_(script::Any id);
  METHOD(getBorderName) script::Any getBorderName_();
  METHOD(getBorderSize) std::tuple<double, double> getBorderSize_();  // of the whole area, in window pixels
  METHOD(getRelativeBorderSize) std::tuple<double, double> getRelativeBorderSize_();  // what it adds to the window
  METHOD(getBorder) script::Any getBorder_();
  METHOD(processDynamicBorder) script::Any processDynamicBorder_();
  METHOD(showBorder) void showBorder_(double time = 0.5);
  METHOD(hideBorder) void hideBorder_(Number time = {}, bool keep_old = false);
  METHOD(transitionBorder) void transitionBorder_(double time = 1);
  METHOD(getGameScale) double getGameScale_();
  METHOD(getSideOffsets) std::tuple<double, double> getSideOffsets_();
  METHOD(getSoulColor) script::Rest getSoulColor_();
  METHOD(getDesiredWindowTitle) std::string getDesiredWindowTitle_();
  METHOD(setDesiredWindowTitleAndIcon) void setDesiredWindowTitleAndIcon_();

  // Settings, save slots and data files (vantorasaves.cpp)
  METHOD(loadConfig) script::Any loadConfig_();
  METHOD(saveConfig) void saveConfig_();
  METHOD(saveGame) void saveGame_(script::Any slot, script::Any data);
  METHOD(loadGame) void loadGame_(script::Any slot, script::Any fade);
  METHOD(getSaveFile) script::Any getSaveFile_(script::Any slot, std::optional<std::string> folder);
  METHOD(hasSaveFile) bool hasSaveFile_(script::Any slot, std::optional<std::string> folder);
  METHOD(hasAnySaves) bool hasAnySaves_(std::optional<std::string> folder);
  METHOD(saveData) void saveData_(std::string file, script::Any data, std::optional<std::string> folder);
  METHOD(loadData) script::Any loadData_(std::string file, std::optional<std::string> folder);
  METHOD(eraseData) void eraseData_(std::string file, std::optional<std::string> folder);

  // Requests to the worker threads (app/workers.cpp). The callbacks run once the answer is there.
  METHOD(loadAssets)
  void loadAssets_(std::string dir, std::string loader, script::Any paths = {}, script::Any after = {});
  METHOD(clearAssets) void clearAssets_(bool include_mods = false);
  METHOD(forgetRequests) void forgetRequests_();
  METHOD(fetch) bool fetch_(std::string url, script::Any options = {});

  // A mod's life (mods/modlife.lua) and what it needs (mods/modlife.cpp)
  HOOK(loadMod)   // (id, save_id, save_name, after): false if there is no such mod
  HOOK(startMod)  // the same for one that must be there
  HOOK(returnToMenu)
  HOOK(quickReload)                                  // ("temp", "save" or "none")
  METHOD(quit) void quit_(script::Any result = {});  // an exit code, or "restart"
  METHOD(stopAudio) void stopAudio_();
  METHOD(resetConstants) void resetConstants_();
  METHOD(resetGame) void resetGame_();

  // The engine's globals and what lies in them, as they were before a mod came (app/modtraces.cpp)
  METHOD(rememberGlobals) void rememberGlobals_();
  METHOD(restoreGlobals) void restoreGlobals_();
  METHOD(forgetGlobals) void forgetGlobals_();
  METHOD(keepChanges) void keepChanges_(script::Any before);

  // Events and questions to the mod (events.lua): callEvent stands in events.hpp
  HOOK(callEvent)
  HOOK(modCall)        // (name, ...)
  HOOK(libCall)        // (id, name, ...)
  HOOK(iterLibraries)  // a function that answers one id after the other
  HOOK(getModOption)
  HOOK(getModOptions)  // (id): what the manifest's "config" sets for a library, or for "vantora"
  HOOK(chooseOption)   // (defaults, overrides, key, merge, deep_merge)

  // The way of a key, and the keys that work everywhere (app/hotkeys.cpp)
  METHOD(onKeyPressed) void onKeyPressed_(std::string key, bool is_repeat = false);
  METHOD(onKeyReleased) void onKeyReleased_(std::string key);
  METHOD(onWheelMoved) void onWheelMoved_(double x, double y);
  bool developersHoldKeys();  // in the console or the debug system: the game sees none
  METHOD(openDocumentation) void openDocumentation_();
  METHOD(takeScreenshot) void takeScreenshot_();
  void drawScreenshotFlash();  // over the finished frame
  void keepScreenshot();       // once the frame that was asked for stands

  // Opens the error screen (app/loop.cpp). It answers a function that the loop then calls in the place of its ticks,
  // until that answers "reload", "restart" or an exit code.
  METHOD(errorHandler) script::Any errorHandler_(script::Any error = {});
  void closeErrorScreen() { error_screen_.reset(); }

  // What the loop draws around the game's picture.
  void drawBorder();
  void drawCursor();

  void dropState() { state_ = script::Any::table(); }  // without its `leave`, which fails

  void startPresence();  // tells the chat service who plays, if there is one and the player wants it
  void stopPresence();

  void openWorkers();   // once, before the first state
  void closeWorkers();  // asks them to end
  void openShaders();

  // The start of every update: time, schedulers, answers of the worker threads (app/loop.cpp).
  void beginTick(double step);

  // A field of the engine table, as scripts see it: field("Config")["fps"].
  script::Any field(const char* name) const { return script::Any::of(this)[name]; }
  script::Any setting(const char* name) const { return field("Config")[name]; }
  void setSetting(const char* name, const script::Any& value) { field("Config").set(name, value); }

 private:
  void fadeBorder(double step);
  void startLoader();
  void takeLoaderAnswers();
  void takeWebAnswer();

  std::unique_ptr<platform::Worker> loader_, web_;
  std::shared_ptr<ErrorScreen> error_screen_;
  std::string screenshot_;  // the file that the next frame goes to
  script::Value state_{this};
  int state_changes_ = 0;        // under way, one inside the other
  script::Value entered_{this};  // the states that had their `init`
  script::Value before_mod_{this};
};
SERVICE(Vantora)

// Calls a state's method if it has one of that name.
template <class... A>
script::Any callState(const script::Any& state, const char* name, const A&... arguments) {
  if (!state.isTable()) return {};
  const script::Any method = state[name];
  return method.isFunction() ? method.call<script::Any>(state, arguments...) : script::Any();
}
