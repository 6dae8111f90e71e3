// A screen with more rows than there is room for. They scroll no further than the selected one needs.
#pragma once

#include "engine/menu/screenparts.hpp"

class MainMenuScrollingScreen : public MainMenuScreen {
  SCRIPT_MEMBERS(MainMenuScrollingScreen)

 public:
  // Where the rows are seen. A row's `line` counts from 0, blank ones too.
  struct Window {
    double x, y;
    double width;  // up to the scroll bar
    int lines;
  };

  FIELD(double, scroll_target_y) = 0;  // 0 or less
  FIELD(double, scroll_y) = 0;         // follows it

  void update_() override;

 protected:
  void scrollToTop();
  void scrollToShow(const Window& window, double line);
  // The heart goes beside the place where the row will be once the scrolling has ended, or so much further right.
  void aimHeartAt(const Window& window, double line, double indent = 0);
  mainmenu::Point placeOf(const Window& window, double line) const;  // now
  void drawRows(const Window& window, double line_count, const std::function<void()>& draw);
};
