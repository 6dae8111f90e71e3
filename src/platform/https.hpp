// Requests to the web, where the optional module "https" is installed. They take their time: use a worker.
#pragma once

#include <map>
#include <optional>
#include <stop_token>
#include <string>

namespace platform::https {

using Headers = std::map<std::string, std::string>;
struct Request {
  std::string url;
  std::string method = "get";
  Headers headers = {};
  std::optional<std::string> data = {};
};
struct Answer {
  int status = 0;  // 0: no answer came, and the body says why
  std::string body;
  Headers headers;  // names in lower case
};

bool available();
Answer request(const Request& request, std::stop_token stop = {});

}  // namespace platform::https
