/*
 * Reads from the game's configuration, at every call, which of the two panel layouts applies.
 */
#include "engine/game/battle/ui/layout.hpp"

#include "engine/game/game.hpp"

namespace panel {

bool isOldLayout() { return bool(game().getConfig("oldUIPositions")); }

}  // namespace panel
