// What menus are drawn of. Texts and pictures take the current font and colour.
#pragma once

#include "engine/core/constants.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/game/common/menukeys.hpp"

namespace menus {

using platform::Point;
using platform::Rect;

constexpr Color gray{0.5, 0.5, 0.5};
constexpr Color dark_gray{0.25, 0.25, 0.25};

bool isOldLook();  // the rule oldUIPositions: the first chapter's menus lie a few pixels differently

// Rows of a list, or columns: where the one at a position (from 1) begins.
struct Spacing {
  double first;
  double step;
  constexpr double at(double position) const { return first + (position - 1) * step; }
};

void usePalette(const char* name);  // as the colour of what follows
double widthOf(const std::string& text);
void print(const std::string& text, double left, double y);
void print(const std::string& text, Point place);
void printStretched(const std::string& text, double left, double y, double width);  // to exactly that width
// These squeeze a text that is wider.
constexpr double any_width = 1e9;
void printSqueezed(const std::string& text, double left, double y, double most_width);
void printCentred(const std::string& text, double middle, double y, double most_width = any_width);
void printRight(const std::string& text, double right, double y, double most_width = any_width);

// At twice their size, as most pictures of menus are. A missing one draws nothing.
void drawDoubled(Texture* picture, double x, double y);
void drawDoubled(const std::optional<std::string>& id, double x, double y);

void drawSoul(Texture* heart, double left, double top, double scale = 1);  // the cursor, in the soul's colour
void fill(Rect area);
void drawFlatFrame(Rect inside);  // the plain one of the menus that fill the screen

// Beside something that has several pages: `left` and `right` are its edges.
void drawPageArrows(Texture* left_arrow, Texture* right_arrow, double left, double right, double y);
// Towards the ends of a list that aren't shown. The upper one reaches up from `top`.
void drawScrollArrows(Texture* arrow_down, ListWindow window, double x, double top, double bottom, bool bobbing);
void drawScrollBar(ListWindow window, double x, double y, double height);

}  // namespace menus
