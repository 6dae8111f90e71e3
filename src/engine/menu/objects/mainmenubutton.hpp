// A framed box in one of the main menu's lists. All of it is dimmed while it isn't selected.
#pragma once

#include "engine/menu/screenparts.hpp"
#include "engine/objects/object.hpp"

class MainMenuButton : public Object {
  SCRIPT_MEMBERS(MainMenuButton)

 public:
  FIELD(std::string, name);
  FIELD(bool, selected) = false;
  FIELD(Ref<Font>, font){this};
  FIELD(Ref<Font>, subfont){this};

  METHOD(init) void init_(Number x = {}, Number y = {}, Number width = {}, Number height = {});
  METHOD(onSelect) virtual void onSelect_() { selected = true; }  // its list calls these
  METHOD(onDeselect) virtual void onDeselect_() { selected = false; }
  METHOD(getHeartPos) virtual Pair getHeartPos_();  // in its own space
  METHOD(getIconPos) virtual Pair getIconPos_();    // of the square beside it
  METHOD(drawCoolRectangle) virtual void drawCoolRectangle_(double x, double y, double width, double height);

  Color getDrawColor_() override;

 protected:
  static constexpr double text_x = 50;  // right of the heart

  virtual Color selectedColor();
  void drawBox(mainmenu::Rect area);
  void drawInPlaceOfHeart(const char* picture);
  double centredTextY();
};
