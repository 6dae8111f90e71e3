/*
 * Passes a page's requests on to the open menu by name, and drops them when the page has no
 * parent.
 */
#include "engine/game/world/ui/dark/darkpage.hpp"

#include "engine/core/vantora.hpp"
#include "engine/game/common/menukeys.hpp"

script::Any DarkPage::menu() { return parent ? openedMenu() : Any(); }

void DarkPage::describe(const std::optional<std::string>& text) {
  callState(menu(), "setDescription", text.value_or(""), true);
}

void DarkPage::hideDescription() { callState(menu(), "setDescription", "", false); }

void DarkPage::selectMembers(DarkMenu::Selection mode, const Function& after) {
  // Without a menu `after` is never called, so a page can't count on an answer.
  if (const Any host = menu()) script::invoke(host, "partySelect", mode, after);
}

void DarkPage::cancel() {
  menus::restart(ui_cancel_small);
  leave();
}

std::optional<DarkMenu::Selection> DarkPage::selectionFor(const std::optional<std::string>& target) {
  if (target == "ally") return DarkMenu::Selection::SINGLE;
  // With "party" the player still confirms or cancels, but can't pick a single member.
  if (target == "party") return DarkMenu::Selection::ALL;
  return {};
}
