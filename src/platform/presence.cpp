/*
 * Passes each call on to the table of functions that the optional module hands out, and does
 * nothing where there is none. client() fetches the table at its first call and keeps it.
 */
#include "platform/presence.hpp"

#include "modules/presence.h"
#include "platform/module.hpp"

namespace platform::presence {
namespace {

const presence_client* client() {
  // Both are set once, so a module that failed to load is not tried again.
  static const Module module("presence", "vantora_presence");
  static const presence_client* const client = module ? module.entry<presence_entry>()() : nullptr;
  return client;
}

// The service refuses longer texts. A character is never cut in two.
std::string cut(std::string text, size_t most) {
  if (text.size() <= most) return text;
  while (most > 0 && (text[most] & 0xc0) == 0x80) --most;
  // `most` now lies at the start of a character: if one takes bytes 126 and 127, a limit of 127
  // falls to 126 and the whole character goes.
  return text.substr(0, most);
}

}  // namespace

bool available() { return client(); }

void start(const std::string& application, bool register_program) {
  if (available()) client()->start(application.c_str(), register_program);
}

void update(const Record& record) {
  if (!available()) return;
  const std::string state = cut(record.state, 127), details = cut(record.details, 127);
  const std::string key = cut(record.largeImageKey, 4095), text = cut(record.largeImageText, 127);
  const presence_record shown = {state.c_str(), details.c_str(),       key.c_str(),
                                 text.c_str(),  record.startTimestamp, record.instance};
  client()->update(&shown);
}

void stop() {
  if (available()) client()->stop();
}

}  // namespace platform::presence
