// What the screens of the main menu are made of, so that all of them move, sound and look alike.
#pragma once

#include <functional>

#include "engine/game/common/menudrawing.hpp"
#include "engine/menu/mainmenuscreen.hpp"

namespace mainmenu {

using platform::Point;
using platform::Rect;

// --- cursors. A cursor is a position from 1, a step is -1, 0 or 1.

using menus::horizontalStep;
using menus::verticalStep;
int listStep(const std::string& key);  // on a keyboard left and right count too; a stick is never pushed that exactly

// Both answer whether the cursor moved, and play the sound for that. Past an end, a fresh press leads to the other end.
bool moveWithin(int& cursor, int step, int64_t count);
bool moveAround(int& cursor, int step, int64_t count, bool is_repeat = false);

void play(const char* sound);  // from its start, not on top of itself

// --- texts. They have a shadow, and take the current font.

constexpr double row_height = 32;
constexpr double screen_middle = 320;
constexpr double title_y = 48;
constexpr double back_y = 438;  // the last line of a screen

constexpr Color white{};
constexpr Color black{0, 0, 0};
constexpr Color silver{0.75, 0.75, 0.75};
constexpr Color cyan{0, 1, 1};
constexpr Color dimming{0.6, 0.6, 0.7};  // tints what isn't selected

std::string percentText(double share);  // "60%"
using menus::widthOf;
void print(const std::string& text, Point place, Color color = white, double shadow = 2);
void printCentred(const std::string& text, double y, Color color = white);
void printRight(const std::string& text, Point end, Color color = white, double shadow = 2);
void printSqueezed(const std::string& text, Point place, double most_width);  // narrower letters where it is wider
void printHint(const std::string& text, Color color = silver);                // about the selected row, at the bottom
using KeyHints = std::vector<std::pair<const char*, std::string>>;
void printKeyHints(const KeyHints& hints);  // actions, and what they do here: at the bottom
void printHeadings(const std::string& section, const std::string& title);  // "( OPTIONS )", and a title below

Point heartBeside(Point text);  // of its top left corner
Point heartBesideCentred(Font& font, const std::string& text, double y);

// --- pictures

void fill(Rect area, Color color);
void fillScreen(Color color);
void drawWithShadow(Texture* picture, Point place, Color color = white);  // at twice its size
void drawCentred(const char* picture, Point middle, Color color);         // at twice its size
void drawClipped(Rect area, const std::function<void()>& draw);
// `shown` of `total` pixels are in view, from `scrolled` on.
void drawScrollBar(Rect track, Color track_color, double shown, double total, double scrolled);

// --- options and pages

// A value that left and right change: while they do, arrows bob beside it.
void printChoice(const std::string& value, Point place, bool editing);

constexpr double page_nudge_time = 0.1;
struct PageArrows {
  Color left, right;
  MainMenuScreen::Side turned_to;  // that arrow stands further out...
  double nudge_timer;              // ...while this is above 0
};
Color arrowColor(bool leads_somewhere);
void drawPageArrows(const std::string& title, double y, const PageArrows& arrows);  // beside a centred title

}  // namespace mainmenu
