// Turns real time into ticks: at most one update and one draw a pass, and the error screen when a frame fails.
#pragma once

#include <functional>
#include <optional>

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
  void openError(const script::Any& error);
  std::optional<End> showError();
  void leaveError();

  platform::Stopwatch watch_;
  double waiting_ = 0;       // seconds not yet turned into ticks
  script::Any error_frame_;  // runs instead of everything else, while it is there
  bool error_frame_failed_ = false;
};
