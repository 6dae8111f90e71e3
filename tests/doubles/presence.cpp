// A presence client for tests: it prints what it is told.
#include "modules/presence.h"

#include <cstdio>

extern "C" const presence_client* vantora_presence() {
  static const presence_client client = {
      [](const char*, int) { std::puts("presence: start"); },
      [](const presence_record* record) { std::printf("presence: %s|%s\n", record->state, record->largeImageKey); },
      [] { std::puts("presence: stop"); },
  };
  return &client;
}
