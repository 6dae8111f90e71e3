// The way of an event: to the engine's handler of its name, then to the current state's.
#include "engine/assets/media.hpp"
#include "engine/core/events.hpp"
#include "engine/input/input.hpp"
#include "engine/input/textinput.hpp"

using platform::Event;
using script::Rest;

// The order of these values is a contract: the closures in addHandlers and the state's own
// callbacks take them by position. For a pressed key `on` comes third and is read as the repeat
// flag; for a moved mouse it comes last and is read as is_touch.
static Rest argumentsOf(const Event& event) {
  switch (event.kind) {
    case Event::focus:
      return {event.on};
    case Event::resize:
      return {event.x, event.y};
    case Event::keyPressed:
      return {event.text, event.scancode, event.on};
    case Event::keyReleased:
      return {event.text, event.scancode};
    case Event::textInput:
      return {event.text};
    case Event::mousePressed:
    case Event::mouseReleased:
      return {event.x, event.y, event.button, event.on, event.presses};
    case Event::mouseMoved:
      return {event.x, event.y, event.dx, event.dy, event.on};
    case Event::wheelMoved:
      return {event.x, event.y};
    case Event::padAdded:
    case Event::padRemoved:
      return {event.device};
    case Event::padPressed:
    case Event::padReleased:
      return {event.device, event.text};
    case Event::padMoved:
      return {event.device, event.text, event.value};
    case Event::touchPressed:
    case Event::touchMoved:
    case Event::touchReleased:
      return {event.device, event.x, event.y, event.dx, event.dy};
    case Event::quit:
    case Event::threadError:
      return {};  // the loop's own
  }
  return {};
}

// The developer tools first, then everyone who asks, then the mod.
static void passClickOn(const char* name, double window_x, double window_y, const Rest& more) {
  // The window's position becomes one in game pixels here, once, so that all three receivers get
  // the same. `more` carries what follows it: the button, `on` and the number of presses.
  const auto [x, y] = Input->getMousePosition(window_x, window_y);
  callState(Vantora->field("DebugSystem"), name, x, y, more);
  script::Any(Input)[name].call(x, y, more);
  callEvent(name, x, y, more);
}

void Input::addHandlers() {
  // The engine makes its own repeats of held keys. Those of the system are for typing.
  handlers.set("keypressed", closure([this](std::string key, Any, bool is_repeat) {
                 is_repeat ? TextInput->onKeyRepeated(key) : onKeyPressed(key, false);
               }));
  handlers.set("keyreleased", closure([this](std::string key) { onKeyReleased(key); }));
  handlers.set("textinput", closure([](std::string text) {
                 TextInput->onTextInput(text);
                 callEvent("onTextInput", text);
               }));
  handlers.set("wheelmoved", closure([this](double x, double y) { onWheelMoved(x, y); }));
  handlers.set("mousepressed", closure([this](double x, double y, Rest more) {
                 // A click takes over from the gamepad as the active device. connected_gamepad
                 // stays, so vibration and the pictures of buttons still have their pad.
                 active_gamepad.reset();
                 passClickOn("onMousePressed", x, y, more);
               }));
  handlers.set("mousereleased",
               closure([](double x, double y, Rest more) { passClickOn("onMouseReleased", x, y, more); }));
  handlers.set("mousemoved", closure([this](double x, double y, double dx, double dy, Any is_touch) {
                 // The way moved is converted as relative: it is scaled, but the side offsets
                 // don't belong in it.
                 callEvent("onMouseMoved", getMousePosition(x, y), getMousePosition(dx, dy, true), is_touch);
               }));
}

void Input::handle(const Event& event) {
  const char* name = platform::events::name(event.kind);
  const Rest arguments = argumentsOf(event);
  // An event without a handler here still reaches the state.
  if (const Function handler = handlers[name]) handler(arguments);
  // The state is asked for after the handler has run, so if that changed it, the new one gets this
  // event. It gets the raw arguments, with mouse positions still in window pixels.
  callState(Vantora->getState(), name, arguments);
}
