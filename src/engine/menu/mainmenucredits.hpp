// The screen "CREDITS": what the engine is made of, on pages of two columns.
#pragma once

#include "engine/menu/mainmenuscreen.hpp"

class MainMenuCredits : public MainMenuScreen {
  SCRIPT_MEMBERS(MainMenuCredits)

 public:
  using Column = Array<Any>;  // of texts, and of headings: {text, colour}
  struct Page : Table {       // {title, left column, right column}
    std::string title() const { return get<std::string>(1, ""); }
    Column left() const { return get(2, Column()); }
    Column right() const { return get(3, Column()); }
  };

  FIELD(List<Page>, pages){this};
  FIELD(int, selected_page) = 1;
  FIELD(Side, scroll_direction) = Side::right;  // of the last turn of a page
  FIELD(double, scroll_timer) = 0;              // seconds for which that side's arrow stays nudged

  METHOD(init) void init_(MainMenuState& menu);

  void onEnter_(Screen from, Rest arguments) override;
  void onKeyPressed_(std::string key, bool is_repeat) override;
  void update_() override;
  void draw_() override;

 private:
  void addPage(const Column& left, const Column& right);
  static void drawColumn(const Column& lines, Side side);
};
