// The screen "CONTROLS", over the one that opened it: the keys or buttons of each action, the engine's and the mods'.
//
// The player picks an action, then one of its bindings or the free slot behind them, and presses the new key. That
// holds at once, and is saved when the screen is closed. Whoever has no such key, or wants none, waits for some
// seconds. The screen is entered with (device), or (device, id) for one mod's page alone.
#pragma once

#include "engine/menu/mainmenuscrollingscreen.hpp"

class MainMenuControls : public MainMenuScrollingScreen {
  SCRIPT_MEMBERS(MainMenuControls)

 public:
  ENUM(Device, keyboard, gamepad)
  struct Entry : Table {
    KEY(std::string, keybind)  // the action
    KEY(std::string, name)
  };
  struct Page : Table {
    KEY(std::string, title)
    KEY(std::string, mod)  // whose actions these are, as Input.resetBinds wants it
    KEY(Array<Entry>, entries)
  };

  FIELD(Device, control_menu) = Device::keyboard;
  FIELD(std::optional<std::string>, target_mod);  // with one, the device is the one in use, and pages can't be turned
  FIELD(List<Page>, pages){this};
  FIELD(int, selected_page) = 1;
  FIELD(int, selected_option) = 1;              // after the entries come the rows at the bottom
  FIELD(int, selected_bind) = 1;                // the slot
  FIELD(Side, scroll_direction) = Side::right;  // of the last turn of a page
  FIELD(double, scroll_timer) = 0;              // seconds for which that side's arrow stays nudged

  FIELD(bool, selecting_key) = false;   // the player picks a slot
  FIELD(bool, rebinding) = false;       // the new key is awaited...
  FIELD(double, rebinding_timer) = 0;   // ...for so many seconds
  FIELD(bool, rebinding_ctrl) = false;  // and these were pressed before it
  FIELD(bool, rebinding_alt) = false;
  FIELD(bool, rebinding_shift) = false;
  FIELD(bool, rebinding_cmd) = false;

  METHOD(registerMainPage) void registerMainPage_();
  METHOD(registerModPages) void registerModPages_();
  METHOD(getSelectedPage) Page getSelectedPage_() { return pages[selected_page]; }
  METHOD(getSelectedKey) std::optional<std::string> getSelectedKey_();  // the action; none on the rows at the bottom
  METHOD(getBoundKeys) std::vector<std::string> getBoundKeys_(std::string action);  // its slots: "ctrl+o", "---"
  METHOD(drawKeyBindMenu) void drawKeyBindMenu_(std::string action, double list_x, double list_y, double line);

  void onEnter_(Screen from, Rest arguments) override;
  void onKeyPressed_(std::string key, bool is_repeat) override;
  void onKeyReleased_(std::string key) override;
  void update_() override;
  void draw_() override;

  void onBindsRestored();  // by the chord that does so everywhere, whose keys are still held

 private:
  struct Modifier {
    const char *name, *left_key, *right_key;
    bool MainMenuControls::*pressed;
  };
  static const Modifier modifiers[4];  // in the order of a chord
  static const Modifier* modifierOf(const std::string& key);

  bool forGamepad() const { return control_menu == Device::gamepad; }
  bool isInSlots() const { return selecting_key || rebinding; }
  int entryCount();
  std::vector<std::string> bottomRows() const;
  void addPage(const std::string& title, const std::string& mod, const Array<std::string>& actions);
  bool showOnly(const std::string& mod);
  void close();

  void act(const std::string& key, bool is_repeat);
  void onKeyInRows(const std::string& key, bool is_repeat);
  void confirmRow();
  void onKeyInSlots(const std::string& key);
  void awaitKey();
  void onAwaitedKey(const std::string& key);
  std::vector<std::string> pressedModifiers() const;
  void bind(const std::vector<std::string>& keys);
  void leaveSlots();
  void returnToRows();

  void followDevice();
  void followCursor();
  void drawList();
  void drawHint();
  std::vector<std::string> shownSlots(const std::string& action);

  std::string lone_modifier_;  // it is held, and nothing else was pressed since
  std::string just_bound_;     // held on, it would do already what it now stands for
};
