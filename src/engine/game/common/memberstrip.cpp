/*
 * Draws the health bar, the health numbers and the name of a party member at fixed places within
 * an action box, shifted by the offsets passed in. drawHealth derives both the bar's length and
 * the colour of the numbers from health over maximum. drawName sets the letters one at a time to
 * control their spacing.
 */
#include "engine/game/common/memberstrip.hpp"

#include "engine/assets/assets.hpp"
#include "engine/core/constants.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/game/common/data/capitals.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "utils/texts.hpp"

namespace member_strip {
namespace {

constexpr platform::Point name_place{51, 13};
constexpr platform::Rect health_bar{128, 22, 76, 9};
constexpr double numbers_y = 9;
constexpr double last_digit_x = 152;
constexpr double digit_width = 8;
constexpr double slash_x = 161;
constexpr double maximum_right = 205;

}  // namespace

std::string headIcon(PartyMember& member, const std::string& icon) {
  return member.getHeadIcons().value_or("") + '/' + icon;
}

void drawHealth(PartyMember& member, Font& numbers, double y) {
  const double health = member.getHealth();
  const double maximum = member.getStat("health");
  // Health 40 of 160 fills 19 of the 76 pixels. Rounding up below leaves at least one pixel while
  // any health remains; at 0 or less no bar is drawn.
  const double filled = health / maximum * health_bar.width;
  Draw->setColor(palette("action_health_bg"));
  Graphics->rectangle("fill", health_bar.x, health_bar.y + y, health_bar.width, health_bar.height);
  if (filled > 0) {
    Draw->setColor(member.getColor());
    Graphics->rectangle("fill", health_bar.x, health_bar.y + y, std::ceil(filled), health_bar.height);
  }

  Graphics->setFont(numbers);
  Draw->setColor(palette("action_health_text"));
  Graphics->print("/", slash_x, numbers_y + y);
  // The slash is already drawn, so these colours touch the numbers alone. With a maximum of 160,
  // 40 counts as low and 41 doesn't.
  if (filled <= 0)
    Draw->setColor(palette("action_health_text_down"));
  else if (health <= maximum / 4)
    Draw->setColor(palette("action_health_text_low"));
  const std::string health_text = utils::numberText(health);
  const std::string maximum_text = utils::numberText(maximum);
  // The last character stays at 152 whatever the length: "120" starts at 152 - 16 = 136.
  Graphics->print(health_text, last_digit_x - digit_width * double(health_text.size() - 1), numbers_y + y);
  Graphics->print(maximum_text, maximum_right - numbers.getWidth(maximum_text), numbers_y + y);
}

// Five letters fit as they are: fewer are spread, more are pressed together.
void drawName(PartyMember& member, double x, double y) {
  Font& font = script::Any(Assets->getFont("name")).need<Font>();
  const std::string name = utils::valid(capitals(member.getName()));
  const double length = double(utils::length(name));
  Graphics->setFont(font);
  Draw->setColor();
  for (double i = 1; i <= length; ++i) {
    const std::string letter(utils::slice(name, i, i));
    Graphics->print(letter, name_place.x + x, name_place.y + y);
    // A name of 3 letters gets 2 extra pixels after each, one of 7 loses 2.
    x += font.getWidth(letter) + 5 - length;
  }
}

}  // namespace member_strip
