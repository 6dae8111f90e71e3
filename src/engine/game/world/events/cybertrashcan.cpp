/*
 * Supplies the picture, the sound and the wording of a trash can, while Container does the opening
 * and the giving.
 */
#include "engine/game/world/events/cybertrashcan.hpp"

namespace {

constexpr const char* trash_digging = "* (You dug through the trash...)";

}  // namespace

void CyberTrashCan::init_(Any at_x, Any at_y, Properties properties) {
  build(at_x, at_y, properties, "world/events/cyber_trash", {5, 23, 22, 15});
  setOrigin(0.5, 1);
}

const char* CyberTrashCan::openingSound() const { return "impact"; }
Container::Pages CyberTrashCan::emptyText() const { return {trash_digging, "* (And found trash!)"}; }

Container::Pages CyberTrashCan::foundText(const std::string& name) const {
  // Tests as giveContents does, item first. Money of 50 reads "$50" and leaves `name`, which
  // includes the currency, unused.
  const std::string found = !item && money ? "$" + nameFrom(*money) : "a " + name;
  return {trash_digging, "* (And found " + found + "!)"};
}

SCRIPT_CLASS(CyberTrashCan, Event) { script::Any::global("CyberTrashCan").set("id", "cybertrash"); }
