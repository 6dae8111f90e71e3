/*
 * Asks for the name of a new file and starts the mod with it. Cancelling, or a mod that won't
 * start, leads back to the file select, which has kept its slots and cursor for that.
 */
#include "engine/menu/mainmenufilename.hpp"

#include "engine/menu/mainmenufileselect.hpp"
#include "engine/menu/mainmenustate.hpp"
#include "engine/menu/objects/filebutton.hpp"
#include "engine/menu/screenparts.hpp"
#include "engine/objects/fader.hpp"
#include "engine/text/text.hpp"

void MainMenuFileName::onEnter_(Screen, Rest) {
  const ModRecord mod = *menu->selected_mod;
  showNamer(FileNamer::Options()
                .mod(mod)
                .name(mod.forcesName() ? "" : mod.defaultName())
                .limit(mod.nameLimit())
                .white_fade(mod.fadesToWhite())
                .on_confirm(closure([this](ModRecord chosen, std::string name) { start(chosen, name); }, mod))
                .on_cancel(closure([this] { menu->setState(Screen::FILESELECT); })));
}

// The screen stays while the mod loads.
void MainMenuFileName::start(const ModRecord& mod, const std::string& name) {
  // The slot's number is still the cursor's row over there, since leaving for this screen doesn't
  // reset it.
  if (!menu->startMod(mod, menu->file_select->selected_y, name)) return menu->setState(Screen::FILESELECT);
  // A mod with its own transition only has the typed name cleared away. Otherwise the screen fades
  // to black at speed 0.5, or is black at once.
  if (mod.hasOwnTransition()) {
    file_namer->name_preview->visible = false;
    file_namer->text->setText("");
  } else if (mod.fadesToWhite()) {
    menu->fader->fadeOut(Any(), Fader::Options().speed(0.5).color(Any::of(mainmenu::black)));
  } else {
    menu->fader->fade_color = mainmenu::black;
    menu->fader->alpha = 1;
  }
}

void MainMenuFileName::draw_() { menu->file_select->drawModName(); }

SCRIPT_CLASS(MainMenuFileName, MainMenuNamingScreen) {}
