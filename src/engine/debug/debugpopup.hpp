// What context menus and debug windows share: a dark box that rises into place, can be dragged by its title, stays on
// the screen, and sinks away when it closes. It is a child of the debug system, which hands it the mouse.
//
// Making one sets OVERLAY_OPEN. The debug system clears that when it is idle again.
#pragma once

#include "engine/objects/object.hpp"

class Font;

class DebugPopup : public Object {
  SCRIPT_MEMBERS(DebugPopup)

 public:
  static constexpr double fade_seconds = 0.2;

  FIELD(std::optional<std::string>, name);  // its title; without one it can't be dragged
  FIELD(std::string, font_name) = "main";
  FIELD(double, font_size) = 16;
  FIELD(Ref<Font>, font){this};
  FIELD(bool, grabbing) = false;
  // of the mouse from its corner, while it is dragged
  FIELD(double, grab_offset_x) = 0;
  FIELD(double, grab_offset_y) = 0;
  FIELD(double, anim_timer) = 0;  // seconds since it opened; once it is closing, those that are left
  FIELD(bool, closing) = false;

  METHOD(init) void init_(std::optional<std::string> name = {});
  METHOD(close) virtual void close_();
  METHOD(calculateSize) virtual void calculateSize_() {}
  METHOD(getHorizontalPadding) virtual double getHorizontalPadding_() { return 16; }
  METHOD(getVerticalPadding) virtual double getVerticalPadding_() { return 2; }
  METHOD(getScreenBounds) virtual Four getScreenBounds_();  // left, top, right, bottom
  METHOD(keepInBounds) virtual void keepInBounds_();
  METHOD(getLocalMousePosition) virtual Pair getLocalMousePosition_();
  METHOD(isMouseOver) virtual bool isMouseOver_(double x1, double y1, double x2, double y2);
  void update_() override;

 protected:
  static constexpr Color background{0.156863, 0.172549, 0.211765, 0.8};
  static constexpr Color highlight{1, 0.070588, 0.466667, 0.8};
  static constexpr double rise = 12;

  virtual void place();  // each tick and each frame
  double belowTitle();
  bool isOver(const platform::Rect& area);
  void grabTitle(double x, double y, int button);
  bool releaseChooses(int button);  // else it ends a drag, or does nothing
  double opacity() const;

  void drawTitle();
  void drawFaded(const std::function<void()>& contents);
};
