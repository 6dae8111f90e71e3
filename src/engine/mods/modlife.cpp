// What the scripts of modlife.lua need of the machine and of the engine's own state.
#include "engine/core/constants.hpp"
#include "engine/core/report.hpp"
#include "engine/core/vantora.hpp"
#include "engine/mods/advice.hpp"
#include "engine/mods/methodnames.hpp"
#include "platform/audio.hpp"
#include "platform/events.hpp"

// A text travels in `.text`, which is empty for anything else; `.value` falls back to 0.
void Vantora::quit_(script::Any result) {
  platform::events::push({.kind = platform::Event::quit,
                          .text = result.isText() ? *result.as<std::string>() : "",
                          .value = result.as<double>(0)});
}

void Vantora::stopAudio_() { platform::audio::stopAll(); }
void Vantora::resetConstants_() { ::resetConstants(); }

void Vantora::resetGame_() {
  // The old mod's notes go before GameState is called, so that whatever is noted while the new
  // game is made stays.
  forgetWarnings();
  methodnames::forget();
  advice::forgetUses();
  const Any game = Any::global("GameState").call<Any>();
  Any::setGlobal("Game", game);
  // Both places must get the same object, or States would keep the game before.
  field("States").set("Game", game);
}
