/* What the module "https" and the engine agree on. */
#pragma once

#include <stddef.h>

#ifdef __cplusplus
extern "C" {
#endif

struct https_request {
  const char* url;
  const char* method;
  const char* const* headers; /* name, value, name, value ... and a null */
  const char* data;           /* the body, or null */
  size_t size;
};

/* The module calls these, each with `context`. */
struct https_answer {
  void* context;
  int (*stopped)(void* context); /* from time to time: not 0 to give up */
  void (*header)(void* context, const char* name, size_t name_size, const char* value, size_t value_size);
  void (*body)(void* context, const char* bytes, size_t size);
};

/* Answers with the status, or with 0 and the reason as the body. */
typedef int https_perform(const struct https_request* request, const struct https_answer* answer);

/* The entry point, "vantora_https", is called once. */
typedef https_perform* https_entry(void);

#ifdef __cplusplus
}
#endif
