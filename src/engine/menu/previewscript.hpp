// The table that a mod's preview.lua returns (docs/mainmenu.md). Its mod isn't loaded while it runs, and none of its
// errors stops the menu: each is a warning that names the mod.
#pragma once

#include <functional>

#include "engine/menu/modrecord.hpp"

struct PreviewScript : script::Table {
  static std::optional<PreviewScript> run(const ModRecord& mod);  // nothing if the mod has none, or it fails

  bool hidesBackground() const { return (*this)["hide_background"] != false; }

  // Calls its function of that name, if it has one. False: that failed.
  template <class... A>
  bool tell(const ModRecord& mod, const char* hook, const A&... arguments) const {
    return attempt(mod, [&] {
      if (const Any function = (*this)[hook]) function.call(*this, arguments...);
    });
  }

 private:
  static bool attempt(const ModRecord& mod, const std::function<void()>& work);
};
