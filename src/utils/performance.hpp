// Times sections of one frame, for the developer's menu.
//
//   void World::sortChildren_() {
//     const utils::Timed timed("World#sortChildren");
//
// costs nothing while no test runs. The main loop times a whole update or draw as "Total".
#pragma once

#include <functional>

#include "platform/clock.hpp"
#include "utils/utility.hpp"

namespace utils {

void pushPerformance_(std::string name);
void popPerformance_();
void printPerformance_();
UTILITY(pushPerformance)
UTILITY(popPerformance)
UTILITY(printPerformance)

// The global PERFORMANCE_TEST: nil, or while a test runs a table with the seconds that each section took, each time.
class PerformanceTest final : public script::GlobalBase {
 public:
  PerformanceTest() : GlobalBase("PERFORMANCE_TEST") {}
  explicit operator bool() const { return table_ != LUA_NOREF; }
  void push() const override;
  bool take(int index) override;
  std::string kind() const override { return "a table or nil"; }
  void reset() override;
  void record(const char* section, double seconds) const;  // calls no script: a destructor may do it

 private:
  int table_ = LUA_NOREF;
};
inline PerformanceTest PERFORMANCE_TEST;

// It keeps its own start, so it doesn't matter what scripts push or pop meanwhile.
class Timed {
 public:
  explicit Timed(const char* name)
      : name_(PERFORMANCE_TEST ? name : nullptr), start_(name_ ? platform::clock::now() : 0) {}
  ~Timed() {
    if (name_) PERFORMANCE_TEST.record(name_, platform::clock::now() - start_);
  }
  Timed(const Timed&) = delete;

 private:
  const char* name_;  // null while nothing is measured
  double start_;
};

}  // namespace utils
