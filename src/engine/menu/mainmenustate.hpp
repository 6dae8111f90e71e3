// The state "MainMenu", to scripts also the global of that name: all that the player sees before a mod runs.
//
// It holds the screens, hands keys and ticks to the current one, and moves the heart to where that one aims it. Every
// entry builds all of it anew; it is left by loading a mod. In a build with a TARGET_MOD it is that mod's own menu.
#pragma once

#include "engine/menu/mainmenuscreen.hpp"
#include "engine/menu/modrecord.hpp"
#include "platform/transform.hpp"

class Fader;
class Font;
class MainMenuControls;
class MainMenuCredits;
class MainMenuDeadzone;
class MainMenuDefaultName;
class MainMenuFileName;
class MainMenuFileSelect;
class MainMenuModConfig;
class MainMenuModCreate;
class MainMenuModError;
class MainMenuModList;
class MainMenuOptions;
class MainMenuTitle;
class MusicHandler;
class Sprite;
class Stage;
class StateManager;

class MainMenuState : public script::Instance {
  SCRIPT_MEMBERS(MainMenuState)

 public:
  using Screen = MainMenuScreen::Screen;
  static constexpr double screen_layer = 50;  // of the objects that screens put on the stage

  // --- the screens

  FIELD(Screen, state) = Screen::NONE;
  FIELD(Ref<StateManager>, state_manager){this};
  FIELD(Ref<MainMenuTitle>, title_screen){this};
  FIELD(Ref<MainMenuOptions>, options){this};
  FIELD(Ref<MainMenuCredits>, credits){this};
  FIELD(Ref<MainMenuModList>, mod_list){this};
  FIELD(Ref<MainMenuModCreate>, mod_create){this};
  FIELD(Ref<MainMenuModConfig>, mod_config){this};
  FIELD(Ref<MainMenuModError>, mod_error){this};
  FIELD(Ref<MainMenuFileSelect>, file_select){this};
  FIELD(Ref<MainMenuFileName>, file_name_screen){this};
  FIELD(Ref<MainMenuDefaultName>, default_name_screen){this};
  FIELD(Ref<MainMenuControls>, controls){this};
  FIELD(Ref<MainMenuDeadzone>, deadzone_config){this};

  METHOD(setState) void setState_(Screen screen, Rest arguments = {});
  METHOD(pushState)
  void pushState_(Screen screen, Rest arguments = {});  // over the current one, which goes on after...
  METHOD(popState) void popState_();                    // ...this
  void returnToTitle(const char* selected_entry);

  // --- what they share

  FIELD(Ref<Stage>, stage){this};
  FIELD(Ref<Fader>, fader){this};
  FIELD(Ref<Sprite>, heart){this};
  FIELD(Ref<Sprite>, heart_outline){this};  // on a favourite mod
  FIELD(double, heart_target_x) = 0;
  FIELD(double, heart_target_y) = 0;
  FIELD(Ref<Font>, menu_font){this};
  FIELD(Ref<Font>, small_font){this};
  FIELD(Ref<MusicHandler>, music){this};
  FIELD(double, fader_alpha) = 1;              // of the black that the menu comes out of
  FIELD(double, background_fade) = 1;          // of its background, which a mod's preview may hide
  FIELD(Held<ModRecord>, selected_mod){this};  // in the list; it stays so on the screens that the list leads to
  FIELD(std::string, ver_string);

  void aimHeart(platform::Point target);
  void tintHeart(Color color);  // its alpha stays
  bool startMod(const ModRecord& mod, std::optional<int> slot = {},
                std::optional<std::string> name = {});  // false: gone

  // --- what the engine calls

  METHOD(enter) void enter_();
  METHOD(leave) void leave_();
  METHOD(focus) void focus_();  // of the window, gained or lost: the player may have brought a new mod meanwhile
  METHOD(onKeyPressed) void onKeyPressed_(std::string key, bool is_repeat = false);
  METHOD(onKeyReleased) void onKeyReleased_(std::string key);
  METHOD(onBindsRestored) void onBindsRestored_();
  METHOD(update) void update_();
  METHOD(draw) void draw_();

  METHOD(drawBackground) void drawBackground_();
  METHOD(shouldDrawVersion) bool shouldDrawVersion_();
  METHOD(drawVersion) void drawVersion_();

 private:
  template <class T>
  void addScreen(Screen name, Ref<T>& field);
  void addScreens();
  void addHeart();
  void announcePresence();
  void checkForUpdate();
  void moveHeart();
  void drawEngineVersion(platform::Point place);
  void drawTargetVersion(platform::Point place);
};
