// The list that a right click opens in the object selection. The mouse alone works it: a release chooses, and the item
// under it shows its description.
#pragma once

#include "engine/debug/debugpopup.hpp"

class ContextMenu : public DebugPopup {
  SCRIPT_MEMBERS(ContextMenu)

 public:
  struct Options : Table {
    KEY(Number, height)  // a line of the font unless given
    KEY(bool, should_close, true)
  };
  struct Entry : Table {
    KEY(std::string, name)
    KEY(std::optional<std::string>, description)
    KEY(Function, callback)
    KEY(double, height)
    KEY(bool, should_close)
  };

  FIELD(List<Entry>, items){this};
  FIELD(bool, adjusted) = false;  // it has chosen its side of the mouse

  METHOD(addMenuItem)
  virtual void addMenuItem_(std::string name, std::optional<std::string> description = {}, Function callback = {},
                            Options options = {});
  // False: the press was outside, and it closes.
  METHOD(onMousePressed) virtual bool onMousePressed_(double x, double y, int button, Rest more = {});
  METHOD(onMouseReleased) virtual void onMouseReleased_(double x, double y, int button, Rest more = {});
  METHOD(getInnerWidth) virtual double getInnerWidth_();
  METHOD(getInnerHeight) virtual double getInnerHeight_();
  METHOD(adjustToCorner) virtual void adjustToCorner_();  // left of the mouse or above it, where the screen ends

  void close_() override;
  void calculateSize_() override;
  void update_() override;
  void draw_() override;

 private:
  void place() override;
  std::optional<Entry> itemUnderMouse();
  void drawRows(const std::optional<Entry>& hovered);
  void drawTooltip(const std::string& description);
};
