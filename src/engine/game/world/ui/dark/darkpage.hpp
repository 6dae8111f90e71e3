// How a page speaks to the dark menu. An item or a spell may close the menu in the middle of a page's work: what is
// said here is then said to nobody.
#pragma once

#include "engine/game/world/ui/dark/darkmenu.hpp"

class DarkPage : public MenuPanel {
 protected:
  static constexpr platform::Rect large_page{82, 112, 477, 277};

  Any menu();                                             // nothing while the page isn't in one
  void describe(const std::optional<std::string>& text);  // none shows an empty description
  void hideDescription();
  void selectMembers(DarkMenu::Selection mode, const Function& after);
  void cancel();  // leaves, with the sound for it

  // Whom the player has to choose for an item or a spell with that target; none where there is no choice.
  static std::optional<DarkMenu::Selection> selectionFor(const std::optional<std::string>& target);
};
