/* What the module "presence" and the engine agree on. It speaks to a chat service that shows what its users play. */
#pragma once

#include <stdint.h>

#ifdef __cplusplus
extern "C" {
#endif

struct presence_record {
  const char* state;
  const char* details;
  const char* largeImageKey;
  const char* largeImageText;
  int64_t startTimestamp; /* seconds since 1970 */
  int8_t instance;
};

/* All are called on the main thread and must not wait for the service. */
struct presence_client {
  void (*start)(const char* application, int register_program);
  void (*update)(const struct presence_record* record);
  void (*stop)(void);
};

/* The entry point, "vantora_presence", is called once. */
typedef const struct presence_client* presence_entry(void);

#ifdef __cplusplus
}
#endif
