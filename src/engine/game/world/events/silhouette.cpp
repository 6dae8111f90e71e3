/*
 * Draws each character in plain black inside the overlay; the half opacity goes to drawOverlay and
 * not to the single shapes.
 */
#include "engine/game/world/events/silhouette.hpp"

#include "engine/drawing/draw.hpp"
#include "engine/game/world/character.hpp"

void Silhouette::draw_() {
  static constexpr Color black{0, 0, 0};
  drawOverlay(black.withAlpha(0.5), [this] {
    drawInOneColor(black);
    for (Character* character : characters()) drawCharacter(*character);
    Draw->popShader();
  });
}

SCRIPT_CLASS(Silhouette, Event) {}
