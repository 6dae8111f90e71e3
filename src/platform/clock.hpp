// Time that only goes forward.
#pragma once

namespace platform {

namespace clock {
double now();                // seconds since the program began
void sleep(double seconds);  // lets others work
double real();               // the same as `now`, but never simulated
void simulate();             // for tests: from now on time passes only in `sleep`, which takes none
}  // namespace clock

// Measures the frames of a loop.
class Stopwatch {
 public:
  double lap();                                         // seconds since the last lap
  double lapsPerSecond() const { return per_second_; }  // over the last whole second

 private:
  double last_ = clock::now();
  double counted_since_ = last_;
  int laps_ = 0;
  double per_second_ = 0;
};

}  // namespace platform
