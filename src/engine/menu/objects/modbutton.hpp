// A mod's entry in the list: its name, version and icon. The mod's preview script gets it, and may restyle it.
#pragma once

#include "engine/menu/objects/mainmenubutton.hpp"
#include "engine/menu/previewscript.hpp"

class ModButton : public MainMenuButton {
  SCRIPT_MEMBERS(ModButton)

 public:
  FIELD(Held<ModRecord>, mod){this};
  FIELD(std::string, id);  // the mod's; without one, the name
  FIELD(std::optional<std::string>, subtitle);
  FIELD(std::string, version);
  FIELD(Held<ModRecord::Versions>, engine_versions){this};  // that the mod is made for
  FIELD(Held<PreviewScript>, preview_script){this};         // hears of onSelect and onDeselect, until one of them fails
  FIELD(Held<Table>, favorited_color){this};                // {r, g, b, a}; what is missing is the button's own

  FIELD(Held<Array<Texture*>>, icon){this};  // its frames, which move while the button is selected
  FIELD(double, icon_delay) = 0.25;          // seconds a frame
  FIELD(double, icon_frame) = 1;

  METHOD(init) void init_(std::string name, Number width = {}, Number height = {}, std::optional<ModRecord> mod = {});
  METHOD(setName) void setName_(std::string text) { name = text; }
  METHOD(setSubtitle) void setSubtitle_(std::optional<std::string> text = {}) { subtitle = text; }
  METHOD(hasSubtitle) bool hasSubtitle_() { return subtitle && !subtitle->empty(); }
  METHOD(setFavoritedColor)
  void setFavoritedColor_(Any r = {}, Number g = {}, Number b = {}, Number a = {});  // or a list
  METHOD(getFavoritedColor) Color getFavoritedColor_();
  METHOD(isFavorited) bool isFavorited_();
  METHOD(checkCompatibility) Compatibility checkCompatibility_();

  static Array<Any> favorites();  // the ids in the settings: that very list
  static bool isFavorite(const std::string& id);

  void onSelect_() override;
  void onDeselect_() override;
  void update_() override;
  void draw_() override;

 private:
  Color selectedColor() override;
  Color withOwnColor(const Any& parts);
  void tellPreview(const char* hook);
  void drawNames(Color tint);
  void drawVersion(Color tint);
  void drawIcon(Color tint);
};
