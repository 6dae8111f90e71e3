// The screen "TITLE": the logo, and the entries that lead to everything else.
#pragma once

#include "engine/menu/mainmenuscreen.hpp"

class Texture;

class MainMenuTitle : public MainMenuScreen {
  SCRIPT_MEMBERS(MainMenuTitle)

 public:
  using Entry = Array<std::string>;  // {id, text}

  FIELD(Ref<Texture>, logo){this};  // the engine's; the target mod's own takes its place
  FIELD(List<Entry>, options){this};
  FIELD(int, selected_option) = 1;
  FIELD(bool, has_target_saves) = false;

  METHOD(init) void init_(MainMenuState& menu);
  METHOD(selectOption) bool selectOption_(std::string id);  // false: there is no such entry

  void onEnter_(Screen from, Rest arguments) override;
  void onKeyPressed_(std::string key, bool is_repeat) override;
  void draw_() override;

 private:
  void listEntries();
  void aimHeart();
  void choose(const std::string& id);
  void startPlaying();
  void drawNote();

  std::string note_;  // where something is that couldn't be shown, until the next key
};
