// Ctrl+C in the terminal, and the system's request to end.
//
// Both arrive as a `quit` event. A program that doesn't come round to its events within a second is stuck: `when_stuck`
// may then end it with a word about where. If it is still there after another second, it ends without one.
#pragma once

namespace platform {

// Lives on the main thread, within the life of an events::Source.
class Interruptions {
 public:
  explicit Interruptions(void (*when_stuck)());  // called as a signal's handler, on the main thread, several times
  ~Interruptions();
  Interruptions(const Interruptions&) = delete;

  static void answered();  // the event has been taken
  static bool happened();  // at any time, answered or not
  static constexpr int exit_code = 130;
};

}  // namespace platform
