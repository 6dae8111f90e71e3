// Shows how far its parent is scrolled down, just right of it. It takes no input. Give it to setScrollbar.
#pragma once

#include "engine/ui/component.hpp"

class ScrollbarComponent : public Component {
  SCRIPT_MEMBERS(ScrollbarComponent)

 public:
  ENUM(Gutter, fill, dotted, none)  // a track under the thumb; a dot for each item of a menu; the thumb alone
  struct Options : Table {
    KEY(Gutter, gutter, Gutter::fill)
    KEY(bool, arrows)
    KEY(double, width, 6)  // dots and arrows get the room that they need
    KEY(Number, scrollbar_width)
    KEY(std::optional<Array<Number>>, margins)  // the arguments of setMargins
    KEY(Color, color, Color())
    KEY(std::optional<Color>, gutter_color)
  };

  FIELD(Gutter, gutter) = Gutter::fill;
  FIELD(bool, arrows) = false;
  FIELD(double, scrollbar_width) = 6;  // of the thumb
  FIELD(Held<Color>, gutter_color){this};

  METHOD(init) void init_(Options options = {});
  METHOD(updatePosition) virtual void updatePosition_();
  void onAdd_(Object* parent) override;
  void reflow_(Object* ignore = nullptr) override;
  void update_() override;
  void draw_() override;

 private:
  void drawThumb(double top, double length);
  void drawDots(double top, double length);
  void drawArrows();
};
