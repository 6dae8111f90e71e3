// How the engine's own code speaks to the running mod and its libraries:
//
//   if (callEvent("onKeyPressed", key, is_repeat).first()) return;  // a mod took care of it
//
// The names are those of VANTORA_EVENT. Every handler runs; the mod's answer wins, else the last library's that gave
// one. Nobody answers where no mod runs.
#pragma once

#include "engine/core/vantora.hpp"

template <class... A>
script::Rest callEvent(const char* event, const A&... arguments) {
  if (!script::pushMethod(*Vantora, Vantora::callEvent_number)) return {};
  return script::call<script::Rest>("callEvent", event, arguments...);
}

// Whether anybody handles an event: where asking costs much, as for each letter of a text.
inline bool isHandled(const char* event) {
  const script::Any mod = script::Any::global("Mod");
  if (!mod.isTable()) return false;
  bool handled = mod[event].isFunction();
  if (const script::Any libraries = mod["libs"])
    libraries.each([&](const script::Any&, const script::Any& library) { handled |= library[event].isFunction(); });
  return handled;
}

// The running mod's libraries in the order of their loading, for questions that go to each in turn with libCall.
inline std::vector<script::Any> libraryIds() {
  std::vector<script::Any> ids;
  const script::Function next(Vantora->iterLibraries());
  while (const script::Any id = next()) ids.push_back(id);
  return ids;
}
