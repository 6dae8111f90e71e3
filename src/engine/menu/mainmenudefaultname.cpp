/*
 * Opens the file namer with the stored default name filled in and stores what comes back before
 * popping the screen; confirming passes the name on, cancelling an empty string.
 */
#include "engine/menu/mainmenudefaultname.hpp"

#include "engine/core/vantora.hpp"
#include "engine/menu/mainmenustate.hpp"
#include "utils/texts.hpp"

void MainMenuDefaultName::onEnter_(Screen, Rest) {
  // With no mod selected, an empty record takes its place.
  showNamer(FileNamer::Options()
                .mod(menu->selected_mod ? *menu->selected_mod : ModRecord())
                .name(utils::valid(Vantora->setting("defaultName").as<std::string>("")))
                .start_confirm(true)
                .on_confirm(closure([this](std::string name) { finish(name); }))
                .on_cancel(closure([this] { finish(""); })));
}

void MainMenuDefaultName::finish(const std::string& name) {
  Vantora->setSetting("defaultName", name);
  menu->popState();
}

SCRIPT_CLASS(MainMenuDefaultName, MainMenuNamingScreen) {}
