// The screen "MODSELECT": the installed mods, the player's favourites first.
//
// Its list is built when the menu is entered and after every new look into the folder "mods". The mods' previews
// (mainmenumodlistpreviews.cpp) live as long as the list, and go on whichever screen is the current one.
#pragma once

#include "engine/menu/mainmenuscreen.hpp"
#include "engine/menu/previewscript.hpp"
#include "script/keyed.hpp"

class ModButton;
class ModList;
class MusicHandler;
class Object;

class MainMenuModList : public MainMenuScreen {
  SCRIPT_MEMBERS(MainMenuModList)

 public:
  FIELD(Ref<ModList>, list){this};
  FIELD(List<ModRecord>, mods){this};           // in its order
  FIELD(bool, active) = false;                  // this is the current screen
  FIELD(bool, loading_mods) = false;            // the folder is being looked through; no mod can be started
  FIELD(List<std::string>, last_loaded){this};  // what the folder held the last time

  FIELD(script::Keyed<std::optional<ModRecord::Versions>>, engine_versions){this};  // by id: what a mod is made for

  METHOD(getSelectedMod) std::optional<ModRecord> getSelectedMod_();
  METHOD(getSelectedButton) Object* getSelectedButton_();
  METHOD(getSoulColor) Color getSoulColor_();  // the selected mod's
  METHOD(checkCompatibility) Compatibility checkCompatibility_();

  METHOD(buildModList) void buildModList_();
  METHOD(buildModListFavorited) void buildModListFavorited_();  // of the same mods; their fades and music go on
  METHOD(reloadMods) void reloadMods_();
  void reloadIfChanged();

  void onEnter_(Screen from, Rest arguments) override;
  void onLeave_(Screen to) override;
  void onKeyPressed_(std::string key, bool is_repeat) override;
  void update_() override;
  void draw_() override;

  // --- previews, each by its mod's id

  FIELD(script::Keyed<Number>, fades){this};  // 1 for the selected mod, 0 for those that were left a while ago
  FIELD(script::Keyed<std::optional<PreviewScript>>, scripts){this};
  FIELD(script::Keyed<MusicHandler*>, music){this};
  FIELD(script::Keyed<std::optional<ModRecord::MusicOptions>>, music_options){this};

  void updatePreviewFades();
  void updatePreviewMusic();
  void drawPreviews();         // behind the screen
  void drawPreviewOverlays();  // in front of it
  void removePreviewMusic();

 private:
  void makeList();
  void showList(bool shown);
  void sortMods();
  void fillList();
  bool selectMod(const std::optional<std::string>& id);
  void finishReload();
  void confirm();
  void toggleFavorite();
  void openControls();
  void updateHeart();
  void drawKeyHints();

  void startPreviewScript(const ModRecord& mod, ModButton& button);
  void openPreviewMusic(const ModRecord& mod);
  void showTargetPreview(const std::string& id);
  bool hidesBackground(const std::string& id);
  double previewVolumeOf(const std::string& id);
  bool isPreviewHeard();
  void fadeInPreview(const std::string& id, bool may_start);
  void fadeOutPreview(const std::string& id);
  void drawWithScript(const ModRecord& mod, const char* hook);
};
