// The screen "MODCONFIG": the wizard's page of single rules. One that is left at Default isn't written into the new
// mod's manifest, so that the chapter decides it.
#pragma once

#include "engine/menu/mainmenuscrollingscreen.hpp"

class MainMenuModConfig : public MainMenuScrollingScreen {
  SCRIPT_MEMBERS(MainMenuModConfig)

 public:
  struct Option : Table {
    KEY(std::string, id)  // the rule's name in the manifest
    KEY(std::string, name)
    KEY(std::string, description)
    KEY(std::string, type)    // "selection"
    KEY(Array<Any>, options)  // the first one only holds the place of Default
    KEY(int, selected)

    Any value() const { return selected() == 1 ? Any() : options()[selected()]; }
  };

  FIELD(List<Option>, options){this};
  FIELD(int, selected_option) = 1;  // after the last option comes "Back"
  FIELD(bool, editing) = false;     // left and right change the selected option

  METHOD(init) void init_(MainMenuState& menu);
  METHOD(registerOptions) void registerOptions_();  // anew, each at Default
  METHOD(registerOption)
  void registerOption_(std::string id, std::string name, std::string description, std::string type, Array<Any> choices);
  std::string configText() const;  // for the manifest

  void onEnter_(Screen from, Rest arguments) override;
  void onKeyPressed_(std::string key, bool is_repeat) override;
  void draw_() override;

 private:
  bool isOnBack() const { return selected_option > options.size(); }
  double backLine() const { return double(options.size()) + 1; }
  void onKeyInRows(const std::string& key, bool is_repeat);
  void onKeyInChoices(const std::string& key);
  void followCursor();
};
