// What the player and the system do, as one queue of plain records, and the state of the keys and the mouse.
#pragma once

#include <cstdint>
#include <optional>
#include <set>
#include <string>

namespace platform {

struct Event {
  enum Kind {
    quit,           // value: the exit code; text "restart" asks for a fresh start
    focus,          // on: gained, else lost
    resize,         // x, y: the window's new size
    keyPressed,     // text: the key; scancode; on: the system's own repeat
    keyReleased,    // text, scancode
    textInput,      // text
    mousePressed,   // x, y, button from 1, presses; on: made by a touch
    mouseReleased,  // the same
    mouseMoved,     // x, y, dx, dy; on: made by a touch
    wheelMoved,     // x, y
    padAdded,       // device
    padRemoved,     // device
    padPressed,     // device; text: the button
    padReleased,    // device; text: the button
    padMoved,       // device; text: the axis; value: -1 to 1, triggers 0 to 1
    touchPressed,   // device: the touch; x, y, dx, dy
    touchMoved,     // the same
    touchReleased,  // the same
    threadError,    // text: what the thread's error said
  };

  Kind kind;
  std::string text = {};
  std::string scancode = {};  // the key by its place on the keyboard
  bool on = false;
  int button = 0;
  int presses = 0;
  int64_t device = 0;
  double x = 0, y = 0, dx = 0, dy = 0;  // in the window's pixels
  double value = 0;
};

namespace events {

// Turns pads, touch and the like on for as long as it lives.
class Source {
 public:
  Source();
  ~Source();
  Source(const Source&) = delete;
};

std::optional<Event> next();         // the oldest that waits
void push(Event event);              // as if it had happened: from any thread, also for tests
void forget();                       // what waits, and what is held
const char* name(Event::Kind kind);  // "keypressed", "focus": as handlers are called

// As of the events that `next` has seen coming. Keys are named as in `keyPressed`: "a", "return", "lshift", "kp+".
bool keyDown(const std::string& key);
bool keyExists(const std::string& key);
bool mouseDown(int button);
struct Position {
  double x, y;
};
Position mouse();

void setTextInput(bool on);  // off at the start
void setKeyRepeat(bool on);  // whether the system's repeats come; off at the start

// Letters such as the Russian ones go by their place, as "z" or "x". Those among these names keep their own.
void setBoundKeys(std::set<std::string> keys);

}  // namespace events
}  // namespace platform
