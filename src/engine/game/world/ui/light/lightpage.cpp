/*
 * Gives the light menu's boxes a shared frame, in which only the height differs, and shared places
 * for rows and the heart.
 */
#include "engine/game/world/ui/light/lightpage.hpp"

#include "engine/assets/assets.hpp"

void LightPage::beginLightPage(double page_height) {
  beginPage({212, 76, 298, page_height});
  heart_sprite = Assets->getTexture("player/heart_menu");
}

void LightPage::drawRow(const std::string& text, int row) {
  menus::printSqueezed(text, list_x, list_rows.at(row), width + overhang - list_x);
}

void LightPage::drawHeartBefore(double text_x, double text_y) {
  constexpr platform::Point from_text{-24, 8};
  // Text at 230, 284 gets its heart at 206, 292.
  drawHeart(text_x + from_text.x, text_y + from_text.y, 2);
}
