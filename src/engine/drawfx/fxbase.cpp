/*
 * Supplies the neutral effect, which draws the picture unchanged, and the tools that other effects
 * build on: their order, the object's bounds, a colouring shader, shifted copies and a stencil.
 */
#include "engine/drawfx/fxbase.hpp"

#include <cmath>

#include "engine/core/constants.hpp"

void FXBase::init_(Number given) { priority = given.value_or(0); }
bool FXBase::isActive_(Object*) { return active; }
void FXBase::update_() {}
void FXBase::draw_(Canvas& texture, Object*) { Draw->drawCanvas(&texture); }
// Leaves out the parent, so that copying an effect doesn't copy the object it belongs to.
bool FXBase::canDeepCopyKey_(Any key) { return !(key == "parent"); }

bool FXBase::SORTER_(FXBase& other) {
  // Equal effects give false both ways, as sorting needs.
  if (transformed != other.transformed) return transformed;
  return priority > other.priority;
}

FXBase::Four FXBase::getObjectBounds_(bool shader) {
  const double width = parent->width, height = parent->height;
  // An object of 40 by 60 on a screen of 640 by 480 starts at (300, 210).
  if (transformed) return {SCREEN_WIDTH / 2 - width / 2, SCREEN_HEIGHT / 2 - height / 2, width, height};

  const auto [first, last] = boxAround(parent->fullTransform(), width, height);
  const double left = std::floor(first.x), top = std::floor(first.y);
  const double right = std::floor(last.x), bottom = std::floor(last.y);
  // For a shader the bounds are fractions of the screen: 64 of 640 becomes 0.1.
  const double across = shader ? *SCREEN_WIDTH : 1, down = shader ? *SCREEN_HEIGHT : 1;
  return {left / across, top / down, (right - left) / across, (bottom - top) / down};
}

Shader* FXBase::pushAddColor(const ColorList::Parts& color, double amount) {
  const Any inputs = Any::table();
  inputs.set("inputcolor", std::vector<double>{color.r, color.g, color.b});
  inputs.set("amount", amount);
  return Draw->pushShader("AddColor", inputs);
}

void FXBase::copyAround(Canvas* texture, double across, double down) {
  Draw->drawCanvas(texture, -across, 0);
  Draw->drawCanvas(texture, across, 0);
  Draw->drawCanvas(texture, 0, -down);
  Draw->drawCanvas(texture, 0, down);
}

void FXBase::drawOnly(bool inside, Canvas* shape, Any shader) {
  {
    // Its scope ends before the test is set, so the shape is written to the stencil first and
    // tested against afterwards.
    const StencilWriting writing;
    Draw->pushShader(shader, Any::table());
    Draw->draw(shape);
    Draw->popShader();
  }
  if (inside)
    Graphics->setStencilTest("greater", 0);
  else
    Graphics->setStencilTest("less", 1);
}

SCRIPT_CLASS(FXBase) {}
