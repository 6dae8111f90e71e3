/*
 * Passes messages between threads through named queues, and runs work on threads that report their
 * failures. Each queue has one lock for its messages; a push wakes one waiting thread, and a
 * waiting take ends with a message or a stop request. A worker's exception is caught on its own
 * thread, where it would otherwise end the program, and goes on as an event.
 */
#include "platform/thread.hpp"

#include <exception>
#include <map>

#include "platform/events.hpp"

namespace platform {

void Channel::push(Plain message) {
  {
    const std::lock_guard guard(lock_);
    messages_.push_back(std::move(message));
  }
  // After the lock is released, so the woken thread doesn't run straight into it.
  arrived_.notify_one();
}

std::optional<Plain> Channel::pop() {
  const std::lock_guard guard(lock_);
  if (messages_.empty()) return {};
  Plain first = std::move(messages_.front());
  messages_.pop_front();
  return first;
}

std::optional<Plain> Channel::demand(std::stop_token stop) {
  std::unique_lock guard(lock_);
  // The wait gives up the lock while it sleeps. A message already there is still taken after a
  // stop request; only an empty queue then gives nothing.
  if (!arrived_.wait(guard, stop, [&] { return !messages_.empty(); })) return {};
  Plain first = std::move(messages_.front());
  messages_.pop_front();
  return first;
}

void Channel::clear() {
  const std::lock_guard guard(lock_);
  messages_.clear();
}

Channel& channel(const std::string& name) {
  static std::mutex lock;
  static auto& channels = *new std::map<std::string, Channel>;  // for ever: a thread may wait on one during `exit`
  const std::lock_guard guard(lock);
  // Made on first use. A map's entries don't move, so references stay good as names are added.
  return channels[name];
}

// The thread uses `this`: running_ is declared before thread_, so it is set before the thread
// starts and outlives the join.
Worker::Worker(std::function<void(std::stop_token)> work)
    : thread_([this, work = std::move(work)](std::stop_token stop) {
        std::string error = "a worker thread failed";
        bool failed = true;
        try {
          work(stop);
          failed = false;
        } catch (const std::exception& problem) {
          error = problem.what();
        } catch (...) {
        }
        running_ = false;
        if (failed) events::push({.kind = Event::threadError, .text = error});
      }) {}

}  // namespace platform
