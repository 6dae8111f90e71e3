// A screen that is a FileNamer, which reads the keys by itself and has a heart of its own.
#pragma once

#include "engine/menu/mainmenuscreen.hpp"
#include "engine/menu/objects/filenamer.hpp"

class MainMenuNamingScreen : public MainMenuScreen {
  SCRIPT_MEMBERS(MainMenuNamingScreen)

 public:
  FIELD(Ref<FileNamer>, file_namer){this};

  void onLeave_(Screen to) override;

 protected:
  void showNamer(const FileNamer::Options& options);
};
