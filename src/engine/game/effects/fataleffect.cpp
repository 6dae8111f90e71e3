/*
 * Cuts a picture into a grid of blocks and lets each slide right, faster and fainter, once its
 * delay has run out, while the whole turns red. init_() builds the grid, update_() moves it and
 * draw_() paints what is still visible. The order of blocks_ matters: update_() looks just at the
 * last one to tell that all have gone, then calls after and removes the effect.
 */
#include "engine/game/effects/fataleffect.hpp"

#include "engine/assets/assets.hpp"
#include "engine/core/state.hpp"
#include "engine/drawing/draw.hpp"

namespace {
constexpr double fatal_red_frames = 10;
constexpr double fatal_last_speed = 12;  // a block has faded out when it is this fast
}  // namespace

void FatalEffect::init_(Any picture, Number x, Number y, Function finished) {
  BASE(Object, init)(x, y);
  if (picture.isText()) {
    const Any frames = Assets->getFramesOrTexture(picture);
    if (!frames) script::fail("there is no picture \"" + picture.to<std::string>() + "\" to dissolve");
    picture = frames[1];
  }
  texture = picture.to<Texture*>("what dissolves");
  after = finished;
  start_color = getColor();
  cutIntoBlocks();
}

// The grid has a column and a row more than the picture fills.
void FatalEffect::cutIntoBlocks() {
  const int wide = texture ? texture->getWidth() : 0, high = texture ? texture->getHeight() : 0;
  const int longest = std::max(wide, high);
  const int size = longest >= 100 ? 16 : longest >= 50 ? 8 : 6;
  // A picture of 40 by 50 gets blocks of 8, so 5 columns and 7 rows, and with the extra ones 48
  // blocks.
  const int columns = (wide + size - 1) / size, rows = (high + size - 1) / size;
  blocks_.clear();
  for (int row = 0; row <= rows; ++row)
    for (int column = columns; column >= 0; --column) {
      const double left = column * size, top = row * size;
      // The delay grows downwards and to the left: for 40 by 50 it runs from -1 at the top right
      // to 25 at the bottom left, which is pushed last. Blocks beyond the picture get a size of 0
      // and are not drawn.
      blocks_.push_back({.left = left,
                         .top = top,
                         .width = std::clamp<double>(wide - left, 0, size),
                         .height = std::clamp<double>(high - top, 0, size),
                         .x = left,
                         .delay = 4.0 + 3 * row - column});
    }
}

void FatalEffect::onAdd_(Object* parent) {
  BASE(Object, onAdd)(parent);
  // Again, as the colour may have been changed since init_().
  start_color = getColor();
}

void FatalEffect::onClone_(Object& source) {
  BASE(Object, onClone)(source);
  if (const FatalEffect* original = script::castTo<FatalEffect>(&source)) blocks_ = original->blocks_;
}

void FatalEffect::update_() {
  red_timer += DTMULT;
  const Color mixed = utils::mergeColor(*start_color, Color{1, 0, 0}, std::min(red_timer / fatal_red_frames, 1.0));
  setColor(mixed.r, mixed.g, mixed.b);
  for (Block& block : blocks_) {
    if (block.delay <= 0) block.speed += DTMULT;
    block.x += block.speed * DTMULT;
    block.delay -= DTMULT;
  }
  // Without a texture there is still one empty block, so the effect runs its course and calls
  // after all the same.
  if (blocks_.empty() || blocks_.back().speed >= fatal_last_speed) {
    if (after) after.call();
    return remove();
  }
  BASE(Object, update)();
}

void FatalEffect::draw_() {
  const Color own = getDrawColor();
  for (size_t i = 0; i < blocks_.size(); ++i) {
    const Block block = blocks_[i];
    if (block.width <= 0 || block.height <= 0 || block.speed >= fatal_last_speed) continue;
    Draw->setColor(own.faded(1 - block.speed / fatal_last_speed));
    Draw->drawPart(texture, block.x, block.top, block.left, block.top, block.width, block.height);
  }
  BASE(Object, draw)();
}

SCRIPT_CLASS(FatalEffect, Object) {}
