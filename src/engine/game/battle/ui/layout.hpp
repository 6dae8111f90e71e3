// What the parts of the battle panel have to agree on. Coordinates are the panel's.
#pragma once

#include "engine/game/common/memberstrip.hpp"

namespace panel {

constexpr double strip_height = 37;  // of the action boxes; a line of 3 pixels follows
constexpr double area_top = 40;
constexpr double area_height = 115;
constexpr double attack_row_height = 38;

constexpr double attackRowTop(int party_index) { return area_top + attack_row_height * (party_index - 1.0); }

bool isOldLayout();  // the rule oldUIPositions: the first chapter's panel lies a few pixels differently

using member_strip::headIcon;

}  // namespace panel
