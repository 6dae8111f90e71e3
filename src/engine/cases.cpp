// What the case runner needs of the machine.
#include "engine/report.hpp"
#include "platform/events.hpp"
#include "script/script.hpp"

class Cases : public script::Instance {
 public:
  static constexpr bool service = true;

  // Puts the key into the platform's event queue as a press or a release. Just the kind and the
  // text are set; the event's other fields keep their defaults.
  METHOD(key) void key_(std::string key, bool down) {
    platform::events::push({.kind = down ? platform::Event::keyPressed : platform::Event::keyReleased, .text = key});
  }
  METHOD(lines) std::vector<std::string> lines_() { return saidLines(); }
  METHOD(forget) void forget_() { forgetLines(); }
};
SCRIPT_CLASS(Cases) { METHODS(Cases, key, lines, forget) }
