// The line editor: it edits a list of lines that belongs to whoever attached it, one owner at a time (textinput.lua).
#pragma once

#include "script/script.hpp"

class TextInput : public script::Instance {
  SCRIPT_MEMBERS(TextInput)

 public:
  static constexpr bool service = true;

  SCRIPTED(attachInput, void)  // (lines, options)
  SCRIPTED(endInput, void)
  SCRIPTED(update, void)
  bool active() const { return bool(script::Any::of(this)["active"]); }  // somebody types

  // What it needs of the machine
  METHOD(listen) void listen_(bool on);  // to typed text and to the system's key repeat
  METHOD(getClipboard) std::string getClipboard_();
  METHOD(setClipboard) void setClipboard_(std::string text);
};
SERVICE(TextInput)
