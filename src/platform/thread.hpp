// Worker threads, and the channels by which they talk with the main one: first in, first out.
#pragma once

#include <atomic>
#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <optional>
#include <stop_token>
#include <string>
#include <thread>

#include "platform/plain.hpp"

namespace platform {

class Channel {
 public:
  void push(Plain message);
  std::optional<Plain> pop();                         // what waits first, if anything does
  std::optional<Plain> demand(std::stop_token stop);  // waits for a message; nothing once the thread is to stop
  void clear();

 private:
  std::mutex lock_;
  std::condition_variable_any arrived_;
  std::deque<Plain> messages_;
};

Channel& channel(const std::string& name);  // the same one for the same name, for the program's whole life

// Runs `work` until it ends or is asked to stop, which the destructor does, and waits for. An exception that leaves
// `work` ends the thread and reaches the main loop as an event `threadError`.
class Worker {
 public:
  explicit Worker(std::function<void(std::stop_token)> work);
  bool running() const { return running_; }
  void stop() { thread_.request_stop(); }

 private:
  std::atomic<bool> running_ = true;
  std::jthread thread_;
};

}  // namespace platform
