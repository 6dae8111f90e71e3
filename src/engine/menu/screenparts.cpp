/*
 * Holds the drawing and cursor helpers that give the menu's screens one look. Text helpers measure
 * and print in the current font, so the caller must set it first. Most pictures and texts are
 * drawn twice, a black copy below and the coloured one on top. The helpers set the drawing colour
 * and don't put it back, so a caller that draws by itself afterwards must set its own.
 */
#include "engine/menu/screenparts.hpp"

#include "engine/assets/assets.hpp"
#include "engine/core/constants.hpp"
#include "engine/core/vantora.hpp"
#include "engine/input/input.hpp"
#include "utils/texts.hpp"

namespace mainmenu {

// --- cursors

int listStep(const std::string& key) { return verticalStep(key) + (Input->usingGamepad() ? 0 : horizontalStep(key)); }

bool moveWithin(int& cursor, int step, int64_t count) {
  const bool moved = menus::moveWithin(cursor, step, count);
  if (moved) play("ui_move");
  return moved;
}

// A held key stops at the end, while a fresh press goes around: from 3 of 3, a step down leads to
// 1 only if it isn't a repeat.
bool moveAround(int& cursor, int step, int64_t count, bool is_repeat) {
  const bool moved = (is_repeat ? menus::moveWithin : menus::moveAround)(cursor, step, count);
  if (moved) play("ui_move");
  return moved;
}

void play(const char* sound) { Assets->stopAndPlaySound(sound); }

// --- texts

std::string percentText(double share) { return utils::numberText(std::round(share * 100)) + "%"; }

static void printScaled(const std::string& text, Point place, Color color, double shadow, double scale_x) {
  Draw->setColor(black);
  Graphics->print(text, place.x + shadow, place.y + shadow, 0, scale_x, 1);
  Draw->setColor(color);
  Graphics->print(text, place.x, place.y, 0, scale_x, 1);
}

void print(const std::string& text, Point place, Color color, double shadow) {
  printScaled(text, place, color, shadow, 1);
}

// Rounded down to keep letters on whole pixels: a width of 101 gives 269, not 269.5.
static double leftOfCentred(double width) { return std::floor(screen_middle - width / 2); }

void printCentred(const std::string& text, double y, Color color) {
  print(text, {leftOfCentred(widthOf(text)), y}, color);
}

void printRight(const std::string& text, Point end, Color color, double shadow) {
  print(text, {end.x - widthOf(text), end.y}, color, shadow);
}

void printSqueezed(const std::string& text, Point place, double most_width) {
  // Text 200 wide in a space of 100 is scaled by 0.5. Text 80 wide gets 100 / 100, so short text
  // is never stretched.
  printScaled(text, place, white, 2, most_width / std::max(widthOf(text), most_width));
}

void printHint(const std::string& text, Color color) {
  constexpr double hint_width = 580;
  const auto lines = std::get<1>(script::Any(Graphics->getFont()).need<Font>().getWrap(text, hint_width));
  // Starts higher for each extra line, so that the last one always ends up at back_y: three lines
  // stand at 374, 406 and 438.
  double y = back_y - row_height * (double(lines.size()) - 1);
  for (const std::string& line : lines) {
    // Trimmed, because a space left over from wrapping would count in the width and push the line
    // off centre.
    printCentred(utils::trim(line), y, color);
    y += row_height;
  }
}

// Each action as the key or the button that the player has for it.
void printKeyHints(const KeyHints& hints) {
  constexpr double hints_y = 434, picture_width = 32;
  // The edge that the next piece must end at. Hints are laid out from right to left, hence the
  // reversed loop, and each meaning is placed before the key to its left. No gap is added between
  // the pieces.
  double right = 580;
  for (auto hint = hints.rbegin(); hint != hints.rend(); ++hint) {
    const auto& [action, meaning] = *hint;
    printRight(meaning, {right, hints_y});
    right -= widthOf(meaning);
    if (Input->usingGamepad()) {
      // Moves the edge first and then uses it as the left side of the picture.
      drawWithShadow(Input->getTexture(action), {right -= picture_width, hints_y + 2});
    } else {
      printRight(Input->getText(action), {right, hints_y});
      right -= widthOf(Input->getText(action));
    }
  }
}

void printHeadings(const std::string& section, const std::string& title) {
  printCentred("( " + section + " )", 0, silver);
  printCentred(title, title_y);
}

// The heart is placed by its middle: for a text at (100, 48) that is (82, 66).
Point heartBeside(Point text) { return {text.x - 18, text.y + row_height / 2 + 2}; }

// Takes the font as an argument, so it works before that font is made the current one.
Point heartBesideCentred(Font& font, const std::string& text, double y) {
  return heartBeside({leftOfCentred(font.getWidth(text)), y});
}

// --- pictures

void fill(Rect area, Color color) {
  Draw->setColor(color);
  menus::fill(area);
}

void fillScreen(Color color) {
  // A fully transparent colour would change nothing, so the fill is spared.
  if (color.a > 0) fill({0, 0, SCREEN_WIDTH, SCREEN_HEIGHT}, color);
}

static void drawDoubled(Texture* picture, Point place, Color color) {
  Draw->setColor(color);
  menus::drawDoubled(picture, place.x, place.y);
}

void drawWithShadow(Texture* picture, Point place, Color color) {
  drawDoubled(picture, {place.x + 2, place.y + 2}, black);
  drawDoubled(picture, place, color);
}

void drawCentred(const char* id, Point middle, Color color) {
  // Without a picture of that id nothing is drawn. The doubled size makes the plain width half of
  // what is seen, so subtracting it centres the picture.
  if (Texture* picture = Assets->getTexture(id))
    drawDoubled(picture, {middle.x - picture->getWidth(), middle.y - picture->getHeight()}, color);
}

void drawClipped(Rect area, const std::function<void()>& draw) {
  // Push and pop belong together: they limit the clipping to this one call of `draw`.
  Draw->pushScissor();
  Draw->scissor(area.x, area.y, area.width, area.height);
  draw();
  Draw->popScissor();
}

void drawScrollBar(Rect track, Color track_color, double shown, double total, double scrolled) {
  // Nothing to scroll, so no bar. It also keeps the division by `total - shown` below from meeting
  // zero.
  if (total <= shown) return;
  // With a track of 350 and 350 of 700 pixels shown, the thumb is 175 high. Scrolled to the end at
  // 350, it starts at 175 and so touches the bottom.
  const double thumb = track.height * shown / total;
  fill(track, track_color);
  fill({track.x, track.y + scrolled / (total - shown) * (track.height - thumb), track.width, thumb}, white);
}

// --- options and pages

// Beside a text from `left` to `right`, whose top is at y.
static void drawArrows(double left, double right, double y, Color left_color, Color right_color) {
  drawDoubled(Assets->getTexture("vantora/menu_arrow_left"), {left - 26, y + 4}, left_color);
  drawDoubled(Assets->getTexture("vantora/menu_arrow_right"), {right + 8, y + 4}, right_color);
}

void printChoice(const std::string& value, Point place, bool editing) {
  print(value, place);
  if (!editing) return;
  // Swings between 0 and 4, so the arrows move outwards together and never come closer than their
  // resting place.
  const double bob = 2 * std::sin(Vantora->getTime() / 0.2) + 2;
  drawArrows(place.x - bob, place.x + widthOf(value) + bob, place.y, white, white);
}

Color arrowColor(bool leads_somewhere) { return leads_somewhere ? white : silver.faded(0.5); }

void drawPageArrows(const std::string& title, double y, const PageArrows& arrows) {
  using Side = MainMenuScreen::Side;
  // Only the arrow of the side last turned to moves out by 4 pixels. The timer is just read here,
  // so the caller must count it down.
  const auto nudge = [&](Side side) { return arrows.nudge_timer > 0 && arrows.turned_to == side ? 4 : 0; };
  const double left = leftOfCentred(widthOf(title));
  drawArrows(left - nudge(Side::left), left + widthOf(title) + nudge(Side::right), y, arrows.left, arrows.right);
}

}  // namespace mainmenu
