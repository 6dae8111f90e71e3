/*
 * Draws the frame, colours and measures that the entries of the main menu's lists share. Colour
 * passes through one overridable step: a subclass changes selectedColor, and getDrawColor dims the
 * result while the entry isn't selected. The box and the picture in the heart's place both take
 * that colour.
 */
#include "engine/menu/objects/mainmenubutton.hpp"

#include "engine/assets/assets.hpp"

using namespace mainmenu;

void MainMenuButton::init_(Number left, Number top, Number wide, Number high) {
  BASE(Object, init)(left, top, wide, high);
  font = Assets->getFont("main");
  subfont = Assets->getFont("main", 16);
}

Object::Pair MainMenuButton::getHeartPos_() { return {29, height / 2}; }
Object::Pair MainMenuButton::getIconPos_() { return {width + 8, 0}; }
double MainMenuButton::centredTextY() { return std::floor((height - font->getHeight()) / 2); }

Color MainMenuButton::selectedColor() { return BASE(Object, getDrawColor)(); }
Color MainMenuButton::getDrawColor_() { return selected ? selectedColor() : selectedColor() * dimming; }

// Four lines: a solid band on the left and at the top, a double line on the other sides.
void MainMenuButton::drawCoolRectangle_(double left, double top, double wide, double high) {
  // Each line starts one pixel further out, so its growth decides where it ends: the right edges
  // lie at +1, +1, +3 and +3, which leaves a gap at +2.
  constexpr double growth[] = {1, 2, 5, 6};
  const LineWidth thin(1);
  Draw->setColor(getDrawColor());
  for (int line = 0; line < 4; ++line)
    Graphics->rectangle("line", left - line, top - line, wide + growth[line], high + growth[line]);
}

void MainMenuButton::drawBox(Rect area) {
  fill(area, black.faded(0.5));
  drawCoolRectangle(area.x, area.y, area.width, area.height);
}

// Skipped while selected, because the heart then stands at that spot.
void MainMenuButton::drawInPlaceOfHeart(const char* picture) {
  const auto [heart_x, heart_y] = getHeartPos();
  if (!selected) drawCentred(picture, {heart_x, heart_y}, getDrawColor());
}

SCRIPT_CLASS(MainMenuButton, Object) {}
