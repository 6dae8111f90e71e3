// What the player sees once a frame has failed: what happened, where, and how to go on.
//
// It learns all about the error and the mod when it is made, and then draws with the machine alone: whatever is broken
// in a mod, this works.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/clock.hpp"
#include "platform/events.hpp"
#include "platform/graphics.hpp"
#include "script/script.hpp"

class ErrorScreen {
 public:
  enum class Answer { toMenu, restart, close };

  // `trace`: where the error was raised, as the interpreter tells it. To be made while the failed calls still stand.
  ErrorScreen(const script::Any& error, const std::string& trace);
  ErrorScreen();  // when there was no room left to find out anything: the calls ran too deep

  std::optional<Answer> pass();  // handles what the player did and draws a frame; an answer when it is over

 private:
  void readError(const script::Any& error, const std::string& trace);
  void readEngine();
  void readMod();
  void open();

  std::optional<Answer> handle(const platform::Event& event);
  bool pressCounts() const;
  std::optional<Answer> ask();
  Answer leave() const { return hard_reset_ ? Answer::restart : Answer::toMenu; }
  void copy();

  void draw();
  double drawHeader();  // gives the height that it needs
  void drawTrace(double y);
  void drawCritical();
  void drawMascot();
  void drawHints();
  void drawHint(const std::string& key, const platform::TextureRef& button, const std::string& what, double y);
  void drawLibraries();
  bool mouseOverMod() const;

  void print(const std::string& text, double x, double y);
  double printWrapped(const std::string& text, double y);  // gives the number of lines

  bool critical_ = false;
  std::string message_, trace_;
  bool in_routine_ = false;  // the trace begins with that of a routine
  std::string version_, mod_, libraries_;
  bool borders_ = true;      // the window has room for one
  bool hard_reset_ = false;  // the mod can't be left without a fresh start

  platform::FontRef big_, small_;
  platform::TextureRef figure_, caption_;  // the rare mascot
  std::vector<platform::TextureRef> animation_;
  platform::TextureRef leaving_button_, copying_button_;  // of the gamepad
  double scale_ = 1, width_ = 640, height_ = 480;         // of the screen, in its own units
  double frame_ = 0;                                      // of the animation
  double copied_ = 0;                                     // 1 after a copy, and back to 0
  platform::Stopwatch watch_;
  double opened_at_ = platform::clock::now();
};
