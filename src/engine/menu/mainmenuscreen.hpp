// One screen of the main menu. It works through the menu's fields: it aims the heart, puts its objects on the menu's
// stage, and leads to other screens by their names.
#pragma once

#include "engine/objects/stateclass.hpp"

class MainMenuState;

class MainMenuScreen : public StateClass {
  SCRIPT_MEMBERS(MainMenuScreen)

 public:
  using Pair = std::tuple<double, double>;
  ENUM(Screen, NONE, TITLE, OPTIONS, CREDITS, MODSELECT, MODCREATE, MODCONFIG, MODERROR, FILESELECT, FILENAME,
       DEFAULTNAME, CONTROLS, DEADZONE)
  ENUM(Side, left, right)

  FIELD(Ref<MainMenuState>, menu){this};

  METHOD(init) void init_(MainMenuState& menu);
  METHOD(registerEvents) void registerEvents_();

  // A screen hears neither of these when another one is pushed over it, or popped off again.
  METHOD(onEnter) virtual void onEnter_(Screen /*from*/, Rest /*arguments*/) {}
  METHOD(onLeave) virtual void onLeave_(Screen /*to*/) {}

  // While it is the current one. It draws in the menu's font. Of the keys that are held on, it hears those again that
  // move something.
  METHOD(onKeyPressed) virtual void onKeyPressed_(std::string /*key*/, bool /*is_repeat*/) {}
  METHOD(onKeyReleased) virtual void onKeyReleased_(std::string /*key*/) {}
  METHOD(update) virtual void update_() {}
  METHOD(draw) virtual void draw_() {}

 protected:
  static Side sideOf(int step) { return step < 0 ? Side::left : Side::right; }
  Function method(const char* name) const;  // as the handler of an event of a StateManager
};
