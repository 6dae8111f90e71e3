/*
 * Draws the common parts of menus: fitted texts, doubled pictures, frames, and the marks for pages
 * and scrolling. The text helpers build on each other: centred and right-aligned texts find their
 * left edge from the squeezed width, then go through printSqueezed to printStretched, which scales
 * horizontally. Some functions set a colour themselves, and it stays set for whatever is drawn
 * next.
 */
#include "engine/game/common/menudrawing.hpp"

#include <cmath>

#include "engine/assets/assets.hpp"
#include "engine/core/vantora.hpp"
#include "engine/game/game.hpp"
#include "utils/maths.hpp"

namespace menus {

bool isOldLook() { return bool(game().getConfig("oldUIPositions")); }

// --- texts

void usePalette(const char* name) { Draw->setColor(palette(name)); }

double widthOf(const std::string& text) {
  Font* font = Graphics->getFont();
  return font ? font->getWidth(text) : 0;
}

void print(const std::string& text, double left, double y) { Graphics->print(text, left, y); }
void print(const std::string& text, Point place) { print(text, place.x, place.y); }

void printStretched(const std::string& text, double left, double y, double width) {
  // An empty text, or no current font, gives a width of 0; nothing is printed then, which also
  // avoids dividing by zero.
  if (const double natural = widthOf(text); natural > 0) Graphics->print(text, left, y, 0, width / natural, 1);
}

void printSqueezed(const std::string& text, double left, double y, double most_width) {
  // With room for 90, a text 120 wide is scaled by 0.75, while one 60 wide keeps its size.
  printStretched(text, left, y, std::min(widthOf(text), most_width));
}

void printCentred(const std::string& text, double middle, double y, double most_width) {
  // The left edge is rounded down to a whole pixel: a width of 45 around 100 starts at 77, not
  // 77.5.
  printSqueezed(text, std::floor(middle - std::min(widthOf(text), most_width) / 2), y, most_width);
}

void printRight(const std::string& text, double right, double y, double most_width) {
  printSqueezed(text, right - std::min(widthOf(text), most_width), y, most_width);
}

// --- pictures and frames

void drawDoubled(Texture* picture, double x, double y) { Draw->draw(picture, x, y, 0, 2, 2); }
void drawDoubled(const std::optional<std::string>& id, double x, double y) {
  if (id) drawDoubled(Assets->getTexture(*id), x, y);
}

void drawSoul(Texture* heart, double left, double top, double scale) {
  Draw->setColor(game().getSoulColor());
  Draw->draw(heart, left, top, 0, scale, scale);
}

void fill(Rect area) { Graphics->rectangle("fill", area.x, area.y, area.width, area.height); }

void drawFlatFrame(Rect inside) {
  constexpr double border = 4;
  usePalette("world_border");
  // The larger area is filled first and the inside painted over it, so the border lies outside the
  // given rectangle.
  fill({inside.x - border, inside.y - border, inside.width + 2 * border, inside.height + 2 * border});
  usePalette("world_fill");
  fill(inside);
}

// --- pages and scrolling

void drawPageArrows(Texture* left_arrow, Texture* right_arrow, double left, double right, double y) {
  constexpr double gap = 10;
  // The rounded sine is -1, 0 or 1, so the arrows jump between 8, 10 and 12 pixels from the edges.
  const double push = gap + utils::round(std::sin(Vantora->getTime() * 5)) * 2;
  Draw->setColor();
  // The check is needed because the arrow's width is read here.
  if (left_arrow) drawDoubled(left_arrow, left - push - 2 * left_arrow->getWidth(), y);
  drawDoubled(right_arrow, right + push, y);
}

void drawScrollArrows(Texture* arrow_down, ListWindow window, double x, double top, double bottom, bool bobbing) {
  if (!window.scrolls()) return;
  const double bob = bobbing ? std::sin(Vantora->getTime() * 30 / 12) * 3 : 0;
  Draw->setColor();
  // The negative vertical scale turns the down arrow upwards.
  if (window.first > 1) Draw->draw(arrow_down, x, top - bob, 0, 1, -1);
  if (window.last() < window.count) Draw->draw(arrow_down, x, bottom + bob);
}

void drawScrollBar(ListWindow window, double x, double y, double height) {
  constexpr double thumb = 6;
  if (!window.scrolls()) return;
  // With 20 entries, 8 rows and first at 7, this is 6 / 12 = 0.5; a bar 106 high then has its
  // thumb at 50.
  const double scrolled = double(window.first - 1) / double(window.count - window.rows);
  Draw->setColor(dark_gray);
  fill({x, y, thumb, height});
  Draw->setColor();
  fill({x, y + std::floor(scrolled * (height - thumb)), thumb, thumb});
}

}  // namespace menus
