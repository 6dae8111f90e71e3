/*
 * Puts a FileNamer on the menu's stage and hides the menu's heart meanwhile; leaving undoes both,
 * so showNamer must have run before the screen is left.
 */
#include "engine/menu/mainmenunamingscreen.hpp"

#include "engine/menu/mainmenustate.hpp"
#include "engine/objects/sprite.hpp"
#include "engine/objects/stage.hpp"

void MainMenuNamingScreen::showNamer(const FileNamer::Options& options) {
  file_namer = script::make<FileNamer>(options);
  file_namer->layer = MainMenuState::screen_layer;
  menu->stage->addChild(*file_namer);
  menu->heart->visible = false;
}

void MainMenuNamingScreen::onLeave_(Screen) {
  file_namer->remove();
  menu->heart->visible = true;
}

SCRIPT_CLASS(MainMenuNamingScreen, MainMenuScreen) {}
