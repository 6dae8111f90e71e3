#include "engine/game/world/ui/dark/darkpage.hpp"

#include "engine/game/common/menukeys.hpp"

DarkMenu* DarkPage::menu() { return parent ? DarkMenu::opened() : nullptr; }

void DarkPage::describe(const std::optional<std::string>& text) {
  if (DarkMenu* host = menu()) host->setDescription(text.value_or(""), true);
}

void DarkPage::hideDescription() {
  if (DarkMenu* host = menu()) host->setDescription("", false);
}

void DarkPage::selectMembers(DarkMenu::Selection mode, const Function& after) {
  if (DarkMenu* host = menu()) host->partySelect(mode, after);
}

void DarkPage::leave() {
  if (DarkMenu* host = menu()) host->closeBox();
}

void DarkPage::cancel() {
  menus::restart(ui_cancel_small);
  leave();
}

std::optional<DarkMenu::Selection> DarkPage::selectionFor(const std::optional<std::string>& target) {
  if (target == "ally") return DarkMenu::Selection::SINGLE;
  if (target == "party") return DarkMenu::Selection::ALL;
  return {};
}
