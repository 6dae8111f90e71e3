// A new mod's folder in the player's folder "mods", made from the engine's "mod_template".
#pragma once

#include <string>

struct NewMod {
  std::string id;
  std::string name;
  int chapter;
  std::string config;  // the lines of its manifest's section of single rules

  // An id names a folder, on whichever system the mod is played later.
  static std::string idFrom(const std::string& text);  // in small letters, without what no folder's name may hold
  static bool isReservedName(const std::string& text);

  bool isTaken() const;  // by a folder, or by the mod in another one
  void write() const;    // all of it, or nothing and a std::runtime_error

 private:
  std::string folder() const { return "mods/" + id; }
  void copyTemplate() const;
  std::string manifestFrom(const std::string& pattern) const;
};
