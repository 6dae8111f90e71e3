/*
 * Draws a band around each character in two passes: drawMask puts the exact shape into the
 * stencil, then four shifted copies in the actor's colour fill what lies outside it. The stencil
 * test and the colour shader are both taken back before the next character.
 */
#include "engine/game/world/events/outline.hpp"

#include "engine/core/vantora.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/game/world/character.hpp"

namespace {

constexpr platform::Point outline_shifts[] = {{-2, 0}, {2, 0}, {0, 2}, {0, -2}};

}  // namespace

void Outline::init_(Any at_x, Any at_y, Any shape) {
  BASE(Event, init)(at_x, at_y, shape);
  shader = Vantora->field("Shaders")["Mask"].object<Shader>();
}

void Outline::drawMask_(Object& character) {
  Draw->pushShader(&*shader, Any::table());
  drawCharacter(character);
  Draw->popShader();
}

void Outline::drawBand(Character& character) {
  {
    const StencilWriting writing;
    drawMask(character);
  }
  Graphics->setStencilTest("less", 1);
  drawInOneColor(character.actor->getColor());
  // The copy at {-2, 0} shows only where it sticks out to the left of the mask.
  for (const auto [across, down] : outline_shifts) {
    const SavedTransform saved;
    Graphics->translate(across, down);
    drawCharacter(character);
  }
  Draw->popShader();
  Graphics->setStencilTest();
}

void Outline::draw_() {
  drawOverlay(Color(), [this] {
    for (Character* character : characters()) drawBand(*character);
  });
}

SCRIPT_CLASS(Outline, Event) {}
