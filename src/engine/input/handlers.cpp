// The way of an event: to the engine's handler of its name (handlers.lua), then to the current state's.
#include "engine/core/vantora.hpp"
#include "engine/input/input.hpp"

using platform::Event;
using script::Rest;

// The order of each list is what the engine's handlers and the states receive as their parameters,
// so inserting or moving a value shifts all that follow it.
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
  // Reached only by a kind that has no case above: such an event still goes on, without arguments.
  return {};
}

void Input::handle(const Event& event) {
  const char* name = platform::events::name(event.kind);
  const Rest arguments = argumentsOf(event);
  // The table is asked anew at each event, so a handler put there later counts from the next event
  // on. A name without one is skipped, and the state below still hears of it, with the same
  // arguments.
  if (const Any handler = Any::of(this)["handlers"][name]) handler.call(arguments);
  callState(Vantora->getState(), name, arguments);
}
