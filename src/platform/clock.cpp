/*
 * Gives seconds since the start from a steady clock, or from a pretended one that `sleep` moves
 * on, and times loops with whichever is in use.
 */
#include "platform/clock.hpp"

#include <atomic>
#include <chrono>
#include <thread>

namespace platform {
namespace clock {
namespace {

const auto began = std::chrono::steady_clock::now();
std::atomic<bool> simulated = false;
std::atomic<double> pretended = 0;

}  // namespace

double real() { return std::chrono::duration<double>(std::chrono::steady_clock::now() - began).count(); }

double now() { return simulated ? pretended.load() : real(); }

void sleep(double seconds) {
  if (simulated)
    pretended = pretended + seconds;
  else
    std::this_thread::sleep_for(std::chrono::duration<double>(seconds));
}

void simulate() {
  // Set before the switch, so that no thread reads the initial 0 and sees time jump back.
  pretended = now();
  simulated = true;
}

}  // namespace clock

double Stopwatch::lap() {
  const double now = clock::now();
  const double passed = now - last_;
  last_ = now;
  ++laps_;
  // 61 laps in 1.02 seconds give about 59.8; that stands until another second has passed.
  if (now - counted_since_ >= 1) {
    per_second_ = laps_ / (now - counted_since_);
    counted_since_ = now;
    laps_ = 0;
  }
  return passed;
}

}  // namespace platform
