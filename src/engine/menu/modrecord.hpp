// A mod as the main menu reads it: its manifest, and what the scan of its folder added.
//
// Manifests come from strangers, and one of them must not stop the menu: a value of the wrong kind counts as absent.
#pragma once

#include "script/script.hpp"
#include "utils/colors.hpp"

class Texture;
class VersionNumber;

struct ModRecord : script::Table {
  using Number = std::optional<double>;
  using Text = std::optional<std::string>;
  using Versions = script::Array<VersionNumber*>;
  static constexpr double default_name_limit = 12;

  std::string id() const { return get<std::string>("id", ""); }
  std::string path() const { return get<std::string>("path", ""); }
  std::string shownName() const { return get("name", id()); }
  bool isHidden() const { return bool((*this)["hidden"]); }

  // --- its entry in the list

  Text subtitle() const { return (*this)["subtitle"].as<std::string>(); }
  Text version() const { return (*this)["version"].as<std::string>(); }
  std::optional<script::Array<Texture*>> icon() const { return (*this)["icon"].as<script::Array<Texture*>>(); }
  Number iconDelay() const { return (*this)["iconDelay"].as<double>(); }
  Texture* logo() const;
  Color soulColor() const;  // the usual one, unless it has its own
  bool showsKeybinds() const;
  Versions engineVersions() const;  // those that it is made for; what is no version is left out, with a warning

  // --- its preview

  struct MusicOptions : Table {
    KEY(double, volume)
    KEY(bool, sync)   // it begins where the menu's music is
    KEY(bool, pause)  // it goes on where it was when the mod was last selected
    KEY(bool, loop)
  };
  bool hasPreviewPictures() const { return bool((*this)["preview"]); }
  Text previewScriptPath() const { return (*this)["preview_script_path"].as<std::string>(); }
  Text previewMusicPath() const { return (*this)["preview_music_path"].as<std::string>(); }
  MusicOptions previewMusicOptions() const;

  // --- how it is started

  bool usesSaves() const;  // whether the player picks a file first
  bool forcesName() const { return (*this)["nameInput"] == "force"; }
  bool asksForName() const;  // for a new file, with the player's settings
  double nameLimit() const { return get("nameLimit", default_name_limit); }
  std::string defaultName() const;  // the player's, cut to that many characters
  bool hasOwnTransition() const { return bool((*this)["transition"]); }
  bool fadesToWhite() const { return (*this)["whiteFade"] != false && !hasOwnTransition(); }
};

VersionNumber& engineVersion();

// Whether the running engine can play what is made for one of these versions, and the highest of them.
using Compatibility = std::tuple<bool, VersionNumber*>;
Compatibility compatibilityOf(const ModRecord::Versions& versions);
