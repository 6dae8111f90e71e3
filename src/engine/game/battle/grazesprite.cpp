/*
 * Draws a glow that lasts as long as its timer: update_ counts the seconds down and hides the
 * sprite at zero, and draw_ turns the rest into opacity.
 */
#include "engine/game/battle/grazesprite.hpp"

#include "engine/assets/assets.hpp"
#include "engine/core/state.hpp"
#include "engine/drawing/draw.hpp"

void GrazeSprite::init_(Number x, Number y) {
  BASE(Object, init)(x, y);
  texture = Assets->getTexture("player/graze");
  width = texture->getWidth();
  height = texture->getHeight();
  visible = false;
}

void GrazeSprite::update_() {
  visible = timer > 0;
  if (visible) timer = utils::approach(timer, 0, *DT);
}

void GrazeSprite::draw_() {
  constexpr double fading_seconds = 0.2;
  const double strength = timer / fading_seconds;
  const Color tint = (getDrawColor() * Color{0.5, 0.5, 0.5}).withAlpha(std::clamp(strength, 0., 1.));
  // With 0.1 seconds left the strength is 0.5, so the tint has alpha 0.5 and this coat 0.3: it
  // fades out first.
  const Color shine = Color().withAlpha(std::clamp(strength - 0.2, 0., 1.));
  const auto glow = [&](double scale) {
    for (const Color coat : {tint, shine}) {
      Draw->setColor(coat);
      Draw->draw(texture, width / 2, height / 2, 0, scale, scale, width / 2, height / 2);
    }
  };
  glow(1);
  if (graze_scale != 1) glow(graze_scale);
  BASE(Object, draw)();
}

SCRIPT_CLASS(GrazeSprite, Object) {}
