// The part of Object that draws it: by itself, or through its effects.
#include <cmath>

#include "engine/core/constants.hpp"
#include "engine/core/meanwhile.hpp"
#include "engine/drawfx/shaderfx.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/objects/camera.hpp"
#include "engine/objects/object.hpp"
#include "engine/objects/timescale.hpp"

using script::Any;

void Object::fullDraw_(bool no_children, bool dont_transform) {
  const Timescale time(timescale, _runtime_draw_offset);
  // Canvases are needed just when an effect is active; otherwise the object is drawn directly.
  const auto [any, in_object_space, on_screen] = shouldProcessDrawFX();
  if (any)
    drawThroughFX(no_children, dont_transform, in_object_space, on_screen);
  else
    drawSelf(no_children, dont_transform);
}

void Object::drawSelf_(bool no_children, bool dont_transform) {
  // The flag can be switched on here but not off: if it is set already, a false no_children leaves
  // it set.
  const Meanwhile alone(_dont_draw_children, _dont_draw_children || no_children);
  // Taken before preDraw changes the transform, since postDraw restores the scissor and the scales
  // but not the transform.
  const SavedTransform saved;
  preDraw(dont_transform);
  // What is drawn later covers what came before, so the low layers go first, then the object, then
  // the high layers.
  if (draw_children_below) drawChildren(Number(), draw_children_below);
  draw();
  if (draw_children_above) drawChildren(draw_children_above, Number());
  postDraw();
}

void Object::preDraw_(bool dont_transform) {
  if (!dont_transform) {
    // The grid is one screen pixel in the units of the outer space: at a current scale of 2 that
    // is 0.5.
    Graphics->setTransform(transformIn(Graphics->transform(), 1 / CURRENT_SCALE_X, 1 / CURRENT_SCALE_Y));
    // Kept for postDraw. With dont_transform they stay empty, and postDraw then leaves the scales
    // alone.
    _last_draw_scale_x = CURRENT_SCALE_X;
    _last_draw_scale_y = CURRENT_SCALE_Y;
    CURRENT_SCALE_X *= scale_x * (camera ? camera->zoom_x : 1);
    CURRENT_SCALE_Y *= scale_y * (camera ? camera->zoom_y : 1);
  }
  Draw->setColor(getDrawColor());
  Draw->pushScissor();
  // The cutout is in the object's coordinates, so it comes after the transform, and after the push
  // that lets postDraw undo it.
  applyScissor();
}

void Object::postDraw_() {
  Draw->popScissor();
  // Put back from the saved value, not divided out, which could not undo a scale of 0.
  if (_last_draw_scale_x) CURRENT_SCALE_X = *_last_draw_scale_x;
  if (_last_draw_scale_y) CURRENT_SCALE_Y = *_last_draw_scale_y;
  _last_draw_scale_x.reset();
  _last_draw_scale_y.reset();
}

void Object::draw_() { drawChildren(); }

void Object::drawChildren_(Number min_layer, Number max_layer) {
  if (update_child_list) {
    // Cleared first, so a request made during updateChildList isn't lost.
    update_child_list = false;
    updateChildList();
  }
  if (_dont_draw_children || children.size() == 0) return;
  // A call without limits draws the layers in between, which drawSelf doesn't draw itself. With
  // limits 0 and 10, layer 5 is drawn here, -1 before and 10 after.
  if (!min_layer && !max_layer) {
    min_layer = draw_children_below;
    max_layer = draw_children_above;
  }
  // Children set their own colour, so the present one is kept and set again after them.
  const auto [r, g, b, a] = Graphics->getColor();
  children.each([&](Object* child) {
    const bool below = min_layer && child->layer < *min_layer, above = max_layer && child->layer >= *max_layer;
    if (child->visible && !below && !above) child->fullDraw();
  });
  Draw->setColor(r, g, b, a);
}

// --- effects

FXBase* Object::addFX_(FXBase& fx, Any id) {
  draw_fx.add(&fx);
  fx.parent = this;
  if (id) fx.id = id;
  return &fx;
}

FXBase* Object::getFX_(Any id) {
  FXBase* found = nullptr;
  if (!id) return found;
  draw_fx.each([&](FXBase* fx) {
    // The walk goes on after a match, so this test makes the first match win.
    if (found) return;
    // A table may be the effect itself or something its includes method is asked about. Other ids
    // are compared with the effect's id.
    if (id.isTable() ? Any(fx) == id || script::invoke<bool>(fx, "includes", id) : fx->id.get() == id) found = fx;
  });
  return found;
}

FXBase* Object::removeFX_(Any id) {
  FXBase* fx = getFX(id);
  if (!fx) return nullptr;
  // The effect may have been added to another object since, whose claim must stay.
  if (fx->parent == this) fx->parent = nullptr;
  draw_fx.remove(fx);
  return fx;
}

std::tuple<bool, bool, bool> Object::shouldProcessDrawFX_() {
  bool in_object_space = false, on_screen = false;
  draw_fx.each([&](FXBase* fx) {
    if (fx->isActive(this)) (fx->transformed ? in_object_space : on_screen) = true;
  });
  return {in_object_space || on_screen, in_object_space, on_screen};
}

Canvas* Object::processDrawFX_(Canvas* picture, std::optional<bool> transformed) {
  draw_fx.sort([](FXBase* a, FXBase* b) { return a->SORTER(*b); });
  // Runs over a copy, so an effect that changes the list while drawing doesn't disturb the loop.
  for (FXBase* fx : draw_fx.copy()) {
    // Without a value for transformed, the active effects of both kinds take part.
    if ((transformed && fx->transformed != *transformed) || !fx->isActive(this)) continue;
    if (!picture) script::fail("an effect needs a canvas to work on, not nil");
    // Each effect reads one canvas and draws on a fresh one, which is the picture for the next.
    // The old one is unlocked only after it has been read.
    Canvas* next = Draw->pushCanvas();
    Draw->setColor();
    const size_t open = Draw->openCanvases();
    fx->draw(*picture, this);
    Draw->expectCanvases(open);
    Draw->popCanvas(true);
    Draw->unlockCanvas(picture);
    picture = next;
  }
  return picture;
}

// The last of the object's effects, if that is a shader which needs no canvas of its own.
static ShaderFX* straightShader(Object& object) {
  FXBase* last = nullptr;
  object.draw_fx.each([&](FXBase* fx) {
    // Finds the end of the sorted order without sorting; among equals the later one in the list
    // wins.
    if (fx->isActive(&object) && !(last && fx->SORTER(*last))) last = fx;
  });
  auto* shader = script::castTo<ShaderFX>(last);
  return shader && shader->canDrawStraight() ? shader : nullptr;
}

// Takes the picture through the effects that see it where it appears, and onto the screen.
static void showThroughFX(Object& object, Canvas* picture) {
  ShaderFX* last = straightShader(object);
  {
    std::optional<Meanwhile<bool>> left_out;
    // The last shader is switched off while the others work, so that it isn't applied twice, once
    // here and once by drawStraight.
    if (last) left_out.emplace(last->active, false);
    picture = object.processDrawFX(picture, false);
  }
  const SavedTransform saved;
  Graphics->origin();
  Draw->setColor();
  if (last && picture) return last->drawStraight(*picture);
  Draw->draw(picture, 0, 0);
}

// Draws the object into a picture, which its effects rework one after another: first those that see it by itself, in
// the middle of the canvas, then those that see it where it appears on the screen.
void Object::drawThroughFX(bool no_children, bool dont_transform, bool in_object_space, bool on_screen) {
  // Rounded down to keep to whole pixels: 41 wide on a screen of 640 gives 299, not 299.5.
  const double left = std::floor(SCREEN_WIDTH / 2 - width / 2), top = std::floor(SCREEN_HEIGHT / 2 - height / 2);

  Draw->pushCanvasLocks();
  Draw->pushScissor();
  if (in_object_space) Graphics->setScissor();  // it limits the screen, not what is drawn by itself
  // With effects on the screen alone the object is drawn in its place at once, so the transform is
  // kept.
  Canvas* picture = Draw->pushCanvas(Draw::CanvasOptions{.keep_transform = !in_object_space});
  if (in_object_space) Graphics->translate(left, top);
  const size_t open = Draw->openCanvases();
  // In object space the object's own transform is held back here and applied below, when the
  // finished picture is drawn.
  drawSelf(no_children, dont_transform || in_object_space);
  Draw->expectCanvases(open);
  Draw->popCanvas(true);

  if (in_object_space) picture = processDrawFX(picture, true);
  Draw->popScissor();

  if (in_object_space) {
    const SavedTransform saved;
    if (!dont_transform) Graphics->setTransform(transformIn(Graphics->transform()));
    // If effects on the screen follow, the placed picture goes onto a second canvas for them
    // instead of the target.
    Canvas* shown = on_screen ? Draw->pushCanvas(Draw::CanvasOptions{.keep_transform = true}) : nullptr;
    Draw->setColor();
    // Takes back the shift to the middle, so the object's corner lies at zero of its own space
    // again.
    Draw->draw(picture, -left, -top);
    if (shown) {
      Draw->popCanvas(true);
      Draw->unlockCanvas(picture);
      picture = shown;
    }
  }
  if (on_screen) showThroughFX(*this, picture);
  Draw->popCanvasLocks();
}
