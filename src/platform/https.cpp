/*
 * Passes a web request to a C function that the optional module brings, and gathers what it
 * reports into an Answer. The request is laid out as plain pointers, and every callback gets the
 * Context back as its first argument. Nothing is copied for the call, so the request, the header
 * list and the Context must outlive it.
 */
#include "platform/https.hpp"

#include <algorithm>
#include <vector>

#include "modules/https.h"
#include "platform/module.hpp"

namespace platform::https {
namespace {

https_perform* client() {
  // Looked up once, at the first call, and a failure is kept too: a module installed later isn't
  // noticed until the program starts again.
  static const Module module("https", "vantora_https");
  static https_perform* const perform = module ? module.entry<https_entry>()() : nullptr;
  return perform;
}

struct Context {
  Answer answer;
  std::stop_token stop;
};
Context& of(void* context) { return *static_cast<Context*>(context); }

}  // namespace

bool available() { return client(); }

Answer request(const Request& request, std::stop_token stop) {
  if (!available()) return {0, "the module \"https\" is not installed", {}};
  std::vector<const char*> headers;
  for (const auto& [name, value] : request.headers) headers.insert(headers.end(), {name.c_str(), value.c_str()});
  // The null marks the end, as no count is passed: two headers make five pointers.
  headers.push_back(nullptr);
  const https_request wanted = {request.url.c_str(), request.method.c_str(), headers.data(),
                                request.data ? request.data->data() : nullptr, request.data ? request.data->size() : 0};
  Context context{{}, stop};
  const https_answer answer = {
      &context,
      [](void* context) { return static_cast<int>(of(context).stop.stop_requested()); },
      [](void* context, const char* name, size_t name_size, const char* value, size_t value_size) {
        // A header that comes again is joined to the first: "a" and then "b" become "a, b".
        std::string& known = of(context).answer.headers[std::string(name, name_size)];
        if (!known.empty()) known += ", ";
        known.append(value, value_size);
      },
      [](void* context, const char* bytes, size_t size) { of(context).answer.body.append(bytes, size); },
  };
  context.answer.status = client()(&wanted, &answer);
  return std::move(context.answer);
}

}  // namespace platform::https
