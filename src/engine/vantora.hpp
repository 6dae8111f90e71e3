// The engine itself, as one table of functions: settings, states, mods, saves, the window, the worker threads.
// Its functions are spread over files by subject.
#pragma once

#include <memory>

#include "engine/state.hpp"
#include "platform/random.hpp"
#include "platform/thread.hpp"
#include "script/script.hpp"

class Vantora : public script::Instance {
 public:
  static constexpr bool service = true;

  // States and frame services (vantora.cpp)
  METHOD(setState) void setState_(script::Any state, script::Rest arguments);
  METHOD(getState) script::Any getState_() { return state_; }
  METHOD(getTime) double getTime_() { return RUNTIME; }
  METHOD(setPresence) void setPresence_(script::Any record);
  METHOD(getPresence) script::Any getPresence_() { return script::Any::global("DISCORD_RPC_PRESENCE"); }
  METHOD(setVolume) void setVolume_(double volume);
  METHOD(getVolume) script::Any getVolume_();
  METHOD(updateCursor) void updateCursor_();
  METHOD(hideCursor) void hideCursor_();
  METHOD(showCursor) void showCursor_();

  // Settings, save slots and data files (saves.cpp)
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

  // Requests to the worker threads (workers.cpp). The callbacks run once the answer is there.
  METHOD(loadAssets) void loadAssets_(std::string dir, std::string loader, script::Any paths = {}, script::Any after = {});
  METHOD(clearAssets) void clearAssets_(bool include_mods = false);
  METHOD(forgetRequests) void forgetRequests_();
  METHOD(fetch) bool fetch_(std::string url, script::Any options = {});

  // A mod's life (modlife.lua) and what it needs (modlife.cpp)
  HOOK(loadMod) HOOK(startMod) HOOK(clearModState) HOOK(returnToMenu) HOOK(quickReload)
  METHOD(quit) void quit_(script::Any result = {});  // an exit code, or "restart"
  METHOD(stopAudio) void stopAudio_();
  METHOD(resetConstants) void resetConstants_();
  METHOD(resetGame) void resetGame_();

  // Events and questions to the mod (events.lua): callEvent stands in events.hpp
  HOOK(callEvent) HOOK(modCall) HOOK(libCall) HOOK(modGet) HOOK(getModOption) HOOK(getLibConfig)

  void openWorkers();  // once, before the first state
  void openShaders();

  // The start of every update: time, schedulers, answers of the worker threads.
  void beginTick(double step);

  // A field of the engine table, as scripts see it: field("Config")["fps"].
  script::Any field(const char* name) const { return script::Any::of(this)[name]; }
  script::Any setting(const char* name) const { return field("Config")[name]; }

 private:
  void startLoader();
  void takeLoaderAnswers();
  void takeWebAnswer();

  std::unique_ptr<platform::Worker> loader_, web_;
  script::Value state_{this};
  script::Value entered_{this};  // the states that had their `init`
};

// Calls a state's method if it has one of that name.
template <class... A>
script::Any callState(const script::Any& state, const char* name, const A&... arguments) {
  if (!state.isTable()) return {};
  const script::Any method = state[name];
  return method.isFunction() ? method.call<script::Any>(state, arguments...) : script::Any();
}
