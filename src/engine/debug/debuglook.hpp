// The places, colours and ways of drawing that the developer tools share.
#pragma once

#include "engine/core/constants.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/objects/object.hpp"

namespace debuglook {

constexpr int left_button = 1, right_button = 2, middle_button = 3;
constexpr double popup_layer = 10'000'000;  // the console and the debug system lie just below

constexpr double header_y = 16, footer_y = 448;
constexpr double row_height = 32;
constexpr double list_x = 38, list_y = 48, list_height = 368;
constexpr double heart_x = 19, heart_y = 67, heart_away = -10;  // beside the first row

constexpr Color pointer{0, 1, 1};
constexpr Color hint{0.5, 0.5, 0.5};
constexpr Color silver{0.75, 0.75, 0.75};

// Through a canvas, so that what overlaps fades together.
inline void drawAsOne(const std::function<void()>& contents, double opacity, double y = 0) {
  Canvas* canvas = Draw->pushCanvas(*SCREEN_WIDTH, *SCREEN_HEIGHT);
  contents();
  Draw->popCanvas();
  Draw->setColor(opacity, opacity, opacity, opacity);  // a canvas holds premultiplied colour
  Draw->drawCanvas(canvas, 0, y);
}

inline void dimScreen() {
  Draw->setColor(0, 0, 0, 0.5);
  Graphics->rectangle("fill", 0, 0, *SCREEN_WIDTH, *SCREEN_HEIGHT);
}

// The line under a text field.
inline void drawUnderline(double x, double y, double width) {
  const LineWidth thick(2);
  Draw->setColor(0, 0, 0, 1);
  Graphics->line(script::Rest{x + 2, y + 2, x + width + 2, y + 2});
  Draw->setColor(silver);
  Graphics->line(script::Rest{x, y, x + width, y});
}

// What shows of a text in that width, and how narrow it is drawn.
inline std::tuple<std::string, double> squeezed(const std::string& text, Font& font, double width, double least = 0.6) {
  return utils::call<std::tuple<std::string, double>>("squishAndTrunc", text, font, width, 1, least, "...");
}

// For names that are compared whatever their case: the letters A to Z only.
inline std::string lowered(std::string text) {
  for (char& letter : text)
    if (letter >= 'A' && letter <= 'Z') letter += 'a' - 'A';
  return text;
}

}  // namespace debuglook
