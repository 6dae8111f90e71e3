/*
 * Paints the world's characters into a canvas the size of the area, then draws that picture in
 * place. Subclasses supply the painting and may use the helpers here.
 */
#include "engine/game/world/events/characteroverlay.hpp"

#include "engine/drawing/draw.hpp"
#include "engine/game/game.hpp"
#include "engine/game/world/character.hpp"
#include "engine/game/world/world.hpp"

void CharacterOverlay::drawCharacter_(Object& character) {
  const script::Level level("a character that holds an overlay of itself");
  const SavedTransform saved;
  character.preDraw();
  character.draw();
  character.postDraw();
}

std::vector<Character*> CharacterOverlay::characters() {
  std::vector<Character*> found;
  game().world->children.each([&](Object* child) {
    if (Character* character = script::castTo<Character>(child)) found.push_back(character);
  });
  return found;
}

void CharacterOverlay::drawInOneColor(Color color) {
  Draw->pushShader("AddColor", script::table("inputcolor", std::vector{color.r, color.g, color.b}, "amount", 1));
}

void CharacterOverlay::drawOverlay(Color tint, const std::function<void()>& paint) {
  BASE(Event, draw)();
  // Written so that a NaN size is refused too.
  if (!(width >= 1 && height >= 1)) return;
  Canvas* picture = Draw->pushCanvas(width, height);
  // For an area at (100, 50), a character at (120, 80) lands at (20, 30).
  Graphics->translate(-x, -y);
  paint();
  Draw->popCanvas();

  // Tinting the finished picture keeps overlapping characters from showing through each other.
  Draw->setColor(tint);
  Draw->draw(picture);
  Draw->setColor(Color());
}
