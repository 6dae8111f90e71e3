// The module "https": requests to the web over libcurl.
#include "modules/https.h"

#include <curl/curl.h>

#include <algorithm>
#include <cctype>
#include <cstring>
#include <memory>
#include <string>
#include <utility>
#include <vector>

namespace {

// 67,108,864 bytes of body, counted as curl hands them over, after any unpacking.
constexpr size_t largest = 64 << 20;
constexpr long longest = 60;  // seconds
constexpr const char* agent = "Vantora";

// Gathers the answer while curl runs. Nothing of it goes to the engine before the transfer has
// succeeded, so a failed request gives its reason and no half of a body.
struct Reply {
  std::vector<std::pair<std::string, std::string>> headers;
  std::string body;
  const https_answer* answer;
};

// Called for each piece that arrives. The unnamed argument is the element size, which curl always
// gives as 1. Returning anything but `size` makes curl stop with an error, which perform then
// reports.
size_t takeBody(char* bytes, size_t, size_t size, void* reply) {
  std::string& body = static_cast<Reply*>(reply)->body;
  if (body.size() + size > largest) return 0;  // ends the request
  body.append(bytes, size);
  return size;
}

size_t takeHeader(char* bytes, size_t, size_t size, void* reply) {
  auto& headers = static_cast<Reply*>(reply)->headers;
  std::string line(bytes, size);
  while (!line.empty() && std::isspace(static_cast<unsigned char>(line.back()))) line.pop_back();
  if (line.starts_with("HTTP/")) headers.clear();  // after a redirection, the next answer begins
  const size_t colon = line.find(':');
  // The blank line at the end of the headers, or a status line such as "HTTP/1.1 200 OK", has no
  // colon and is passed over. It still has to return `size`, or the transfer would end.
  if (colon == line.npos) return size;
  std::string name = line.substr(0, colon);
  // Header names don't depend on case, so one spelling is enough to look them up: "Content-Type:
  // text/html" becomes "content-type" and "text/html".
  std::transform(name.begin(), name.end(), name.begin(), [](unsigned char c) { return std::tolower(c); });
  const size_t value = line.find_first_not_of(" \t", colon + 1);
  headers.emplace_back(name, value == line.npos ? "" : line.substr(value));
  return size;
}

// Curl calls this from within curl_easy_perform, on the same thread; any result but 0 ends the
// transfer.
int checkStop(void* reply, curl_off_t, curl_off_t, curl_off_t, curl_off_t) {
  const https_answer* answer = static_cast<Reply*>(reply)->answer;
  return answer->stopped(answer->context);
}

// A line break in a header would begin another one.
bool isOneLine(const char* text) { return !std::strpbrk(text, "\r\n"); }

int fail(const https_answer* answer, const char* reason) {
  answer->body(answer->context, reason, std::strlen(reason));
  return 0;
}

int perform(const https_request* request, const https_answer* answer) {
  const std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> handle(curl_easy_init(), curl_easy_cleanup);
  if (!handle) return fail(answer, "out of memory");
  CURL* curl = handle.get();

  std::string method = request->method;
  std::transform(method.begin(), method.end(), method.begin(), [](unsigned char c) { return std::toupper(c); });
  // The method goes into the request line as it stands, where a space or a line break would change
  // the request. Hence letters only, and at least one.
  if (method.empty() || !std::all_of(method.begin(), method.end(), [](unsigned char c) { return std::isalpha(c); })) {
    return fail(answer, "not a request method");
  }
  // Nothing owns this list until `headers` takes it below, so a return from within the loop has to
  // free it.
  curl_slist* lines = nullptr;
  // Goes in steps of two up to a null in place of a name; each name needs a value behind it, as
  // both are read. The whole array may be null.
  for (const char* const* header = request->headers; header && *header; header += 2) {
    if (!isOneLine(header[0]) || !isOneLine(header[1]))
      return curl_slist_free_all(lines), fail(answer, "a header holds a line break");
    // An empty value is written with a semicolon here.
    lines = curl_slist_append(lines, (header[0] + std::string(*header[1] ? ": " : ";") + header[1]).c_str());
  }
  // Curl doesn't copy the list, so it has to live until the transfer is over.
  const std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)> headers(lines, curl_slist_free_all);

  Reply reply{{}, {}, answer};
  // Starts out empty because curl doesn't describe every error here; perform then falls back to
  // the general text for the code.
  char reason[CURL_ERROR_SIZE] = "";
  curl_easy_setopt(curl, CURLOPT_ERRORBUFFER, reason);
  curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);  // other threads run
  curl_easy_setopt(curl, CURLOPT_URL, request->url);
  curl_easy_setopt(curl, CURLOPT_USERAGENT, agent);
  curl_easy_setopt(curl, CURLOPT_HTTPHEADER, headers.get());
  curl_easy_setopt(curl, CURLOPT_ACCEPT_ENCODING, "");

  // Whoever asks safely is never led to an unsafe address.
  const bool safe = curl_strnequal(request->url, "https:", 6);
  curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, "http,https");
  curl_easy_setopt(curl, CURLOPT_REDIR_PROTOCOLS_STR, safe ? "https" : "http,https");
  curl_easy_setopt(curl, CURLOPT_FOLLOWLOCATION, 1L);
  curl_easy_setopt(curl, CURLOPT_MAXREDIRS, 5L);
  curl_easy_setopt(curl, CURLOPT_SSL_VERIFYPEER, 1L);
  curl_easy_setopt(curl, CURLOPT_SSL_VERIFYHOST, 2L);

  // The 10 seconds to connect count towards the limit of the whole request.
  curl_easy_setopt(curl, CURLOPT_CONNECTTIMEOUT, 10L);
  curl_easy_setopt(curl, CURLOPT_TIMEOUT, longest);
  // Progress is off by default, and checkStop would never be called: the engine couldn't give up a
  // request.
  curl_easy_setopt(curl, CURLOPT_NOPROGRESS, 0L);
  curl_easy_setopt(curl, CURLOPT_XFERINFOFUNCTION, checkStop);
  curl_easy_setopt(curl, CURLOPT_XFERINFODATA, &reply);

  if (request->data) {
    // With the size given, the body may hold zero bytes. Curl reads it from the caller's memory,
    // which has to stay until perform returns.
    curl_easy_setopt(curl, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request->size));
    curl_easy_setopt(curl, CURLOPT_POSTFIELDS, request->data);
  }
  // HEAD needs an option of its own, or curl would wait for a body that never comes. POST with
  // data and GET without are what curl does anyway; any other pairing, such as PUT or a GET with
  // data, has its method named.
  if (method == "HEAD")
    curl_easy_setopt(curl, CURLOPT_NOBODY, 1L);
  else if (method != (request->data ? "POST" : "GET"))
    curl_easy_setopt(curl, CURLOPT_CUSTOMREQUEST, method.c_str());

  curl_easy_setopt(curl, CURLOPT_HEADERFUNCTION, takeHeader);
  curl_easy_setopt(curl, CURLOPT_HEADERDATA, &reply);
  curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, takeBody);
  curl_easy_setopt(curl, CURLOPT_WRITEDATA, &reply);

  // Blocks until the answer is complete, an error comes up or checkStop ends it.
  const CURLcode result = curl_easy_perform(curl);
  if (result != CURLE_OK) return fail(answer, *reason ? reason : curl_easy_strerror(result));
  // The headers go out first, then the body in one call. A status such as 404 counts as an answer
  // too, and comes with its own headers and body.
  for (const auto& [name, value] : reply.headers) {
    answer->header(answer->context, name.data(), name.size(), value.data(), value.size());
  }
  answer->body(answer->context, reply.body.data(), reply.body.size());
  long status = 0;
  curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &status);
  return static_cast<int>(status);
}

}  // namespace

// The global init has to come before the first handle is made; null tells the caller that it
// failed.
extern "C" __attribute__((visibility("default"))) https_perform* vantora_https() {
  return curl_global_init(CURL_GLOBAL_DEFAULT) == CURLE_OK ? perform : nullptr;
}
