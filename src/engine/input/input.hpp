// What the player does, as named actions: "confirm" is whatever keys and gamepad buttons are bound to it.
//
//   if (Input->pressed("confirm")) ...
//
// Its state lies in tables that scripts read and write directly (Input.key_down), so Lua does the work: bindings.lua,
// keys.lua, gamepads.lua, pointer.lua and prompts.lua. docs/scripting.md lists what there is.
#pragma once

#include "platform/events.hpp"
#include "script/script.hpp"

class Input : public script::Instance {
  SCRIPT_MEMBERS(Input)

 public:
  using Point = std::tuple<double, double>;
  static constexpr bool service = true;

  // --- questions of a tick. A name is an action, a key, or a pair of keys ("shift")

  SCRIPTED(down, bool)
  SCRIPTED(up, bool)
  SCRIPTED(pressed, bool)  // (name, repeatable)
  SCRIPTED(released, bool)
  SCRIPTED(is, bool)             // (action, key): whether the key of an event means the action
  SCRIPTED(shouldProcess, bool)  // (key, repeatable): whether nobody has consumed it yet
  SCRIPTED(clear, void)          // (name, clear_down) consumes a press; without a name, all of them
  SCRIPTED(isGamepad, bool)      // (key)
  SCRIPTED(usingGamepad, bool)   // rather than the keyboard or the mouse
  SCRIPTED(getLeftThumbstick, Point)
  SCRIPTED(getMousePosition, Point)
  SCRIPTED(getCurrentCursorPosition, Point)
  SCRIPTED(mousePressed, std::tuple<bool, double, double, double>)  // (button): there, x, y, clicks
  SCRIPTED(mouseReleased, std::tuple<bool, double, double, double>)
  SCRIPTED(mouseDown, std::tuple<bool, double, double, double, double, double>)  // there, x, y, dx, dy, clicks
  // Whether that button, or any, was pressed at a place for which `hits` answers true; and which one was pressed.
  std::tuple<bool, double> clickOn(Number button, const std::function<bool(double x, double y)>& hits);

  // --- bindings and what prompts show of them

  SCRIPTED(loadBinds, void)
  SCRIPTED(getPrimaryBind, Any)  // (action, gamepad)
  SCRIPTED(getText, std::string)
  SCRIPTED(getTexture, Any)
  SCRIPTED(getButtonTexture, Any)  // (button)

  // --- what the engine tells it

  SCRIPTED(update, void)  // at the start of a tick, before its events
  void handle(const platform::Event& event);
  SCRIPTED(moveGamepadCursor, void)

  // --- what it needs of the machine

  METHOD(readBinds) Any readBinds_();  // a table of lists, empty without a file
  METHOD(writeBinds) void writeBinds_(Any bindings);
  METHOD(checkKey) bool checkKey_(std::string name);  // whether there is such a key; warns if not
  METHOD(getGamepads) std::vector<int64_t> getGamepads_();
  METHOD(getControllerType) std::optional<std::string> getControllerType_();
  METHOD(vibrate)  // (seconds), (strength, seconds) or (left, right, seconds)
  void vibrate_(double first, Number second = {}, Number third = {});
  METHOD(getWindowMousePosition) Point getWindowMousePosition_();  // in the window's pixels

 private:
  std::optional<int64_t> connectedGamepad() const { return Any::of(this)["connected_gamepad"].as<int64_t>(); }
};
SERVICE(Input)
