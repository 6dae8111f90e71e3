// Turns real time into ticks: at most one update and one draw a pass, and the error screen when a frame fails.
#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "engine/app/errorscreen.hpp"
#include "platform/clock.hpp"
#include "script/script.hpp"

class Loop {
 public:
  // Why the program ends: an exit code, or a fresh start.
  struct End {
    int code = 0;
    bool restart = false;
  };

  std::optional<End> pass();

  // One tick of that length, without waiting for its time to come. Errors reach the caller.
  std::optional<End> tick(double step);

  static void quit();  // what has to happen before the program ends

 private:
  std::optional<End> guarded(const std::function<std::optional<End>()>& body);  // an error brings up the error screen
  std::optional<End> run();
  std::optional<End> handleEvents();
  void update(double step);
  void draw();
  std::optional<End> showError();

  platform::Stopwatch watch_;
  double waiting_ = 0;                         // seconds not yet turned into ticks
  std::unique_ptr<ErrorScreen> error_screen_;  // instead of everything else, while it is there
};
