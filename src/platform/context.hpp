// Tells whether the drawing context in which something was made is still there. Scripts may hold pictures and shaders
// until after the window has closed; there is nothing left to delete then.
#pragma once

namespace platform {

class Context {
 public:
  bool lives() const { return made_in_ == current_; }

  static void begin() { current_ = ++last_; }
  static void end() { current_ = 0; }

 private:
  inline static int current_ = 0, last_ = 0;
  int made_in_ = current_;
};

}  // namespace platform
