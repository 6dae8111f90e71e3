// What a mod may ask of the machine around the game.
#pragma once

#include "script/script.hpp"

class PictureData;

class System : public script::Instance {
  SCRIPT_MEMBERS(System)

 public:
  static constexpr bool service = true;

  METHOD(getName) std::string getName_();  // "Linux", "Windows", "OS X", "Android", "iOS"

  // Both last until the mod is left. The icon is what Assets.getTextureData answers.
  METHOD(setWindowTitle) void setWindowTitle_(std::string title);
  METHOD(setWindowIcon) void setWindowIcon_(PictureData& icon);

  // Shows a web page in the player's browser, and answers whether it could. Only http and https.
  METHOD(openAddress) bool openAddress_(std::string address);
};
