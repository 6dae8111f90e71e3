/*
 * Runs the change from one state to the next and passes presence, volume and cursor on to the
 * platform. A change calls the old state's leave, the new one's init on its first visit, then its
 * enter, which gets the old state before the caller's own arguments. The presence record,
 * masterVolume and MOUSE_VISIBLE are also stored where scripts can read them. The class set-up at
 * the end makes the States table in which setState looks up names.
 */
#include "engine/core/vantora.hpp"

#include <algorithm>

#include "engine/core/meanwhile.hpp"
#include "platform/audio.hpp"
#include "platform/presence.hpp"
#include "platform/system.hpp"

using script::Any;

void Vantora::setState_(Any state, script::Rest arguments) {
  Any next = state;
  if (!state.isTable()) next = field("States")[state];
  if (!next.isTable())
    script::fail("there is no state " + (state.isText() ? '"' + *state.as<std::string>() + '"' : state.kind()));

  // A leave, init or enter may change the state again, so calls can nest; the 21st level fails
  // instead of going deeper.
  const Meanwhile nested(state_changes_, state_changes_ + 1);
  if (state_changes_ > 20) script::fail("the states change each other without end, in their leave or enter");
  const Any previous = state_;
  callState(previous, "leave");
  if (entered_.absent()) {
    // Weak keys: having been entered once doesn't keep a state alive.
    Any seen = Any::table(), weak = Any::table();
    weak.set("__mode", "k");
    Any::global("setmetatable").call<Any>(seen, weak);
    entered_ = seen;
  }
  if (!entered_.get()[next]) {
    // Marked before the call, so an init that switches to its own state doesn't run init twice.
    entered_.get().set(next, true);
    callState(next, "init");
  }
  // Set between the two calls: in leave, getState still answers the old state, in enter the new
  // one.
  state_ = next;
  callState(next, "enter", previous, arguments);
}

// --- what a chat service shows about the player

// Few machines have the client: what a mod got wrong is left out, and no error on those alone.
static void sendPresence(const Any& record) {
  platform::presence::update({
      .state = record["state"].as<std::string>(""),
      .details = record["details"].as<std::string>(""),
      .largeImageKey = record["largeImageKey"].as<std::string>(""),
      .largeImageText = record["largeImageText"].as<std::string>(""),
      .startTimestamp = record["startTimestamp"].as<int64_t>(0),
      .instance = record["instance"].as<int8_t>(0),
  });
}

void Vantora::setPresence_(Any record) {
  if (!record) record = Any::table();
  if (!record.isTable()) script::fail("what the presence shows must be a table, not " + record.kind());
  // Stored even if nothing can be shown now, because startPresence sends this record later.
  Any::setGlobal("DISCORD_RPC_PRESENCE", record);
  if (DISCORD_RPC_AVAILABLE && setting("discordRPC")) sendPresence(record);
}

void Vantora::startPresence() {
  if (!DISCORD_RPC_AVAILABLE || !setting("discordRPC")) return;
  platform::presence::start(DISCORD_RPC_ID, true);
  sendPresence(getPresence());
}

void Vantora::stopPresence() {
  // Stops only while the setting is still on, so the call must come before the setting is turned
  // off.
  if (DISCORD_RPC_AVAILABLE && setting("discordRPC")) platform::presence::stop();
}

// --- volume and cursor

void Vantora::setVolume_(double volume) {
  previewVolume(volume);
  saveConfig();
}

void Vantora::previewVolume(double volume) {
  // A volume of 1.5 is stored and played as 1, one of -0.2 as 0.
  volume = std::clamp<double>(volume, 0, 1);
  field("Config").set("masterVolume", volume);
  platform::audio::setVolume(volume);
}

Any Vantora::getVolume_() { return setting("masterVolume"); }

void Vantora::hideCursor_() {
  if (!setting("systemCursor") || !setting("alwaysShowCursor")) platform::system::showCursor(false);
  MOUSE_VISIBLE = false;
}

void Vantora::showCursor_() {
  if (setting("systemCursor")) platform::system::showCursor(true);
  MOUSE_VISIBLE = true;
}

void Vantora::updateCursor_() {
  if (MOUSE_VISIBLE)
    showCursor();
  else
    hideCursor();
  // The settings have the last word over the system's cursor, while MOUSE_VISIBLE keeps what was
  // asked for.
  if (!setting("systemCursor"))
    platform::system::showCursor(false);
  else if (setting("alwaysShowCursor"))
    platform::system::showCursor(true);
}

SCRIPT_CLASS(Vantora) {
  Any::global("Vantora").set("States", Any::table());
  Any::setGlobal("DISCORD_RPC_PRESENCE", Any::table());
  script::runEmbedded("src/engine/core/events.lua");
  script::runEmbedded("src/engine/mods/modlife.lua");
}
