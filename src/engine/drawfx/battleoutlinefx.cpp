/*
 * Draws the picture in two layers: four shifted copies filled with what `getSoulColor` of `Game`
 * answers, then the picture itself on top, moved towards a dark grey. At an amount of 0 it is
 * inactive.
 */
#include "engine/drawfx/battleoutlinefx.hpp"

void BattleOutlineFX::init_(Number priority) { BASE(FXBase, init)(priority); }
void BattleOutlineFX::setAlpha_(double next) { amount = next; }
bool BattleOutlineFX::isActive_(Object* object) { return BASE(FXBase, isActive)(object) && amount > 0; }

void BattleOutlineFX::draw_(Canvas& texture, Object*) {
  // At a scale of 2 the copies move by 2, one of the object's own pixels.
  const auto [scale_x, scale_y] = parent->getFullScale();
  const Any game = Any::global("Game");
  const auto [r, g, b] = game["getSoulColor"].call<std::tuple<double, double, double>>(game);

  Draw->setColor();
  Canvas* outline = Draw->pushCanvas(texture.getWidth(), texture.getHeight());
  pushAddColor({r, g, b}, 1);
  copyAround(&texture, scale_x, scale_y);
  Draw->popCanvas();
  Draw->popShader();

  Draw->setColor(1, 1, 1, amount);
  Draw->drawCanvas(outline);
  Draw->setColor();
  pushAddColor({32 / 255.0, 32 / 255.0, 32 / 255.0}, amount);
  Draw->drawCanvas(&texture);
  Draw->popShader();
}

SCRIPT_CLASS(BattleOutlineFX, FXBase) {}
