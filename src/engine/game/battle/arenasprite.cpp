/*
 * Draws the arena's background triangles and then its border, in the arena's colours, reading them
 * anew at each draw. Several sprites can thus show one arena, each with its own scale, rotation
 * and alpha.
 */
#include "engine/game/battle/arenasprite.hpp"

#include "engine/drawing/draw.hpp"
#include "engine/game/battle/arena.hpp"

void ArenaSprite::init_(Arena& of, Number x, Number y) {
  BASE(Object, init)(x, y, of.width, of.height);
  arena = &of;
  setScaleOrigin(0.5, 0.5);
  setRotationOrigin(0.5, 0.5);
  debug_select = false;
}

void ArenaSprite::update_() {
  // Follows an arena that is being resized, so the origins of scale and rotation stay at its
  // middle.
  width = arena->width;
  height = arena->height;
  BASE(Object, update)();
}

void ArenaSprite::draw_() {
  if (background) {
    Draw->setColor(arena->getBackgroundColor().to<Color>("the arena's bg_color"));
    drawBackground();
  }
  BASE(Object, draw)();

  Draw->setColor(getDrawColor() * arena->getDrawColor());
  const LineWidth line_width(arena->line_width);
  Graphics->line(Rest{arena->border_line.get()});
}

void ArenaSprite::drawBackground_() {
  for (const Any& triangle : arena->triangles) Graphics->polygon("fill", Rest{triangle});
}

bool ArenaSprite::canDeepCopyKey_(Any key) { return BASE(Object, canDeepCopyKey)(key) && key != "arena"; }

SCRIPT_CLASS(ArenaSprite, Object) {}
