/*
 * Scrolls rows by two offsets: scrollToShow moves the target, and each update glides scroll_y
 * towards it. Rows are drawn at the gliding offset, while the heart is aimed by the target.
 */
#include "engine/menu/mainmenuscrollingscreen.hpp"

#include "engine/menu/mainmenustate.hpp"
#include "engine/objects/easingsoul.hpp"

using namespace mainmenu;

void MainMenuScrollingScreen::update_() { scroll_y = glide(scroll_y, scroll_target_y); }

void MainMenuScrollingScreen::scrollToTop() { scroll_y = scroll_target_y = 0; }

void MainMenuScrollingScreen::scrollToShow(const Window& window, double line) {
  const double at_top = -line * row_height;
  // The target moves only as far as needed. With 10 lines, row 12 allows offsets from -12 to -3
  // rows, so from 0 it goes to -3 and the row is the lowest one seen.
  scroll_target_y = std::clamp(scroll_target_y, at_top, at_top + (window.lines - 1) * row_height);
}

void MainMenuScrollingScreen::aimHeartAt(const Window& window, double line, double indent) {
  menu->aimHeart(heartBeside({window.x + indent, window.y + line * row_height + scroll_target_y}));
}

Point MainMenuScrollingScreen::placeOf(const Window& window, double line) const {
  // Rounding keeps the rows on whole pixels while they glide.
  return {window.x, window.y + line * row_height + std::round(scroll_y)};
}

void MainMenuScrollingScreen::drawRows(const Window& window, double line_count, const std::function<void()>& draw) {
  constexpr double bar_width = 4;
  constexpr double descenders = 2;  // the last row's shadow
  const double height = window.lines * row_height;
  drawClipped({window.x, window.y, window.width, height + descenders}, draw);
  drawScrollBar({window.x + window.width, window.y, bar_width, height}, white.faded(0.5), height,
                line_count * row_height, -scroll_y);
}

SCRIPT_CLASS(MainMenuScrollingScreen, MainMenuScreen) {}
