/*
 * Ties a screen to its menu and its event handlers: init keeps the menu, and registerEvents names
 * the handlers that `method` then looks up on the script object, each of which must be a function.
 */
#include "engine/menu/mainmenuscreen.hpp"

#include "engine/menu/mainmenustate.hpp"

void MainMenuScreen::init_(MainMenuState& owner) { menu = &owner; }

void MainMenuScreen::registerEvents_() {
  registerEvent("enter", method("onEnter"));
  registerEvent("leave", method("onLeave"));
  registerEvent("keypressed", method("onKeyPressed"));
  registerEvent("keyreleased", method("onKeyReleased"));
  registerEvent("update", method("update"));
  registerEvent("draw", method("draw"));
}

script::Function MainMenuScreen::method(const char* name) const { return Any(this)[name].to<Function>(name); }

SCRIPT_CLASS(MainMenuScreen, StateClass) {}
