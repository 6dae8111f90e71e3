// A party member's name and health as the action boxes show them, in a battle and in the overworld's health bar. Both
// draw in the coordinates of a box; `y` lowers them from where a battle's box has them (the overworld's: by 2).
#pragma once

#include <string>

class Font;
class PartyMember;

namespace member_strip {

constexpr double width = 213;

std::string headIcon(PartyMember& member, const std::string& icon = "head");  // the id of its picture

void drawHealth(PartyMember& member, Font& numbers, double y);  // the bar, and "health / maximum" above it
void drawName(PartyMember& member, double x, double y);         // for a member without a picture of the name

}  // namespace member_strip
