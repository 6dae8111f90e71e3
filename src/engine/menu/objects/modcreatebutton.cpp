/*
 * Draws the entry for creating a mod: the shared frame, a plus in the heart's place while
 * unselected, and a fixed label clipped to the box.
 */
#include "engine/menu/objects/modcreatebutton.hpp"

using namespace mainmenu;

void ModCreateButton::init_(Number wide, Number high) {
  BASE(MainMenuButton, init)(0, 0, wide, high);
  name = "Create a new mod";
}

void ModCreateButton::draw_() {
  const Rect box{0, 0, width, height};
  drawBox(box);
  drawInPlaceOfHeart("vantora/menu_plus");
  Graphics->setFont(*font);
  drawClipped(box, [&] { print(name, {text_x, centredTextY()}, getDrawColor()); });
  BASE(Object, draw)();
}

SCRIPT_CLASS(ModCreateButton, MainMenuButton) {}
