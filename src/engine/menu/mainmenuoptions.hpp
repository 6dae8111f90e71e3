// The screen "OPTIONS": the player's settings, on pages. A change holds at once, and is saved when the screen is left.
#pragma once

#include "engine/menu/mainmenuscrollingscreen.hpp"
#include "script/keyed.hpp"

class StateManager;

class MainMenuOptions : public MainMenuScrollingScreen {
  SCRIPT_MEMBERS(MainMenuOptions)

 public:
  ENUM(State, MENU, VOLUME, BORDER, FPS, WINDOWSCALE)  // what has the keys: the rows, or the value of one
  struct Option : Table {
    KEY(std::string, name)
    KEY(Function, value)     // (x, y): answers what is shown there, or draws it by itself
    KEY(Function, callback)  // when the row is confirmed
  };
  struct Page : Table {
    KEY(std::string, id)
    KEY(std::string, name)
    KEY(Array<Option>, options)
  };

  FIELD(State, state) = State::MENU;
  FIELD(Ref<StateManager>, state_manager){this};
  FIELD(List<std::string>, pages){this};                     // their ids, in order
  FIELD(script::Keyed<std::optional<Page>>, options){this};  // the pages by id
  FIELD(int, selected_page) = 1;
  FIELD(int, selected_option) = 1;                   // after the last option comes "Back"
  FIELD(double, heart_x) = 0;                        // how far right of its place by the label the heart stands
  FIELD(Side, page_scroll_direction) = Side::right;  // of the last turn of a page
  FIELD(double, page_scroll_timer) = 0;              // seconds for which that side's arrow stays nudged
  FIELD(double, noise_timer) = 0;                    // frames since the sound that shows the volume

  METHOD(init) void init_(MainMenuState& menu);
  METHOD(setState) void setState_(State state);
  METHOD(getHeartPos) Pair getHeartPos_();

  // --- the rows (mainmenuoptionsrows.cpp). `page` is an id, or a list of them.

  METHOD(initializeOptions) void initializeOptions_();
  METHOD(registerOptionsPage) void registerOptionsPage_(std::string id, std::string name);
  METHOD(registerOption) void registerOption_(Any page, std::string name, Function value = {}, Function callback = {});
  // A setting that is ON or OFF. The callback gets its new value.
  METHOD(registerConfigOption)
  void registerConfigOption_(Any page, std::string name, std::string setting, Function callback = {});

  // --- what happens in each state

  METHOD(onEnterMenu) void onEnterMenu_();
  METHOD(onEnterSubOption) void onEnterSubOption_();  // any of the others
  METHOD(onKeyPressedMenu) void onKeyPressedMenu_(std::string key, bool is_repeat = false);
  METHOD(onKeyPressedVolume) void onKeyPressedVolume_(std::string key);
  METHOD(updateVolume) void updateVolume_();
  METHOD(onKeyPressedBorder) void onKeyPressedBorder_(std::string key);
  METHOD(onKeyPressedFPS) void onKeyPressedFPS_(std::string key);
  METHOD(onKeyPressedWindowScale) void onKeyPressedWindowScale_(std::string key, bool is_repeat = false);

  void onEnter_(Screen from, Rest arguments) override;
  void onKeyPressed_(std::string key, bool is_repeat) override;
  void update_() override;
  void draw_() override;

 private:
  Page pageOf(const std::string& id) const;
  Page shownPage() const { return pageOf(pages[selected_page]); }
  bool isOnBack() const { return selected_option > shownPage().options().size(); }
  void turnPage(int step);
  void close();
  bool endsEditing(const std::string& key);
  void drawOption(const Option& option, mainmenu::Point place);

  void registerGeneralOptions();
  void registerGraphicsOptions();
  void registerEngineOptions();
  Function entering(State state);
};
