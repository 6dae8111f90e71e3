#include "engine/game/battle/ui/layout.hpp"

#include "engine/game/common/data/partymember.hpp"
#include "engine/game/game.hpp"

namespace panel {

bool isOldLayout() { return bool(game().getConfig("oldUIPositions")); }

std::string headIcon(PartyMember& member, const std::string& icon) {
  return member.getHeadIcons().value_or("") + '/' + icon;
}

}  // namespace panel
